import { Injectable, inject } from '@angular/core';
import { markTold } from '../../core/faults/faults';
import { imagesConstants } from '../../core/images-constants';
import { RequestService } from '../../core/request/request-service';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { joinName } from '../../core/utilities/join-name';
import { formats } from '../../ui/dates/date-formats';
import { formatDate, readAnyDate } from '../../ui/dates/dates';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { NotificationService } from '../../ui/notifications/notification-service';
import { getCategories, getChangedFields } from '../data-collection/rules/changes';
import { processSubmissionFields } from '../data-collection/rules/review';
import {
  AddressItem,
  Categories,
  ChangeLogEntry,
  CollectionLookups,
  DataCollectionField,
  DataCollectionUser,
  DataCollectionValuesModel,
  ExistingContact,
  Operation,
  PersonParam,
  Submission,
  SubmissionSummary,
  UserType,
} from './data-collection-records';
import { SentLists } from './sent-lists';

/** The endpoint of each method that a reply may name as its `next_method`. */
const NEXT_METHODS = new Map([
  ['Quorvel.DataCollectionSubmitLearner', 'submitLearner'],
  ['Quorvel.DataCollectionSubmitEmployee', 'submitEmployee'],
  ['Quorvel.DataCollectionSubmitContact', 'submitContact'],
  ['Quorvel.DataCollectionManageLearnerField', 'manageLearner'],
  ['Quorvel.DataCollectionManageEmployeeField', 'manageEmployee'],
  ['Quorvel.DataCollectionManageContactField', 'manageContact'],
] as const) as ReadonlyMap<string | undefined, NextEndpoint>;

type NextEndpoint = `${'submit' | 'manage'}${'Learner' | 'Employee' | 'Contact'}`;
type LogRange = { from_date: string; until_date: string };
type ValuesReply = Omit<DataCollectionValuesModel, 'categories'> & { fields?: Record<string, DataCollectionField> };

/**
 * The calls of data collection, and the school's lookups. A person's values stay with the page that shows them, so that
 * no late reply can change whose record a save is sent for.
 */
@Injectable({ providedIn: 'root' })
export class DataCollectionService implements Resettable {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _sentLists = inject(SentLists);
  private readonly _userService = inject(UserService);

  lookups: CollectionLookups | null = null;

