/*
 * Checks the comment bank modal through its real template, with a real ModalHandle and AppEvents.
 * Each test ticks or leaves the first checkbox, ends the modal by cancelling or confirming, and
 * then looks at the shared scope and at what was announced.
 */
import { TestBed } from '@angular/core/testing';
import { AppEvents } from '../../../core/events/app-events';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ModalCommentBank } from './modal-comment-bank';

describe('comment bank', () => {
  const scope = { section: { comment_bank: [] as { id: string; is_selected: boolean; text: string }[] } };
  const announce = vi.fn();
  let handle: ModalHandle;
  let element: HTMLElement;

  beforeEach(() => {
    announce.mockClear();
    // The first and third comments share the id '1', so one click must tick both: false, false,
    // false becomes true, false, true.
    scope.section.comment_bank = ['1', '2', '1'].map((id) => ({ id, is_selected: false, text: `Sentence ${id}` }));
    handle = new ModalHandle(() => undefined);
    TestBed.configureTestingModule({ providers: [{ provide: ModalHandle, useValue: handle }] });
    TestBed.inject(AppEvents).on('updateCommentBank', announce);
    const fixture = TestBed.createComponent(ModalCommentBank);
    fixture.componentRef.setInput('scope', scope);
    fixture.detectChanges();
    element = fixture.nativeElement;
  });

  const ticks = () => scope.section.comment_bank.map((comment) => comment.is_selected);
  const press = (name: string) =>
    [...element.querySelectorAll('button')].find((button) => button.textContent!.includes(name))!.click();

  it('ticks a sentence wherever it stands, and puts the ticks back when turned down', async () => {
    element.querySelector('input')!.click();
    expect(ticks()).toEqual([true, false, true]);
    handle.cancel();
    // The ticks are put back in a callback on closed, so they can't be checked straight after
    // cancel.
    await handle.closed;
    expect(ticks()).toEqual([false, false, false]);
  });

  it('announces a change once it is confirmed, and nothing without one', async () => {
    element.querySelector('input')!.click();
    press('ACTION_WORD.CONFIRM');
    await handle.closed;
    expect(announce).toHaveBeenCalledExactlyOnceWith(scope);
    expect(ticks()).toEqual([true, false, true]);
  });

  // No box is touched, so every tick equals its noted value and confirming only closes the modal.
  it('announces nothing when the ticks are as before', () => {
    press('ACTION_WORD.CONFIRM');
    expect(announce).not.toHaveBeenCalled();
  });
});
