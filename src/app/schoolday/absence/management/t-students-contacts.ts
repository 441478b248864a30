/*
 * Loads the contacts of one learner and lists them by the priority they have for that learner. The
 * load runs once at the start, and its result goes from the reply through a filter and a sort into
 * `contacts`. Court orders are left out where the learner is the user's own child.
 */
import { Component, OnInit, computed, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { isOwnChild } from '../../../people/services/own-family';
import { ContactLink, ContactsDataService, LearnerContact } from '../../../records/services/contacts-data-service';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { compareNumbers } from '../../../ui/tables/comparators';
import { sortRows } from '../../../ui/tables/sort-rows';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { YesNo } from '../../parts/yes-no';

/** Whom to ring about a learner, in the family's order. */
@Component({
  selector: 't-students-contacts',
  imports: [BLoader, I18nPipe, UiEmpty, UiTable, YesNo],
  templateUrl: './t-students-contacts.html',
  styleUrl: '../../parts/tables.scss',
  styles: ':host { --head-at: 0px; }',
})
export class TStudentsContacts implements OnInit {
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _user = inject(UserService).user;

  readonly learnerId = input<string>();
  protected readonly hasCourtOrders = computed(() => !isOwnChild(this._user, this.learnerId()));
  /** Null while they load. */
  protected contacts: (LearnerContact & { link: ContactLink })[] | null = null;

  async ngOnInit(): Promise<void> {
    const id = this.learnerId();
    // Without an id nothing is asked. That, or a reply without contacts, ends in an empty list and
    // not in null, which would read as still loading.
    const reply = id ? await this._contactsDataService.fetchContacts({ learner_ids: [id] }).catch(reportFault) : null;
    // A contact may be linked to several learners; the link to this one is kept beside it as
    // `link`, and a contact without one drops out.
    const linked = (reply?.contacts ?? []).flatMap((contact) => {
      const link = contact.learners?.find((learner) => sameId(learner.id, id));
      return link ? [{ ...contact, link }] : [];
    });
    // Some schools send 0 for a contact without a priority.
    const value = ({ link }: (typeof linked)[number]) => Number(link.priority) || null;
    // Text such as '2' counts as 2, and a missing priority gives NaN, which becomes null like 0;
    // nulls stand last.
    this.contacts = sortRows(linked, [{ value, compare: compareNumbers }], 'asc');
  }
}
