import {
  ChangeDetectorRef,
  Directive,
  ElementRef,
  NgZone,
  OnDestroy,
  OnInit,
  afterNextRender,
  inject,
  input,
  output,
} from '@angular/core';
import { writeCode } from '../../services/registers-marks';
import { RegisterMark } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterDialogs } from '../register-dialogs';
import { CodeBook, TypedMark, nextTurn, noMark, readTypedMark } from '../typed-mark';
import { focusField, focusRow } from './row-focus';

/** Time for the second letter of a code. */
const SECOND_LETTER = 1200;

const FIELD_CLASS = 'l-add-marks__input';

/**
 * Makes a text field take mark codes, and leads from learner to learner. It reads what the field receives and not the
 * keys, because keyboards on the screen report none.
 */
@Directive({
  selector: 'input[registerInputCursor]',
  host: {
    class: FIELD_CLASS,
    '[value]': 'mark().mark',
  },
})
export class RegisterInputCursor implements OnInit, OnDestroy {
  private readonly _changes = inject(ChangeDetectorRef);
  private readonly _registersService = inject(RegistersService);
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _zone = inject(NgZone);
  private readonly _field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  private _wait: ReturnType<typeof setTimeout> | undefined;
  private _isEdited = false;
  private _isAsking = false;

  readonly mark = input.required<RegisterMark>();
  readonly showConfirmModal = input.required<() => Promise<boolean>>();
  readonly showStatutoryExplanationModal = input<() => Promise<unknown>>();
  readonly markChange = output<RegisterMark>();
  /** The user wants to leave the fields. */
  readonly leave = output<void>();

  private readonly _codes: CodeBook = {
    active: this._registersService.activeMarksCodes ?? [],
    find: (code) => this._registersService.getMarkCodeDataByCode(code),
  };

  constructor() {
    // The first field that can be typed into gets the focus.
    afterNextRender(() => {
      const isTaken = document.activeElement?.classList.contains(FIELD_CLASS) || this._registerDialogs.isOpen;
      if (!isTaken && !this.mark().locked) focusField(this._field);
    });
  }

  ngOnInit(): void {
    // Only a new mark redraws the list, after the next field has got the focus.
    this._zone.runOutsideAngular(() => {
      this._field.addEventListener('keydown', (event) => this._onKeyDown(event));
      this._field.addEventListener('beforeinput', (event) => this._onBeforeInput(event));
      this._field.addEventListener('input', () => this._read(this._field.value));
      this._field.addEventListener('blur', () => this._onBlur());
    });
  }

  ngOnDestroy(): void {
    clearTimeout(this._wait);
  }

  /** A full field takes a new code in place of the old one, and a code typed over itself leads on. */
  private _onBeforeInput(event: InputEvent): void {
    const { value, maxLength, selectionStart, selectionEnd } = this._field;
    const isTyping = event.inputType.startsWith('insert') || event.inputType.startsWith('delete');
    if (selectionStart !== selectionEnd) {
      if (event.data !== value || selectionEnd! - selectionStart! < value.length) return;
      event.preventDefault();
      focusRow(this._field, 'next');
    } else if (isTyping && value.length >= maxLength) {
      event.preventDefault();
      // Some keyboards on the screen can't be stopped; what they add is read afterwards.
      if (event.defaultPrevented) this._read(event.data ?? '');
    }
  }

  private _onBlur(): void {
    clearTimeout(this._wait);
    if (this._isAsking || !this._isEdited) return;
    const mark = this.mark();
    if (!this._codes.active.includes(mark.mark)) {
      this._isEdited = false;
      this._zone.run(() => this._write(noMark(this._codes)));
    }
    if (mark.statutoryExplanationRequired && !mark.statutory_explanation) this._zone.run(() => void this._explain());
  }

  private _onKeyDown(event: KeyboardEvent): void {
    const { key, shiftKey } = event;
    const isBack = key === 'ArrowUp' || (key === 'Tab' && shiftKey);
    if (isBack || ['Tab', 'Enter', 'ArrowDown'].includes(key)) {
      event.preventDefault();
      focusRow(this._field, isBack ? 'previous' : 'next');
    } else if (key === 'Escape') {
      this._zone.run(() => this.leave.emit());
    }
  }

  private _read(text: string): void {
    const { mark: oldCode } = this.mark();
    if (text === oldCode) return;
    this._isEdited = true;
    const typed = readTypedMark(text, oldCode, this._codes);
    if (this._registersService.promptMarksCodes?.includes(oldCode)) {
      this._zone.run(() => void this._ask(typed));
    } else {
      this._write(typed);
      this._advance();
      this._changes.markForCheck();
    }
  }

  /** The new code stands in the field while the question is open, and in the mark after a yes. */
  private async _ask(typed: TypedMark): Promise<void> {
    this._isAsking = true;
    this._field.value = typed.code;
    this._field.blur();
    const isConfirmed = await this.showConfirmModal()();
    this._field.focus();
    if (isConfirmed) {
      this._write(typed);
    } else {
      this._field.value = this.mark().mark;
      this._isEdited = false;
    }
    this._isAsking = false;
    this._advance();
  }

  private _write(typed: TypedMark): void {
    const mark = this.mark();
    writeCode(mark, { name: '', ...typed });
    mark.reassignedMark = false;
    // The mark may be what it was, and then nothing redraws the field.
    this._field.value = mark.mark;
    this.markChange.emit(mark);
  }

  /** At once, before the next key arrives: it belongs to the next learner. */
  private _advance(): void {
    clearTimeout(this._wait);
    const goOn = () => focusRow(this._field, 'next');
    const turn = nextTurn(this.mark().mark, this._codes);
    if (turn === 'now') goOn();
    if (turn === 'soon') this._zone.runOutsideAngular(() => (this._wait = setTimeout(goOn, SECOND_LETTER)));
  }

  private async _explain(): Promise<void> {
    const ask = this.showStatutoryExplanationModal();
    const { register } = this._registersService;
    if (!ask) return;
    await pressEnded();
    if (!register || register !== this._registersService.register) return;
    // What is typed from now on is the explanation, and no mark for the next learner.
    (document.activeElement as HTMLElement | null)?.blur();
    await ask();
    // Whoever went for the summary finds it beneath.
    setTimeout(() => {
      if (!this._registerDialogs.isOpen) focusRow(this._field, 'next');
    });
  }
}

/** A click that took the focus away does its own work first, so that an opening dialog does not catch it. */
function pressEnded(): Promise<void> {
  return new Promise((resolve) => {
    const goOn = () => setTimeout(resolve);
    if (!document.querySelector(':active')) return void goOn();
    const end = new AbortController();
    for (const name of ['mouseup', 'dragend']) {
      window.addEventListener(name, () => (end.abort(), goOn()), { capture: true, signal: end.signal });
    }
  });
}
