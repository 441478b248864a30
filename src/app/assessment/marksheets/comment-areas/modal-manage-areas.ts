/*
 * Lists the comment areas in a dialog and sends additions, renames and removals to the school.
 * Adding and renaming first ask for a name in a second dialog, and removing asks for a
 * confirmation; all three then go through _write, which sends, reloads the list and reports
 * success. The list is not patched by hand after a write: what is shown comes from _load alone.
 * The opener hears of additions and removals through its callback, but not of renames.
 */
import { Component, Injector, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Creation } from '../../../core/flow/creation';
import { Latest } from '../../../core/flow/latest';
import { Opened } from '../../../core/flow/opened';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { sameId } from '../../../core/utilities/same-id';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownDialogs, ownQuestions } from '../../../ui/modals/own-dialogs';
import { injectReplaceQuestion } from '../../../ui/modals/replace-question';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { CommentBankService } from '../comment-banks/comment-bank-service';
import { Named } from '../marks/marksheet-records';
import { TManageAreas } from './t-manage-areas';

/** Adds, renames and removes the headings under which the bank files its comments. */
@Component({
  selector: 'modal-manage-areas',
  imports: [BLoader, ColonPipe, I18nPipe, SvgUse, TManageAreas],
  template: `
    <div class="modal__body">
      @if (isLoading) {
        <b-loader />
      } @else {
        <div class="head">
          <h3>{{ 'AREA.AREAS' | i18n | colon }}</h3>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="'ACTION_WORD.ADD' | i18n"
            (click)="onAddNewArea()"
          >
            <svg-use name="plus" />
          </button>
        </div>
        @if (areas.length) {
          <t-manage-areas [areas]="areas" (edit)="onEditArea($event)" (remove)="onRemoveArea($event)" />
        }
      }
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.CLOSE' | i18n }}</button>
    </div>
  `,
  styles: `
    .head {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
  `,
})
export class ModalManageAreas {
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _commentBankService = inject(CommentBankService);
  private readonly _injector = inject(Injector);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _latest = new Latest();
  private readonly _own = ownDialogs();
  private readonly _questions = ownQuestions();
  protected readonly modalHandle = inject(ModalHandle);

  /** Follows an area that was added or removed. */
  readonly callback = input.required<() => void>();

  /**
   * Replaced as a whole by an answer in _load, not changed in place; while it is empty, the
   * template leaves out the table.
   */
  protected areas: Named[] = [];
  /**
   * True until the first load has ended. Later reloads leave it false, so the list stays on screen
   * while they run.
   */
  protected isLoading = true;

  constructor() {
    // In finally, so that a failed first load takes the loader away too and leaves the add button
    // in reach.
    void this._load().finally(() => (this.isLoading = false));
  }

  protected onAddNewArea(): void {
    // Looks afresh for areas with exactly this name. A missing list counts as an empty one.
    const read = async (name: string) => {
      const { areas } = await this._commentBankService.getMarksheetCommentBankCommentAreasFromDb();
      return (areas ?? []).filter((area) => area.name === name);
    };
    // Made once for each opened name dialog and outside add, so that every save from that dialog
    // goes through the same Creation. As known is a function, it gives the list of the moment it
    // is called, not the one from when the dialog opened; null tells a list that has not come yet
    // from an empty one.
    const creating = new Creation({ known: () => (this.isLoading ? null : this.areas), read }, this._injector);
    const add = async (name: string) => {
      await creating.send(name, (once) => this._commentBankService.addCommentArea({ name }, once));
      // Reached only once the send has succeeded, and also when this dialog has been closed
      // meanwhile. The follow argument of _write works the other way round: it runs after a
      // failure too, but only while the dialog is open.
      this.callback()();
    };
    this._askForName(undefined, (name) => this._write(() => add(name), 'SUCCESS_NOTIFICATION.ADDED'));
  }

  protected onEditArea({ id, name: former }: Named): void {
    // Keeps the name as the row showed it at the click, and is shared by the saves from this one
    // name dialog.
    const opened = new Opened({ name: former });
    const rename = (name: string) =>
      opened.save(
        { name },
        {
          // Gives the area as the school has it now, or undefined when it is no longer listed.
          read: async () => {
            const { areas } = await this._commentBankService.getMarksheetCommentBankCommentAreasFromDb();
            return areas?.find((area) => sameId(area.id, id));
          },
          write: (changed) => this._commentBankService.updateCommentArea({ area_id: id, name: changed.name }),
          replaces: this._askToReplace({ name: 'AREA.NAME' }),
        },
      );
    this._askForName(former, (name) => this._write(() => rename(name), 'SUCCESS_NOTIFICATION.UPDATED'));
  }

  protected onRemoveArea({ id, name }: Named): void {
    const remove = () => this._commentBankService.deleteCommentArea({ area_id: id });
    void this._modalDefaultService.confirm({
      title: 'ACTION_WORD.CONFIRM',
      message: 'MODAL_TITLE.ARE_YOU_SURE',
      about: name,
      deletes: true,
      signal: this._questions,
      // this.callback() only reads the input here; _write calls the function that it holds. It
      // goes in as follow, so the opener also refreshes after a refused removal, when the area may
      // be gone already.
      onYes: () => this._write(remove, 'SUCCESS_NOTIFICATION.REMOVED', this.callback()),
    });
  }

  /**
   * Serves both adding and renaming: text is undefined for a new area and the former name for an
   * existing one. The promise of save is that of _write, so it rejects when the send fails and the
   * form can learn of it.
   */
  private _askForName(text: string | undefined, save: (name: string) => Promise<void>): void {
    const form = { label: 'AREA.NAME', text, save };
    const title = 'AREA.EDIT_AREA';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-area', form, { title }));
  }

  /** Shows what there is by now, after a refusal too: a colleague may have removed the area. */
  private async _write(send: () => Promise<unknown>, text: string, follow?: () => void): Promise<void> {
    // There is no catch, so a failure still reaches the caller after the reload has been started,
    // and the success notification below is skipped.
    try {
      await send();
    } finally {
      // Once the dialog is closed, there is no list left to refresh.
      if (!this.modalHandle.isClosed) {
        follow?.();
        void this._load();
      }
    }
    void this._notificationService.showSuccessNotification({ text });
  }

  /**
   * Each write starts a load, so several may overlap; they all go through the one _latest. A
   * failure goes to reportFault, and the areas shown before stay.
   */
  private _load(): Promise<unknown> {
    const load = () => this._commentBankService.getMarksheetCommentBankCommentAreasFromDb();
    return this._latest.run(load, ({ areas }) => (this.areas = areas ?? [])).catch(reportFault);
  }
}
