import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { LoginContext } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { PHONE_SHELL } from '../../../core/shell/phone-shell';
import { PrUser } from './pr-user';

describe('PrUser', () => {
  const shell = { platformId: 'ios', openInAppBrowser: vi.fn(), openInSystemBrowser: vi.fn() };

  function openMenu(context: Partial<LoginContext>, isPhone = false): HTMLElement {
    TestBed.configureTestingModule({
      providers: [
        provideUIRouter({ states: [{ name: 'home', url: '/' }] }),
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
