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
import { PressUnderWay } from '../../../ui/layout/press-under-way';
import { GivenCode, RegisterLearner, RegisterMark } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterDialogs } from '../register-dialogs';
import { CodeBook, isRepeated, letterOfNext, nextTurn, noMark, readTypedMark } from '../typed-mark';
import { Direction, buttonBeside, fieldBeside, focusField, typeInto } from './row-focus';

/** Time for the second letter of a code. */
const SECOND_LETTER = 1200;

/** Nobody can foresee when that time is up, so an Enter of a moment later is still for the same learner. */
const LATE_ENTER = 500;
let hasLedOnAt = -Infinity;

const FIELD_CLASS = 'l-add-marks__input';

/**
 * Makes a text field take mark codes, and leads from learner to learner. It reads what the field receives and not the
 * keys, because keyboards on the screen report none.
 */
@Directive({
  selector: 'input[registerInputCursor]',
  host: {
    class: FIELD_CLASS,
    'aria-keyshortcuts': 'Alt+ArrowDown',
    '[value]': 'mark().mark',
  },
})
export class RegisterInputCursor implements OnInit, OnDestroy {
  private readonly _changes = inject(ChangeDetectorRef);
  private readonly _press = inject(PressUnderWay);
  private readonly _registersService = inject(RegistersService);
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _zone = inject(NgZone);
  private readonly _field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  private _wait: ReturnType<typeof setTimeout> | undefined;
  private _isEdited = false;
  private _isAsking = false;
  /** A dialog has come while the field waited for a second letter. */
  private _isCutOff = false;

  readonly mark = input.required<RegisterMark>();
  readonly learner = input.required<RegisterLearner>();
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
      this._field.addEventListener('focus', () => this._onFocus());
      this._field.addEventListener('blur', () => this._onBlur());
    });
  }

  ngOnDestroy(): void {
    this._stopWaiting();
  }

  /** A full field takes a new code in place of the old one, and a code typed over itself stays and leads on. */
  private _onBeforeInput(event: InputEvent): void {
    const { value, maxLength, selectionStart, selectionEnd } = this._field;
    const isTyping = event.inputType.startsWith('insert') || event.inputType.startsWith('delete');
    if (selectionStart !== selectionEnd) {
      if (event.data !== value || selectionEnd! - selectionStart! < value.length) return;
      event.preventDefault();
      this._field.setSelectionRange(value.length, value.length);
      this._choose();
      if (nextTurn(value, this._codes) === 'soon') this._advance();
      else this._goOn();
    } else if (isTyping && value.length >= maxLength) {
      event.preventDefault();
      // Some keyboards on the screen can't be stopped; what they add is read afterwards.
      if (event.defaultPrevented) this._read(event.data ?? '');
    }
  }

  private _onFocus(): void {
    if (!this._isCutOff) return;
    this._isCutOff = false;
    this._advance();
  }

  private _onBlur(): void {
    this._isCutOff = !!this._wait && this._registerDialogs.isOpen;
    this._stopWaiting();
    if (this._isAsking || !this._isEdited) return;
    if (!this._codes.active.includes(this.mark().mark)) {
      this._isEdited = false;
      this._zone.run(() => this._write(noMark(this._codes)));
    }
    if (this._lacksExplanation) this._zone.run(() => void this._explainAfterPress());
  }

  private _onKeyDown(event: KeyboardEvent): void {
    const { key, shiftKey, altKey } = event;
    const isLateEnter = key === 'Enter' && event.timeStamp - hasLedOnAt < LATE_ENTER;
    hasLedOnAt = -Infinity;
    const isBack = key === 'ArrowUp' || (key === 'Tab' && shiftKey);
    if (altKey && key === 'ArrowDown') {
      event.preventDefault();
      buttonBeside(this._field)?.focus();
    } else if (isLateEnter) {
      event.preventDefault();
    } else if (isBack || ['Tab', 'Enter', 'ArrowDown'].includes(key)) {
      event.preventDefault();
      this._goOn(isBack ? 'previous' : 'next');
    } else if (key === 'Escape') {
      this._zone.run(() => this.leave.emit());
    }
  }

  private get _lacksExplanation(): boolean {
    const mark = this.mark();
    return this._isEdited && !!mark.statutoryExplanationRequired && !mark.statutory_explanation;
  }

  private _read(text: string): void {
    const { mark: oldCode } = this.mark();
    if (text === oldCode) return this._choose();
    const next = this._wait ? fieldBeside(this._field, 'next') : null;
    const letter = next && letterOfNext(text, oldCode, this._codes);
    if (letter || isRepeated(text, oldCode, this._codes)) {
      this._field.value = oldCode;
      this._choose();
      this._goOn();
      if (letter && document.activeElement === next) typeInto(next, letter);
      return;
    }
    this._isEdited = true;
    const typed = readTypedMark(text, oldCode, this._codes);
    if (typed.code !== oldCode && this._registersService.promptMarksCodes?.includes(oldCode)) {
      this._zone.run(() => void this._ask(typed));
    } else {
      this._write(typed);
      this._advance();
      this._changes.markForCheck();
    }
  }

  /** The new code stands in the field while the question is open, and in the mark after a yes. */
  private async _ask(typed: GivenCode): Promise<void> {
    this._isAsking = true;
    this._field.value = typed.code;
    this._field.blur();
    const isConfirmed = await this._registerDialogs.confirmChange(this.learner());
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

  /** A default that is typed over itself is somebody's choice. */
  private _choose(): void {
    const { mark, reassignedMark } = this.mark();
    if (!reassignedMark) return;
    this._write(this._codes.find(mark) ?? { code: mark });
    this._changes.markForCheck();
  }

  private _write(typed: GivenCode): void {
    this._registersService.giveMark(this.learner(), typed);
    // The mark may be what it was, and then nothing redraws the field.
    this._field.value = this.mark().mark;
  }

  /** At once, before the next key arrives: it belongs to the next learner. */
  private _advance(): void {
    this._stopWaiting();
    const turn = nextTurn(this.mark().mark, this._codes);
    if (turn === 'now') this._goOn();
    if (turn !== 'soon') return;
    this._zone.runOutsideAngular(() => (this._wait = setTimeout(() => this._leadOn(), SECOND_LETTER)));
  }

  private _leadOn(): void {
    hasLedOnAt = performance.now();
    this._goOn();
  }

  private _stopWaiting(): void {
    clearTimeout(this._wait);
    this._wait = undefined;
  }

  /** While an explanation is owed no other field gets the focus: what is typed next is no mark. */
  private _goOn(direction: Direction = 'next'): void {
    const field = fieldBeside(this._field, direction);
    if (field && this._lacksExplanation) this._zone.run(() => void this._explain());
    else focusField(field);
  }

  private async _explainAfterPress(): Promise<void> {
    const { register } = this._registersService;
    await this._press.ended();
    if (register && register === this._registersService.register) await this._explain();
  }

  private async _explain(): Promise<void> {
    this._isAsking = true;
    (document.activeElement as HTMLElement | null)?.blur();
    await this._registerDialogs.explain(this.learner());
    this._isAsking = false;
    // Whoever went for the summary finds it beneath.
    setTimeout(() => {
      if (!this._registerDialogs.isOpen) focusField(fieldBeside(this._field, 'next'));
    });
  }
}
