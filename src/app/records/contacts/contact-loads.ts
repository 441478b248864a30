import { Injectable, inject } from '@angular/core';
import { PersonRef } from '../../core/session/person-ref';
import { AccountDetails } from '../../screens/services/account-details';
import { learnerLoad } from '../../screens/services/load-for-person';
import { ContactsDataService, ContactsReply } from '../services/contacts-data-service';

/** The contacts, and the personal record whose name stands above them. */
@Injectable({ providedIn: 'root' })
export class ContactLoads {
  private readonly _accountDetails = inject(AccountDetails);
  private readonly _contactsDataService = inject(ContactsDataService);

  /** Always afresh: the school rings these numbers, and families have them corrected. */
  get(learner: PersonRef<'learner'>): Promise<ContactsReply> {
    this._accountDetails.loadName(learner);
    return this._contactsDataService.fetchContacts({ learner_ids: [learner.id] });
  }
}

export const contactLoad = learnerLoad('contactPrepService', ({ get, person }) => get(ContactLoads).get(person));
