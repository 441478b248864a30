/*
 * Edits one learner's comments directly on the section objects held by ProfilesService. Typing and
 * the updateCommentBank event, which the comment bank modal emits for confirmed changes, both end
 * in changeArea, which marks the section as changed or not. The entry must be in the service
 * before this component is created, because it is read only once.
 */
import { Component, OnDestroy, inject } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { BankComment } from '../../shared/l-profiles-comment-bank/l-profiles-comment-bank';
import { applyTicked, keptText, untickDeleted, writtenText } from '../comment-text';
import { LineTemplate } from '../line-template/line-template';
import { ProfileArea, ProfileSection } from '../profile-records';
import { ProfilesService } from '../profiles-service';
import { WordCounter } from '../word-counter';

/** A learner's comments, area by area and section by section. */
@Component({
  selector: 'l-profiles-entry',
  imports: [I18nPipe, LineTemplate, SvgUse, UiEmpty, WordCounter],
  templateUrl: './l-profiles-entry.html',
  styleUrl: './l-profiles-entry.scss',
  host: { '[class._review]': '!isEntryView' },
})
export class LProfilesEntry implements OnDestroy {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _profilesService = inject(ProfilesService);
  private readonly _entry = this._profilesService.areas;
  /**
   * The comments that were ticked when the bank was opened. The modal flips is_selected on the
   * same objects, so this can't be worked out afterwards.
   */
  private _tickedBefore: BankComment[] = [];

  protected readonly areas: ProfileArea[] = this._entry?.areas.filter(({ sections }) => sections?.length) ?? [];
  protected readonly wordLimit = this._entry?.word_limit;
  protected readonly isReadonly = !this._entry?.allow_inline_editing;
  protected readonly variables = this._entry?.variables ?? {};

  /**
   * Keeps the function that ends the listening; without the call in ngOnDestroy, a destroyed
   * instance would go on changing sections.
   */
  private readonly _stopListening = inject(AppEvents).on('updateCommentBank', ({ section }) =>
    this.updateAreaTextModel(section as ProfileSection),
  );

  ngOnDestroy(): void {
    this._stopListening();
  }

  protected get isEntryView(): boolean {
    return this._profilesService.typeOfViewComments === 'Entry';
  }

  protected type(section: ProfileSection, text: string): void {
    section.comment_text = text;
    this.changeArea(section);
  }

  protected getCaretPosition(event: Event, section: ProfileSection): void {
    section.lastCaretPosition = (event.target as HTMLTextAreaElement).selectionStart || 0;
  }

  /**
   * The hint appears only when a sentence is ticked, the text can't be edited and is still empty.
   */
  protected getPlaceholder({ comment_bank, comment_text }: ProfileSection): string {
    const isTicked = comment_bank.some(({ is_selected }) => is_selected);
    return isTicked && this.isReadonly && !comment_text ? 'comment_bank > text' : '';
  }

  protected showCommentBankModal(section: ProfileSection): void {
    // Comes before the ticks are noted, so that _tickedBefore holds only what this step leaves
    // ticked.
    untickDeleted(section, this.variables);
    this._tickedBefore = section.comment_bank.filter(({ is_selected }) => is_selected);
    this._modalDefaultService.showModalWithTemplates(
      'modal-comment-bank',
      { section },
      { title: 'COMMENT_BANK.COMMENT_BANK_CAPITALISE' },
    );
  }

  private updateAreaTextModel(section: ProfileSection): void {
    applyTicked(section, this.variables, this._tickedBefore);
    this.changeArea(section);
  }

  private changeArea(section: ProfileSection): void {
    // Both sides pass through keptText, so they are compared in the same form. The entry exists
    // here, since the sections come from it.
    section.is_change = keptText(writtenText(section, this._entry!)) !== keptText(section.old_value);
  }
}
