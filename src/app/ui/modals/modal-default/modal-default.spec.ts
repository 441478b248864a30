import { Component, inject, input } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { markTold, onFault } from '../../../core/faults/faults';
import { FConfirm } from '../f-confirm/f-confirm';
import { MODAL_CATALOGUE, pick } from '../modal-catalogue';
import { ModalDefaultService } from '../modal-default-service';
import { ModalHandle } from '../modal-handle';
import { ModalDefault } from './modal-default';

@Component({ template: '{{ scope()?.word }}' })
class Words {
  readonly scope = input<{ word: string }>();
}

@Component({ template: '<button (click)="save()?.(isBusy())">{{ isBusy() ? "Saving" : "Save" }}</button>' })
class Form {
  readonly handle = inject(ModalHandle);
  readonly isBusy = input<boolean>();
  readonly save = input<(isBusy?: boolean) => unknown>();
}

@Component({ template: '' })
class Blank {}

const onClose = vi.fn();

const catalogue = {
  'modal-words': { load: async () => Words },
  'modal-a': { load: async () => Blank, bind: pick() },
  'modal-b': { load: async () => Blank, bind: pick() },
  'modal-c': { load: async () => Blank, bind: pick() },
  modalOtherWords: { load: async () => Words },
  'modal-form': {
    load: async () => Form,
    bind: pick('isBusy', 'save'),
    titleRow: { load: async () => Words, bind: () => ({ scope: { word: 'in the title row' } }) },
    onClose,
  },
  'modal-broken': { load: () => Promise.reject(new Error('no line')) },
  'modal-confirm': {
    load: async () => FConfirm,
    bind: pick('message', 'confirm', 'cancel'),
  },
};

