import { Component, OnInit, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { Creation } from '../../../core/flow/creation';
import { Draft } from '../../../core/flow/draft';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Once, UNSEEN } from '../../../core/request/once';
import { BCheckbox } from '../../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { UserDefinedGroup } from '../../services/groups-service';
import { sortedIds } from '../../services/learner-records';
import { LPhotosGroup } from '../../shared/l-photos-group/l-photos-group';

export interface NewGroup {
  name: string;
  global: boolean;
}

/** Name, sharing and members of a new group. */
@Component({
  selector: 'group-form',
  imports: [BCheckbox, BInputContainer, Busy, CancelDialog, I18nPipe, LPhotosGroup, SvgUse, WithFloatLabel],
  templateUrl: './group-form.html',
})
export class GroupForm implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _isComplete = injectFormCheck();

  /** Who the members are, in a word: a translation key. */
  readonly caption = input.required<string>();
  readonly members = input.required<readonly { id: string; photo?: string | null }[]>();
  /** Opens it unless, by the time that it could, nobody waits for it any more. */
  readonly openPicker = input.required<(isWanted: () => boolean) => Promise<void>>();
  readonly create = input.required<(group: NewGroup, once: Once) => Promise<unknown>>();
  /** Gives the groups afresh. */
  readonly reload = input.required<(unseen?: typeof UNSEEN) => Promise<UserDefinedGroup[]>>();

  protected isGlobal = false;
  protected readonly saving = new Creation<NewGroup & { members: string[] }>({
    read: async ({ name }, unseen) => {
      const groups = await this.reload()(unseen);
      return groups.flatMap((group) => (group.name === name && group.id ? [{ id: group.id }] : []));
    },
  });
  private readonly _picking = new Action('load');
  private readonly _picks = new Draft(() => sortedIds(this.members()));

  ngOnInit(): void {
    this._picks.settle();
    this._modalHandle.holdsMore = () => this._picks.isChanged;
  }

  protected async submit(event: Event, nameField: HTMLInputElement): Promise<void> {
    event.preventDefault();
    // Spaces alone are no name.
    nameField.value = nameField.value.trim();
    if (!this._isComplete(event.target as HTMLFormElement)) return;
    const group = { name: nameField.value, global: this.isGlobal };
    const members = this.members().map(({ id }) => id);
    await this.saving.make({ ...group, members }, (once) => this.create()(group, once), {
      done: () => this._modalHandle.close(),
      reload: this.reload(),
    });
  }

  protected pick(): void {
    void this._picking.run(() => this.openPicker()(() => !this._modalHandle.isClosed));
  }
}