  constructor() {
    inject(RestoreService).register('dataCollectionService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.lookups = null;
  }

  /** What the signed-in user's own record is. */
  get userType(): UserType {
    const { isEmployee, isParent } = this._roleFlagsService;
    return isEmployee ? 'employee' : isParent ? 'contact' : 'learner';
  }

  /** The signed-in user, then a parent's children. */
  getUsers(): DataCollectionUser[] {
    const user = this._userService.user!;
    const type = this.userType;
    return [
      { ...named(user, user.photo), type, ...(type !== 'learner' && { param: { [`${type}_id`]: user.id } }) },
      ...(user.children ?? []).map((child) => ({
        ...named(child, child.photo ?? child.logo?.path),
        type: 'learner' as const,
        param: { learner_id: child.id },
      })),
    ];
  }

  async getDataCollectionLookupsFromDb(): Promise<CollectionLookups> {
    return (this.lookups = await this._requestService.getData<CollectionLookups>('dataCollection', 'lookups'));
  }

  /** Without an id, the signed-in user's own. */
  async getDataCollectionValuesFromDb(person?: PersonParam): Promise<DataCollectionValuesModel> {
    const ids = idsOf(person);
    const params = this._demoModeService.isDemoMode ? { userType: this._demoUserType(ids) } : ids;
    const reply = await this._requestService.getData<ValuesReply>('dataCollection', 'values', params);
    const { param, next_method, category_info } = reply;
    const values = { param, next_method, category_info, categories: getCategories(reply.fields) };
    this._sentLists.showIn(values);
    return values;
  }

  /** Sends what differs from the loaded values. */
  async saveCollectionChanges(loaded: DataCollectionValuesModel, edited: Categories): Promise<void> {
    const { categories, param, next_method } = loaded;
    await this._sendNext(next_method, { ...getChangedFields(edited, categories), ...param, ...idsOf(param) });
    this._sentLists.keep(loaded, edited);
  }

  async getDataCollectionAddressValidate(query: {
    post_code: string;
    house_name_number: string;
  }): Promise<AddressItem[]> {
    const reply = await this._requestService.getData<{ addresses?: AddressItem[] }>(
      'dataCollection',
      'addressValidate',
      filled(query),
    );
    return reply.addresses ?? [];
  }

  async getDataCollectionExistingContacts(): Promise<ExistingContact[]> {
    const reply = await this._requestService.getData<{ contacts?: ExistingContact[] }>(
      'dataCollection',
      'existingContacts',
    );
    return reply.contacts ?? [];
  }

  async getDataCollectionSubmissionsFromDb(): Promise<SubmissionSummary[]> {
    const reply = await this._requestService.getData<{ submissions?: SubmissionSummary[] }>(
      'dataCollection',
      'submissions',
    );
    return (reply.submissions ?? []).map((one) => ({
      ...one,
      submitted: formatDate(one.submitted, formats.defaultDate),
    }));
  }

  /** Whom a submission is about, as the list names them; unknown once nothing of theirs waits. */
  async getPersonUnderReview(person: PersonParam): Promise<SubmissionSummary['for']> {
    const textsOf = (param?: PersonParam | null) =>
      [param?.learner_id, param?.employee_id, param?.contact_id].map((id) => id ?? '').join();
    const submissions = await this.getDataCollectionSubmissionsFromDb();
    return submissions.find(({ param }) => textsOf(param) === textsOf(person))?.for;
  }

  async getDataCollectionSubmissionFromDb(person: PersonParam): Promise<Submission> {
    const { fields, next_method, param } = await this._requestService.getData<Submission>(
      'dataCollection',
      'submission',
      idsOf(person),
    );
    return { fields: processSubmissionFields(fields ?? {}), next_method, param };
  }

  /** Accepts or rejects one field of a submission. */
  manageDataCollection({ param, next_method }: Submission, field: string, operation: Operation): Promise<void> {
    return this._sendNext(next_method, { ...idsOf(param), field, operation });
  }

  async dataCollectionLog(range: LogRange): Promise<ChangeLogEntry[]> {
    const { log } = await this._requestService.getData<{ log?: ChangeLogEntry[] }>('dataCollection', 'log', range);
    return (log ?? []).map((entry) => {
      const time = readAnyDate(entry.actioned);
      return {
        ...entry,
        actioned: time?.format(formats.libDateTime),
        actioned_temp_field_for_sorting: time?.valueOf(),
      };
    });
  }

  async exportLog(range: LogRange): Promise<void> {
    const { result } = await this._requestService.getData<{ result: DownloadableDocument }>(
      'dataCollection',
      'logExport',
      range,
    );
    await this._attachmentsService.downloadExport(result);
  }

  private async _sendNext(nextMethod: string | undefined, params: Record<string, unknown>): Promise<void> {
    const endpoint = NEXT_METHODS.get(nextMethod);
    if (!endpoint) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.UNKNOWN_ERROR' });
      throw markTold(new Error(`Unknown next method: ${nextMethod}`));
    }
    await this._requestService.getData('dataCollection', endpoint, params);
    void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
  }

  private _demoUserType({ learner_id, contact_id, employee_id }: PersonParam): string {
    const type = learner_id ? 'learner' : contact_id ? 'contact' : employee_id ? 'employee' : this.userType;
    return type === 'contact' ? 'parent' : type;
  }
}

function named({ id, forename, surname }: { id: string; forename: string; surname: string }, photo?: string | null) {
  return {
    id,
    forename,
    surname,
    fullName: joinName({ forename, surname }),
    photo: photo || imagesConstants.DEFAULT_IMAGE,
  };
}

/** The server takes a contact's id only as text. */
function idsOf(person: PersonParam | undefined): PersonParam {
  const { learner_id, employee_id, contact_id } = person ?? {};
  return filled({ learner_id, employee_id, contact_id: contact_id?.toString() });
}

function filled<T extends object>(params: T): Partial<T> {
  return Object.fromEntries(Object.entries(params).filter(([, value]) => (value ?? '') !== '')) as Partial<T>;
}
