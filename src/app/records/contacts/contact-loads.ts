import { Injectable, inject } from '@angular/core';
import { PersonRef } from '../../core/session/person-ref';
import { UserService } from '../../core/session/user-service';
import { AccountDetails } from '../../screens/services/account-details';
import { learnerLoad } from '../../screens/services/load-for-person';
import { ContactsDataService, ContactsReply } from '../services/contacts-data-service';

/** The contacts, and the personal record whose name stands above them. */
@Injectable({ providedIn: 'root' })
export class ContactLoads {
  private readonly _accountDetails = inject(AccountDetails);
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _userService = inject(UserService);

  /** Staff ring these numbers, so among a learner's pages they are always fetched afresh. */
  async get(learner: PersonRef<'learner'>): Promise<ContactsReply> {
    this._accountDetails.loadName(learner);
    const kept = this._userService.user?.activeStudent ? undefined : this._contactsDataService.contacts[learner.id];
    return kept ?? this._contactsDataService.getContactsDataFromDb({ learner_ids: [learner.id] });
  }
}

export const contactLoad = learnerLoad('contactPrepService', ({ get, person }) => get(ContactLoads).get(person));
