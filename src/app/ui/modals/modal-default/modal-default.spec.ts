import { Component, inject, input } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { AppEvents } from '../../../core/events/app-events';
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

const onClose = vi.fn();

const catalogue = {
  'modal-words': { load: async () => Words },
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
  let events: AppEvents;
  let fixture: ComponentFixture<ModalDefault>;

  beforeAll(() => import('../catalogue/catalogue'));

  beforeEach(() => {
    onClose.mockClear();
    TestBed.configureTestingModule({ providers: [{ provide: MODAL_CATALOGUE, useValue: catalogue }] });
    service = TestBed.inject(ModalDefaultService);
    events = TestBed.inject(AppEvents);
    fixture = TestBed.createComponent(ModalDefault);
    document.body.append(fixture.nativeElement);
  });

  afterEach(() => {
    service.clear();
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

  const ids = () => service.data.map(({ id }) => id);
  const text = () => (fixture.nativeElement as HTMLElement).textContent;

  it('opens what was asked for in one turn in that order, and shows it', async () => {
    service.showModalWithTemplates('modal-words', { word: 'lower' }, { title: 'First' });
    service.push({ id: 'modal-other-words', scope: { word: 'upper' }, title: 'Second' });
    expect(service.pop()).toBeNull();
    await drawn();
    expect(ids()).toEqual(['modal-words', 'modal-dynamic']);
    expect(service.title).toBe('Second');
    expect(text()).toMatch(/First.*lower.*Second.*upper/s);
  });

  it('finds a pushed dialog under either form of its name', async () => {
    service.push({ id: 'modalOtherWords', scope: { word: 'one' } });
    service.push({ id: 'modal-other-words', scope: { word: 'two' } });
    await drawn();
    expect(text()).toMatch(/one.*two/s);
  });

  it('draws an empty frame for an unknown dialog, and for one that the other road opens', async () => {
    service.showModalWithTemplates('modal-nobody-knows', {}, { title: 'Unknown' });
    service.showModalWithTemplates('modal-other-words', { word: 'hidden' }, { title: 'Pushed only' });
    const hasLoaded = async () => {
      await drawn();
      expect(fixture.nativeElement.querySelector('b-loader') === null).toBe(true);
    };
    await vi.waitFor(hasLoaded);
    expect(text()).toMatch(/Unknown.*Pushed only/s);
    expect(text()).not.toContain('hidden');
  });

  it('shows a scope that has taken the place of the first', async () => {
    service.showModalWithTemplates('modal-words', { word: 'before' });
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
    service.showModalWithTemplates('modal-form', scope, { title: 'Form' });
    await drawn();
    const button = fixture.nativeElement.querySelector('.modal-form__inner button:not(.icon-button)');
    expect(button.textContent).toBe('Save');
    button.click();
    fixture.detectChanges();
    expect(button.textContent).toBe('Saving');
  });

  it('gives the title row a content of its own, and cleans up however the dialog is closed', async () => {
    service.showModalWithTemplates('modal-form', {}, { title: 'Form' });
    await drawn();
    expect(fixture.nativeElement.querySelector('.head').textContent).toContain('in the title row');
    service.clear();
    fixture.detectChanges();
    expect(onClose).toHaveBeenCalledOnce();
  });

  it('lets the content close its own dialog from beneath another', async () => {
    const opened = service.showModalWithTemplates('modal-form');
    await drawn();
    service.showModalWithTemplates('modal-words');
    await drawn();
    const form = fixture.debugElement.query(({ componentInstance }) => componentInstance instanceof Form);
    (form.componentInstance as Form).handle.cancel();
    expect(ids()).toEqual(['modal-words']);
    expect(await opened.closed).toEqual({ isCancel: true });
  });

  it('takes a dialog whose content cannot be loaded away again', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    service.showModalWithTemplates('modal-broken', {}, { title: 'Broken' });
    await drawn();
    expect(ids()).toEqual([]);
    log.mockRestore();
  });

  it('closes the top dialog on hideModal whatever id it names, and all of them when asked', async () => {
    for (const id of ['modal-a', 'modal-b', 'modal-c']) service.showModalWithTemplates(id);
    await drawn();
    events.emit('hideModal', { id: 'modal-a' });
    expect(ids()).toEqual(['modal-a', 'modal-b']);
    events.emit('hideModal', { closeAllModals: true });
    expect(ids()).toEqual([]);
    expect(() => events.emit('hideModal')).not.toThrow();
  });

  it('closes through a handle just the dialog that it belongs to, also before it has opened', async () => {
    const lower = service.showModalWithTemplates('modal-a');
    service.showModalWithTemplates('modal-b');
    const early = service.showModalWithTemplates('modal-c');
    early.close();
    await drawn();
    expect(ids()).toEqual(['modal-a', 'modal-b']);
    lower.close();
    lower.close();
    expect(ids()).toEqual(['modal-b']);
    expect(await lower.closed).toEqual({ isCancel: false });
  });

  it('tells its opener that the user turned it down', async () => {
    const handle = service.showModalWithTemplates('modal-a');
    await drawn();
    press('Escape');
    expect(await handle.closed).toEqual({ isCancel: true });
  });

  it('keeps the page classes of a title while any dialog has it', async () => {
    const page = document.documentElement.classList;
    service.showModalWithTemplates('modal-a', {}, { title: 'Select  Learners' });
    service.showModalWithTemplates('modal-b', {}, { title: 'Select Learners' });
    service.showModalWithTemplates('modal-c', {}, { title: 'Select Learners' });
    await drawn();
    expect([...page]).toEqual(['_has-modal', '_select--learners', '_select-learners', '_select-learners-modal']);
    service.pop();
    expect(page).toContain('_select-learners-modal');
    service.clear();
    expect([...page]).toEqual([]);
  });

  it('closes at most one dialog with one press of Escape', async () => {
    service.showModalWithTemplates('modal-words');
    await drawn();
    const cancel = vi.fn(() => service.pop());
    service.showModalWithTemplates('modal-confirm', { message: 'Sure?', cancel });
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
    service.showModalWithTemplates('modal-confirm', { message: 'Sure?', cancel });
    service.showModalWithTemplates('modal-words');
    await drawn();
    press('Escape');
    expect(ids()).toEqual(['modal-confirm']);
    expect(cancel).not.toHaveBeenCalled();
  });

  it('keeps a dialog that Escape must not close; its close button still does', async () => {
    service.showModalWithTemplates('modal-a', {}, {}, { noCloseOnEsc: true });
    await drawn();
    press('Escape');
    expect(ids()).toEqual(['modal-a']);
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('[aria-label="ACTION_WORD.CLOSE"]')!.click();
    expect(ids()).toEqual([]);
  });

  it('takes the focus and gives it back to the opener', async () => {
    const opener = document.body.appendChild(document.createElement('button'));
    opener.focus();
    service.showModalWithTemplates('modal-words');
    await drawn();
    expect(document.activeElement?.getAttribute('role')).toBe('dialog');
    service.pop();
    await drawn();
    expect(document.activeElement).toBe(opener);
    opener.remove();
  });

  it('answers a question once, and lets only harmless markup into it', async () => {
    let finish!: () => void;
    const confirm = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)));
    const message = 'Delete <b>8B</b><img src="https://evil.example/x.png">?';
    service.showModalWithTemplates('modal-confirm', { message, confirm });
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
    expect(yes.disabled).toBe(true);
    finish();
    await drawn();
    expect(yes.disabled).toBe(false);
  });
});
