import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { FEATURES } from '../../../core/feature';
import { LoginContext } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { PHONE_SHELL } from '../../../core/shell/phone-shell';
import { features } from '../../../features';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { PrUser } from './pr-user';

describe('PrUser', () => {
  const shell = { platformId: 'ios', openInAppBrowser: vi.fn(), openInSystemBrowser: vi.fn() };

  function openMenu(context: Partial<LoginContext>, isPhone = false): HTMLElement {
    TestBed.configureTestingModule({
      providers: [
        provideUIRouter({ states: [{ name: 'home', url: '/' }] }),
        {
          provide: FEATURES,
          useValue: features.filter(({ userMenu }) => userMenu?.[0].label === 'GROUP.MANAGE_GROUPS'),
        },
        { provide: PHONE_SHELL, useValue: isPhone ? shell : null },
      ],
    });
    TestBed.inject(UserService).setUser({
      user: { id: '7', establishment_id: '1', forename: 'Helen', surname: 'Marsh', username: 'h', types: ['employee'] },
      establishment: { name: 'Larkhill' },
      ...context,
    });
    const page = TestBed.createComponent(PrUser);
    page.autoDetectChanges();
    page.nativeElement.querySelector('[aria-expanded]').click();
    page.detectChanges();
    return page.nativeElement;
  }

  const press = (page: HTMLElement, text: string) =>
    [...page.querySelectorAll('button')].find((button) => button.textContent!.includes(text))!.click();
  const setup = { url: 'https://admin.larkhill.example/start', params: { token: 'abc' } };

  it('offers what the account allows', () => {
    expect(openMenu({}).querySelectorAll('li')).toHaveLength(2);
    TestBed.resetTestingModule();
    expect(
      openMenu({ login_method_change_password: true, miscellaneous: { setup } }).querySelectorAll('li'),
    ).toHaveLength(4);
  });

  it('keeps the focus when the menu goes with what was pressed', () => {
    const page = document.body.appendChild(openMenu({}));
    [...page.querySelectorAll('button')].find((button) => button.textContent!.includes('MANAGE_GROUPS'))!.focus();
    press(page, 'MANAGE_GROUPS');
    expect(document.activeElement).toBe(page.querySelector('[aria-expanded]'));
    page.remove();
  });

  it("runs a feature's entry, and keeps it from those whom it is not for", async () => {
    press(openMenu({}), 'MANAGE_GROUPS');
    await vi.waitFor(() =>
      expect(TestBed.inject(ModalDefaultService).data).toMatchObject([{ id: 'modal-manage-groups' }]),
    );
    TestBed.resetTestingModule();
    const user = { id: '9', establishment_id: '1', forename: 'Ama', surname: 'Osei', username: 'a' };
    expect(openMenu({ user: { ...user, types: ['learner'] } }).textContent).not.toContain('MANAGE_GROUPS');
  });

  it("hands the school's administration page its parameters", () => {
    const sent: [string, string, string | null][] = [];
    vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(function (this: HTMLFormElement) {
      sent.push([this.method, this.action, new FormData(this).get('token') as string]);
    });
    press(openMenu({ miscellaneous: { setup } }), 'ADMINISTRATION');
    TestBed.resetTestingModule();
    press(openMenu({ miscellaneous: { setup: { ...setup, url: 'javascript:alert(1)' } } }), 'ADMINISTRATION');
    expect(sent).toEqual([['post', setup.url, 'abc']]);
  });

  it('opens it inside the app on phones whose shell can', () => {
    press(openMenu({ miscellaneous: { setup } }, true), 'ADMINISTRATION');
    expect(shell.openInAppBrowser).toHaveBeenCalledWith(setup.url);
  });
});
