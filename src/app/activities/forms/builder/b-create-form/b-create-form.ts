import { NgTemplateOutlet } from '@angular/common';
import { Component, ElementRef, Injector, afterNextRender, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BDateTimeSelect } from '../../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../../ui/dates/date-formats';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { components } from '../../form-fields';
import { FormBuilderModel, FormField } from '../../form-records';
import { TrimmedText } from '../../trimmed-text';
import { FieldEditor } from '../field-editor/field-editor';
import { FormLack, formLacks } from '../form-model';

/** Edits a form's name, dates and fields in place. */
@Component({
  selector: 'b-create-form',
  imports: [
    BDateTimeSelect,
    BInputContainer,
    FieldEditor,
    I18nPipe,
    NgTemplateOutlet,
    SvgUse,
    TrimmedText,
    UiEmpty,
    WithFloatLabel,
  ],
  templateUrl: './b-create-form.html',
  styleUrl: './b-create-form.scss',
})
export class BCreateForm {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _injector = inject(Injector);

  readonly model = input.required<FormBuilderModel>();
  /** Somebody has answered, so fields and options can neither come nor go. */
  readonly isBlockFields = input(false);
  /** A save was refused: what the form lacks is marked. */
  readonly isMarking = input(false);

  protected readonly components = components;
  protected readonly formats = formats;

  /** A field of an unknown kind keeps its place in the model, unseen. */
  protected get drawnFields(): FormField[] {
    return this.model().fields.filter(({ name }) => name);
  }

  protected errorOf(member: FormLack): string | null {
    return this.isMarking() && formLacks(this.model()).includes(member) ? 'FORM_FIELD.FILL_FIELD' : null;
  }

  protected addFormElem(component: FormField): void {
    this.model().fields.push(structuredClone(component));
    this._focusIn(this.drawnFields.length - 1, '[role="textbox"]', 'input');
  }

  protected remove(field: FormField, place: number): void {
    const { fields } = this.model();
    fields.splice(fields.indexOf(field), 1);
    this._focusIn(Math.min(place, this.drawnFields.length - 1), 'h3');
  }

  protected move(place: number, step: 1 | -1): void {
    const { fields } = this.model();
    const [one, other] = [place, place + step].map((drawn) => fields.indexOf(this.drawnFields[drawn]));
    [fields[one], fields[other]] = [fields[other], fields[one]];
    this._focusIn(place + step, step < 0 ? '.up' : '.down', '.up, .down');
  }

  /** Once the fields are drawn, the focus goes to the first of these in one of them; without fields, to their buttons. */
  private _focusIn(place: number, ...selectors: string[]): void {
    const focus = () => {
      const editor = this._element.querySelectorAll('field-editor')[place];
      const target = editor
        ? selectors.map((selector) => editor.querySelector<HTMLElement>(selector)).find(Boolean)
        : [...this._element.querySelectorAll<HTMLElement>('.kinds button')].find((button) => button.offsetParent);
      target?.focus({ preventScroll: true });
      target?.scrollIntoView({ block: 'center' });
    };
    afterNextRender(focus, { injector: this._injector });
  }
}
