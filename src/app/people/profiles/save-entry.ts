import { Injectable, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { Action } from '../../core/flow/action';
import { Opened } from '../../core/flow/opened';
import { injectReplaceQuestion } from '../../ui/modals/replace-question';
import { NotificationService } from '../../ui/notifications/notification-service';
import { countWords, keptText, writtenText } from './comment-text';
import { ProfileEntry, ProfileEntryWrite, ProfileSection, sectionsOf } from './profile-records';
import { ProfilesLoads } from './profiles-loads';
import { ProfilesService } from './profiles-service';

interface SectionText {
  id: string;
  text?: string;
}

/** Writes what has changed of the current learner's entry. */
@Injectable({ providedIn: 'root' })
export class SaveEntry {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _notificationService = inject(NotificationService);
  private readonly _profilesLoads = inject(ProfilesLoads);
  private readonly _profilesService = inject(ProfilesService);
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _opened = new WeakMap<ProfileEntry, Opened<SectionText[]>>();
  private _last: Promise<boolean> = Promise.resolve(true);

  readonly saving = new Action();

  /** False when it has failed. A save that is on its way is waited for. */
  save(): Promise<boolean> {
    return (this._last = this._last.then(() => this._save()));
  }

  private async _save(): Promise<boolean> {
    const entry = this._profilesService.areas;
    if (!entry) return true;
    const limit = entry.word_limit;
    if (limit && sectionsOf(entry).some((section) => countWords(section.comment_text) > limit)) {
      this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.WORD_COUNT_LIMIT' });
      return false;
    }
    const changes = changedAreas(entry);
    if (!changes.length) return true;
    const target = {
      session_id: this._profilesService.currentSessionId || '',
      group_id: this._profilesService.currentGroupId || '',
      // The entry belongs to the learner in the address, whether or not the group still lists them.
      learner_id: this._globals.params['learnerId'],
    };
    if (!this._opened.has(entry)) this._opened.set(entry, new Opened(textsOf(entry, ({ old_value }) => old_value)));
    const typed = textsOf(entry);
    const save = () =>
      this._opened.get(entry)!.save(typed, {
        read: async () => textsOf(await this._profilesLoads.readEntry(target)),
        replaces: this._askToReplace(({ path: [id] }) => sectionsById(entry).get(id)?.name || '-'),
        write: async (texts, now) => {
          const isMine = (id: string) => textIn(texts, id) !== textIn(now, id);
          const areas = changes
            .map(({ area_id, sections }) => ({
              area_id,
              sections: sections.filter(({ section_id }) => isMine(`${area_id}/${section_id}`)),
            }))
            .filter(({ sections }) => sections.length);
          if (areas.length) await this._profilesService.profilesSessionsWrite({ ...target, areas });
          return texts;
        },
      });
    return this.saving.run(save, { done: (saved) => this._markSaved(entry, typed, saved) });
  }

  private _markSaved(entry: ProfileEntry, typed: SectionText[], saved: SectionText[]): void {
    this._opened.delete(entry);
    let isAnySaved = false;
    for (const [id, section] of sectionsById(entry)) {
      const stored = textIn(saved, id) ?? '';
      // Where a colleague's text was not to be replaced, one's own stays on the screen, and the next save asks again.
      if (!section.is_change || stored !== textIn(typed, id)) continue;
      isAnySaved = true;
      section.old_value = stored;
      // What was typed while the texts were on their way is still to be saved.
      section.is_change = keptText(writtenText(section, entry)) !== stored;
    }
    if (isAnySaved) this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
  }
}

/** Sections are numbered anew in each area. */
function sectionsById({ areas }: ProfileEntry): Map<string, ProfileSection> {
  return new Map(areas.flatMap(({ id, sections }) => (sections ?? []).map((one) => [`${id}/${one.id}`, one] as const)));
}

function textsOf(
  entry: ProfileEntry,
  textOf: (section: ProfileSection) => string | undefined = (section) => writtenText(section, entry),
): SectionText[] {
  return [...sectionsById(entry)].map(([id, section]) => ({ id, text: keptText(textOf(section)) }));
}

const textIn = (texts: readonly SectionText[], wanted: string) => texts.find(({ id }) => id === wanted)?.text;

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
