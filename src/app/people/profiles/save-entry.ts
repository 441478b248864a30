import { Injectable, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { Action } from '../../core/flow/action';
import { NotificationService } from '../../ui/notifications/notification-service';
import { countWords } from './comment-text';
import { ProfileEntry, ProfileEntryWrite, ProfileSection, sectionsOf } from './profile-records';
import { ProfilesService } from './profiles-service';

/** Writes what has changed of the current learner's entry. */
@Injectable({ providedIn: 'root' })
export class SaveEntry {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _notificationService = inject(NotificationService);
  private readonly _profilesService = inject(ProfilesService);

  readonly saving = new Action();

  /** False when nothing was saved though something has changed. */
  async save(): Promise<boolean> {
    const entry = this._profilesService.areas;
    if (!entry) return true;
    const limit = entry.word_limit;
    if (limit && sectionsOf(entry).some((section) => countWords(section.comment_text) > limit)) {
      this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.WORD_COUNT_LIMIT' });
      return false;
    }
    const areas = changedAreas(entry);
    if (!areas.length) return true;
    const texts = new Map(sectionsOf(entry).map((section) => [section, section.comment_text]));
    const write = {
      session_id: this._profilesService.currentSessionId || '',
      group_id: this._profilesService.currentGroupId || '',
      // The entry belongs to the learner in the address, whether or not the group still lists them.
      learner_id: this._globals.params['learnerId'],
      areas,
    };
    return this.saving.run(() => this._profilesService.profilesSessionsWrite(write), {
      done: () => this._markSaved(texts),
    });
  }

  private _markSaved(texts: Map<ProfileSection, ProfileSection['comment_text']>): void {
    // What was typed while the texts were on their way is still to be saved.
    for (const [section, text] of texts) {
      section.old_value = text;
      section.is_change = section.comment_text !== text;
    }
    this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
  }
}

function changedAreas(entry: ProfileEntry): ProfileEntryWrite['areas'] {
  return entry.areas
    .map(({ id, sections = [] }) => ({
      area_id: id,
      sections: sections
        .filter(({ is_change }) => is_change)
        .map((section) => ({
          section_id: section.id,
          comment_text: section.comment_text,
          comment_bank_ids: section.comment_bank.filter((comment) => comment.is_selected).map((comment) => comment.id),
        })),
    }))
    .filter(({ sections }) => sections.length);
}
