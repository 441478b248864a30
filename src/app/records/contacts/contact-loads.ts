import { Injectable, inject } from '@angular/core';
import { PersonRef } from '../../core/session/person-ref';
import { UserService } from '../../core/session/user-service';
import { AccountDetails } from '../../screens/services/account-details';
import { learnerLoad } from '../../screens/services/load-for-person';
import { ContactsDataService, ContactsReply } from '../services/contacts-data-service';

/** What the contact page needs: the contacts, and the personal record whose name stands above them. */
@Injectable({ providedIn: 'root' })
export class ContactLoads {
  private readonly _accountDetails = inject(AccountDetails);
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _userService = inject(UserService);

  /** Staff ring these numbers, so among a learner's pages they are always fetched afresh. */
  async get(learner: PersonRef<'learner'>): Promise<ContactsReply> {
    const kept = this._userService.user?.activeStudent ? undefined : this._contactsDataService.contacts[learner.id];
    const [contacts] = await Promise.all([
      kept ?? this._contactsDataService.getContactsDataFromDb({ learner_ids: [learner.id] }),
      this._accountDetails.get(learner),
    ]);
    return contacts;
  }
}

export const contactLoad = learnerLoad('contactPrepService', ({ get, person }) => get(ContactLoads).get(person));
