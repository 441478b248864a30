import { Component } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { markTold } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { Busy } from '../forms/busy';
import { CancelDialog } from './cancel-dialog';
import { coreModals } from './core-modals';
import { MODAL_CATALOGUE, pick } from './modal-catalogue';
import { ModalDefault } from './modal-default/modal-default';
import { ModalDefaultService } from './modal-default-service';

let answer: { take: () => void; refuse: () => void };

@Component({
  imports: [Busy, CancelDialog],
  template: `
    <form (submit)="$event.preventDefault(); send()">
      <div class="modal__body">
        <input name="title" value="Essay" />
        <input name="tick" type="checkbox" />
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button class="button _main" type="submit" [busy]="saving">Save</button>
      </div>
    </form>
    <form role="search">
      <input name="learner" />
      <button type="submit">Find</button>
    </form>
    <input name="filter" />
  `,
})
class Homework {
  readonly saving = new Action();

  send(): void {
    const reply = new Promise<void>((take, refuse) => (answer = { take, refuse: () => refuse(markTold({})) }));
    void this.saving.run(() => reply);
  }
}

describe("the user's way out of a dialog", () => {
  let service: ModalDefaultService;
  let fixture: ComponentFixture<ModalDefault>;
  let page: HTMLElement;

  // The question's code is read here, not on a test's time.
  beforeAll(() => import('../../core/session/f-changes-detected/f-changes-detected'));

  beforeEach(async () => {
    const catalogue = { ...coreModals, 'modal-homework': { load: async () => Homework, bind: pick() } };
    TestBed.configureTestingModule({ providers: [{ provide: MODAL_CATALOGUE, useValue: catalogue }] });
    service = TestBed.inject(ModalDefaultService);
    fixture = TestBed.createComponent(ModalDefault);
    page = document.body.appendChild(fixture.nativeElement as HTMLElement);
    Reflect.apply(service.showModalWithTemplates, service, ['modal-homework']);
    await drawn();
  });

  afterEach(() => {
    service.closeAllModals();
    fixture.destroy();
  });

  async function drawn(): Promise<void> {
    for (let turn = 0; turn < 4; turn++) {
      await new Promise((resolve) => setTimeout(resolve));
      fixture.detectChanges();
    }
  }

  const field = (name: string) => page.querySelector<HTMLInputElement>(`[name=${name}]`)!;
  const press = (selector: string) => page.querySelector<HTMLElement>(selector)!.click();
  const escape = (typed: KeyboardEventInit = {}) =>
    window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', ...typed }));
  const ids = () => service.data.map(({ id }) => id);

  function enter(name: string, value: string | boolean): void {
    field(name).dispatchEvent(new Event('pointerdown', { bubbles: true }));
    if (typeof value === 'string') field(name).value = value;
    else field(name).checked = value;
  }

  it('rests with all fields while the main button sends, and gives the focus back after a refusal', async () => {
    field('title').focus();
    press('._main');
    await drawn();
    expect(field('title').closest('[inert]')).toBeTruthy();
    expect(document.activeElement?.textContent).toBe('Save');
    for (const way of [escape, () => press('[cancelDialog]'), () => press('.head .icon-button:last-of-type')]) way();
    await drawn();
    expect(ids()).toEqual(['modal-homework']);

    answer.refuse();
    await drawn();
    expect([field('title').closest('[inert]'), document.activeElement]).toEqual([null, field('title')]);
    escape();
    expect(ids()).toEqual([]);
  });

  it.each<[string, boolean, () => unknown]>([
    ['a form that was only looked at', false, () => enter('title', 'Essay')],
    ['a search', false, () => enter('learner', 'Isaac')],
    ['a filter', false, () => enter('filter', '8B')],
    ['what code has filled in', false, () => (field('title').value = 'Poem')],
    ['an entry that was taken back', false, () => (enter('title', 'Poem'), enter('title', 'Essay'))],
    ['a typed text', true, () => enter('title', 'Poem')],
    ['a stored text that was emptied', true, () => enter('title', '')],
    ['a tick', true, () => enter('tick', true)],
    [
      "a screen reader's tick",
      true,
      () => (field('tick').dispatchEvent(new Event('mousedown', { bubbles: true })), press('[name=tick]')),
    ],
  ])('over %s asks: %s', async (_what, isAsking, change) => {
    change();
    expect(service.hasDraft).toBe(isAsking);
    // It takes back a word of an input method.
    escape({ isComposing: true });
    escape({ keyCode: 229 });
    await drawn();
    expect(ids()).toEqual(['modal-homework']);
    escape();
    // The question can't be seen yet.
    escape();
    await drawn();
    expect(ids()).toEqual(isAsking ? ['modal-homework', 'modal-changes-detected'] : []);
    if (!isAsking) return;
    press('f-changes-detected button');
    await drawn();
    expect(ids()).toEqual(['modal-homework']);
    press('[cancelDialog]');
    await drawn();
    // Turning a phone may draw the fields anew.
    for (const input of page.querySelectorAll('input')) input.replaceWith(input.cloneNode());
    await drawn();
    expect(ids()).toEqual(['modal-homework', 'modal-changes-detected']);
    press('f-changes-detected ._main');
    await drawn();
    expect(ids()).toEqual([]);
  });

  it('asks for nothing that has been saved', async () => {
    enter('title', 'Poem');
    press('._main');
    await drawn();
    answer.take();
    await drawn();
    expect(service.hasDraft).toBe(false);
    enter('title', 'Novel');
    expect(service.hasDraft).toBe(true);
  });
});