describe('dialogs', () => {
  let service: ModalDefaultService;
  let fixture: ComponentFixture<ModalDefault>;

  beforeAll(() => import('../shared-modals'));

  beforeEach(() => {
    onClose.mockClear();
    TestBed.configureTestingModule({ providers: [{ provide: MODAL_CATALOGUE, useValue: catalogue }] });
    service = TestBed.inject(ModalDefaultService);
    fixture = TestBed.createComponent(ModalDefault);
    document.body.append(fixture.nativeElement);
  });

  afterEach(() => {
    service.closeAllModals();
    fixture.destroy();
  });

  async function drawn(): Promise<void> {
    for (let turn = 0; turn < 3; turn++) {
      await new Promise((resolve) => setTimeout(resolve));
      fixture.detectChanges();
    }
  }

  function press(key: string, options: KeyboardEventInit = {}): void {
    const target = document.activeElement ?? document.body;
    target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...options }));
  }

  // The dialogs of these tests are no part of the client's types.
  const show = (id: string, ...rest: unknown[]): ModalHandle =>
    Reflect.apply(service.showModalWithTemplates, service, [id, ...rest]);
  const push = (request: object) => service.push(request as never);
  const closeTop = () => service.handleOf(service.top!).close();
  const answer = (button: string) => (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(button)!.click();
  const ids = () => service.data.map(({ id }) => id);
  const text = () => (fixture.nativeElement as HTMLElement).textContent;

  it('opens what was asked for in one turn in that order, and shows it', async () => {
    show('modal-words', { word: 'lower' }, { title: 'First' });
    push({ id: 'modal-other-words', scope: { word: 'upper' }, title: 'Second' });
    expect(service.length).toBe(0);
    await drawn();
    expect(ids()).toEqual(['modal-words', 'modal-dynamic']);
    expect(service.title).toBe('Second');
    expect(text()).toMatch(/First.*lower.*Second.*upper/s);
  });

  it('finds a pushed dialog under either form of its name', async () => {
    push({ id: 'modalOtherWords', scope: { word: 'one' } });
    push({ id: 'modal-other-words', scope: { word: 'two' } });
    await drawn();
    expect(text()).toMatch(/one.*two/s);
  });

  it.each(['modal-nobody-knows', 'modal-other-words'])('takes the unknown id %s for a fault', async (id) => {
    const faults = vi.fn();
    onFault(faults);
    expect(await Promise.all([show(id).closed, drawn()])).toContainEqual({ isCancel: true });
    expect(faults.mock.calls[0][0].message).toContain(id);
  });

  it('lets no wrong id or scope compile', () => {
    // @ts-expect-error No such dialog.
    service.showModalWithTemplates('modal-confrim').close();
    // @ts-expect-error The content takes a text.
    service.showModalWithTemplates('modal-confirm', { message: 7 }).close();
    // @ts-expect-error The content requires a token.
    service.showModalWithTemplates('modal-reset-password', {}).close();
    // @ts-expect-error No such dialog.
    service.push({ id: 'modal-overallocated', scope: {} }).close();
    service.push({ id: 'modal-overallocated-teachers', scope: { teachers: [] } }).close();
  });

  it('keeps screen readers and the focus off the page until the last dialog has gone, with what arrives meanwhile', async () => {
    const page = document.body.appendChild(document.createElement('main'));
    const lower = show('modal-a');
    const upper = show('modal-b');
    await drawn();
    const footer = document.body.appendChild(document.createElement('footer'));
    await drawn();
    const hidden = () => [page, footer, fixture.nativeElement].map((part) => part.hasAttribute('aria-hidden'));
    const field = footer.appendChild(document.createElement('input'));
    const inDialog = fixture.nativeElement.querySelector('modal-frame:last-of-type button');
    inDialog.focus();
    field.focus();
    expect(document.activeElement).toBe(inDialog);
    upper.close();
    expect(hidden()).toEqual([true, true, false]);
    lower.close();
    expect(hidden()).toEqual([false, false, false]);
    field.focus();
    expect(document.activeElement).toBe(field);
    page.remove();
    footer.remove();
  });

  it('hides the part that opens it only once that has lost the focus, or browsers would go on reading it out', async () => {
    const opener = document.body
      .appendChild(document.createElement('main'))
      .appendChild(document.createElement('button'));
    opener.focus();
    const isHidden = () => !!opener.closest('[aria-hidden]');
    const seen: boolean[] = [];
    const changes = service.changes.subscribe(() => seen.push(isHidden()));
    const dialog = show('modal-a');
    await drawn();
    expect([...seen, isHidden()]).toEqual([false, true]);
    dialog.close();
    expect(isHidden()).toBe(false);
    await drawn();
    expect(document.activeElement).toBe(opener);
    changes.unsubscribe();
    opener.parentElement!.remove();
  });

  it.each([
    ['Yes', () => answer('._confirm'), true, 0],
    ['No', () => answer('._cancel'), false, 1],
    ['Escape', () => press('Escape'), false, 1],
    ['the cross', () => answer('[aria-label="ACTION_WORD.CLOSE"]'), false, 0],
    ['a sign-out', () => service.closeAllModals(), false, 0],
    ['its signal', (asker: AbortController) => asker.abort(), false, 0],
  ])('a question ended by %s', async (_name, end, isYes, noes) => {
    const asker = new AbortController();
    const onNo = vi.fn();
    const asked = service.confirm({ message: 'Sure?', onNo, signal: asker.signal });
    await drawn();
    end(asker);
    expect(await asked).toBe(isYes);
    expect(onNo).toHaveBeenCalledTimes(noes);
    expect(ids()).toEqual([]);
  });

  it('keeps a question whose Yes was refused, and one whose Yes is on its way', async () => {
    let finish!: () => void;
    const onYes = vi.fn(() => new Promise<void>((resolve) => (finish = resolve))).mockRejectedValueOnce(markTold({}));
    const asked = service.confirm({ message: 'Sure?', onYes });
    await drawn();
    answer('._confirm');
    await drawn();
    expect(ids()).toEqual(['modal-confirm']);
    answer('._confirm');
    press('Escape');
    expect(ids()).toEqual(['modal-confirm']);
    finish();
    expect(await asked).toBe(true);
  });

  it('shows a scope that has taken the place of the first', async () => {
    show('modal-words', { word: 'before' });
    await drawn();
    service.data[0].scope = { word: 'after' };
    await drawn();
    expect(text()).toContain('after');
  });

  it('shows what its opener changes in the scope, and calls back with the scope as `this`', async () => {
    const scope = {
      isBusy: false,
      save(this: { isBusy: boolean }) {
        this.isBusy = true;
      },
    };
    show('modal-form', scope, { title: 'Form' });
    await drawn();
    const button = fixture.nativeElement.querySelector('.modal-form__inner button:not(.icon-button)');
    expect(button.textContent).toBe('Save');
    button.click();
    fixture.detectChanges();
    expect(button.textContent).toBe('Saving');
  });

  it('gives the title row a content of its own, and cleans up however the dialog is closed', async () => {
    show('modal-form', {}, { title: 'Form' });
    await drawn();
    expect(fixture.nativeElement.querySelector('.head').textContent).toContain('in the title row');
    service.closeAllModals();
    fixture.detectChanges();
    expect(onClose).toHaveBeenCalledOnce();
  });

  it('lets the content close its own dialog from beneath another', async () => {
    const opened = show('modal-form');
    await drawn();
    show('modal-words');
    await drawn();
    const form = fixture.debugElement.query(({ componentInstance }) => componentInstance instanceof Form);
    (form.componentInstance as Form).handle.cancel();
    expect(ids()).toEqual(['modal-words']);
    expect(await opened.closed).toEqual({ isCancel: true });
  });

  it('takes a dialog whose content cannot be loaded away again', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    show('modal-broken', {}, { title: 'Broken' });
    await drawn();
    expect(ids()).toEqual([]);
    log.mockRestore();
  });

  it('closes through a handle just the dialog that it belongs to, also before it has opened', async () => {
    const lower = show('modal-a');
    show('modal-b');
    const early = show('modal-c');
    early.close();
    await drawn();
    expect(ids()).toEqual(['modal-a', 'modal-b']);
    lower.close();
    lower.close();
    expect(ids()).toEqual(['modal-b']);
    expect(await lower.closed).toEqual({ isCancel: false });
  });

  it('tells its opener that the user turned it down', async () => {
    const handle = show('modal-a');
    await drawn();
    press('Escape');
    expect(await handle.closed).toEqual({ isCancel: true });
  });

  it('keeps the page classes of a title while any dialog has it', async () => {
    const page = document.documentElement.classList;
    // Other tests may have left a dialog open.
    page.value = '';
    show('modal-a', {}, { title: 'Select  Learners' });
    show('modal-b', {}, { title: 'Select Learners' });
    show('modal-c', {}, { title: 'Select Learners' });
    await drawn();
    expect([...page]).toEqual(['_has-modal', '_select--learners', '_select-learners', '_select-learners-modal']);
    closeTop();
    expect(page).toContain('_select-learners-modal');
    service.closeAllModals();
    expect([...page]).toEqual([]);
  });

  it('closes at most one dialog with one press of Escape', async () => {
    show('modal-words');
    await drawn();
    const cancel = vi.fn(closeTop);
    show('modal-confirm', { message: 'Sure?', cancel });
    await drawn();

    press('Escape');
    expect(cancel).toHaveBeenCalledOnce();
    expect(ids()).toEqual(['modal-words']);
    press('Escape', { repeat: true });
    expect(ids()).toEqual(['modal-words']);
    press('Escape');
    expect(ids()).toEqual([]);
  });

  it('leaves the question beneath alone when Escape closes what lies on it', async () => {
    const cancel = vi.fn();
    show('modal-confirm', { message: 'Sure?', cancel });
    show('modal-words');
    await drawn();
    press('Escape');
    expect(ids()).toEqual(['modal-confirm']);
    expect(cancel).not.toHaveBeenCalled();
  });

  it('keeps a dialog that Escape must not close; its close button still does', async () => {
    show('modal-a', {}, {}, { noCloseOnEsc: true });
    await drawn();
    press('Escape');
    expect(ids()).toEqual(['modal-a']);
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('[aria-label="ACTION_WORD.CLOSE"]')!.click();
    expect(ids()).toEqual([]);
  });

  // Apple's browsers give no focus to a button that is clicked.
  it.each(['focus', 'click'] as const)('takes the focus and gives it back to the opener: %s', async (use) => {
    const opener = document.body.appendChild(document.createElement('button'));
    opener[use]();
    show('modal-words');
    await drawn();
    expect(document.activeElement?.getAttribute('role')).toBe('dialog');
    closeTop();
    await drawn();
    expect(document.activeElement).toBe(opener);
    opener.remove();
  });

  it('gives the focus to what is left around an opener that has gone', async () => {
    const [list, row] = ['ul', 'li'].map((name) => document.createElement(name));
    list.tabIndex = row.tabIndex = -1;
    document.body.appendChild(list).appendChild(row).appendChild(document.createElement('button')).focus();
    const dialog = show('modal-a');
    await drawn();
    row.remove();
    dialog.close();
    await drawn();
    expect(document.activeElement).toBe(list);
    list.remove();
  });

  it('answers a question once, and lets only harmless markup into it', async () => {
    let finish!: () => void;
    const confirm = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)));
    const message = 'Delete <b>8B</b><img src="https://evil.example/x.png">?';
    show('modal-confirm', { message, confirm });
    await drawn();
    const question = (fixture.nativeElement as HTMLElement).querySelector('f-confirm')!;
    expect(question.querySelector('p')!.innerHTML).toBe('Delete <b>8B</b>?');

    const yes = question.querySelector<HTMLButtonElement>('._confirm')!;
    expect(document.activeElement).toBe(yes);
    press('Tab');
    await drawn();
    expect(document.activeElement).toBe(question.querySelector('._cancel'));
    yes.click();
    fixture.detectChanges();
    yes.click();
    await drawn();
    expect(confirm).toHaveBeenCalledOnce();
    expect(yes.getAttribute('aria-disabled')).toBe('true');
    finish();
    await drawn();
    expect(yes.getAttribute('aria-disabled')).toBeNull();
  });
});
