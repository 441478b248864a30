import { Component, input, linkedSignal } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { EditForm } from '../../ui/forms/edit-form';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { GuestContact } from './guests';

/** Chooses a guest, or nobody. */
@Component({
  selector: 'f-select-guest',
  imports: [BSelect, EditForm, I18nPipe, SvgUse],
  template: `
    <edit-form #form action="ACTION_WORD.SAVE" [save]="submit">
      <div>
        <b-select
          label="PARENTS_EVENING.GUEST"
          placeholder="PARENTS_EVENING.SELECT_A_GUEST"
          [items]="contacts()"
          [isSearchable]="false"
          [isDisabled]="form.saving.isRunning"
          [(value)]="choice"
        />
        <button
          type="button"
          class="icon-button"
          [disabled]="!choice() || form.saving.isRunning"
          [attr.aria-label]="('ACTION_WORD.REMOVE' | i18n) + ': ' + ('PARENTS_EVENING.GUEST' | i18n)"
          (click)="choice.set(null)"
        >
          <svg-use name="bin" />
        </button>
      </div>
    </edit-form>
  `,
  styles: 'div { display: grid; grid-template-columns: minmax(0, 1fr) auto; align-items: center; gap: var(--s2); }',
})
export class FSelectGuest {
  readonly contacts = input.required<GuestContact[]>();
  readonly selectedContact = input.required<GuestContact | null>();
  readonly onSaveSelectedContact = input.required<(contact: GuestContact | null) => Promise<void>>();

  protected readonly choice = linkedSignal(() => this.selectedContact());
  protected readonly submit = () => this.onSaveSelectedContact()(this.choice());
}
