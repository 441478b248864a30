import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { UserService } from '../../core/session/user-service';
import { joinName } from '../../core/utilities/join-name';
import { sameId } from '../../core/utilities/same-id';

/** What a contact is to one learner. */
export interface ContactLink {
  id: string;
  relationship?: string;
  parental_responsibility?: boolean;
  court_order?: boolean;
  priority?: number;
}

export interface LearnerContact {
  id: string;
  title?: string;
  forename: string;
  surname: string;
  address?: string;
  phone?: string;
  mobile_phone?: string;
  email?: string;
  /** One link for each of the learners asked about that the contact belongs to. */
  learners?: ContactLink[];
}

/** Which of a learner's contacts count as the parents to write to. */
export interface ParentCriteria {
  max_priority: string | null;
  parental_responsibility: string | false;
  enabled: true;
}

export interface ContactsQuery {
  learner_ids?: (string | number)[];
  contact_ids?: (string | number)[];
  only_parents?: true;
  parent_ids?: (string | number)[];
  /** Those whom the school's own rules for messages name. */
  communicator?: true;
  custom?: ParentCriteria;
}

export interface ContactsReply {
  contacts: LearnerContact[];
  learner?: { important_notes?: { type_name: string; comment: string }[] };
}

/** Asks for the people who belong to learners. It keeps nothing. */
@Injectable({ providedIn: 'root' })
export class ContactsDataService {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);

  async fetchContacts(params: ContactsQuery = {}): Promise<ContactsReply> {
    const reply = await this._requestService.getData<ContactsReply>('contacts', 'contacts_data', {
      ...params,
      ...(this._demoModeService.isDemoMode ? { currentType: this._userService.userRoles?.[0] } : {}),
    });
    const contacts = reply.contacts ?? [];
    return { ...reply, contacts: this._demoModeService.isDemoMode ? askedFor(contacts, params) : contacts };
  }

  getRelatedParentsFromDb(params: ContactsQuery = {}): Promise<ContactsReply> {
    return this.fetchContacts(params);
  }

  /** Gives each contact the names that a search among users shows. */
  prepareContactsForUserSelect(contacts: LearnerContact[]) {
    return contacts.map((contact) =>
      Object.assign(contact, {
        fullName: joinName({ forename: [...(contact.forename ?? '')][0], surname: contact.surname }),
        resultRow: joinName(contact),
        role: 'parent',
      }),
    );
  }
}

/** One file of the demo answers every question, so it is narrowed here as a server would. */
function askedFor(contacts: LearnerContact[], { learner_ids, contact_ids, parent_ids }: ContactsQuery) {
  const isAmong = (ids: (string | number)[] | undefined, id: string) => ids?.some((one) => sameId(one, id)) ?? true;
  return contacts.filter(
    ({ id, learners }) =>
      isAmong(contact_ids ?? parent_ids, id) && (learners?.some((link) => isAmong(learner_ids, link.id)) ?? true),
  );
}
