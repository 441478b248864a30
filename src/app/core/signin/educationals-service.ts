import { Injectable, inject } from '@angular/core';
import { buildSettings } from '../../../settings';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { markTold, reportFault } from '../faults/faults';
import { Latest } from '../flow/latest';
import { RequestFailure, isSilence, isUnanswered } from '../request/request-error';
import { RequestService } from '../request/request-service';
import { ConfigService, SchoolEnv } from '../session/config-service';
import { LoginContext } from '../session/login-context';
import { StorageService } from '../session/storage-service';
import { sameId } from '../utilities/same-id';
import { RememberedPasswords } from './remembered-passwords';
import { isWithinDomain, schoolOrigin, wholeNumber } from './school-address';

/** Where a school code leads. */
export interface SchoolCodeResult {
  school: { server: string; school_id?: string | number | null };
}

/** A saved school. It never holds a password. */
export interface EducationalRecord {
  username: string;
  serverUrl: string;
  schoolId?: string | number | null;
  name: string;
  logo?: string | null;
  user: { title?: string; forename: string; surname: string };
}

/** Without either, the server's own school is meant. */
interface SchoolKey {
  establishment_id?: string | number | null;
  name?: string;
}

interface SchoolDetails {
  establishment: SchoolEnv;
}

export interface SchoolLookup {
  detailsResponse: SchoolDetails;
  schoolResponse?: SchoolCodeResult;
}

export interface SignedInSchool {
  username?: string;
  password?: string;
  schoolCodeDetails: SchoolCodeResult;
  userData: LoginContext;
}

/** Finds the school to sign in to, and keeps the schools that were saved on this device. */
@Injectable({ providedIn: 'root' })
export class EducationalsService {
  private readonly _requestService = inject(RequestService);
  private readonly _configService = inject(ConfigService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _rememberedPasswords = inject(RememberedPasswords);
  private readonly _storage = inject(StorageService);
  private readonly _lookup = new Latest();
  /** Where the sign-in pages led before a saved school was chosen. */
  private _before: { server: string; schoolEnv: SchoolEnv | null; isMultiSchoolServer: boolean | null } | null = null;

  educationals = this.getEducationals();
  /** The server of the page has not said whose it is, nor that it can't. */
  isSilent = false;
  /** The saved school that is being signed in to. */
  currentEducational: EducationalRecord | null = null;

  constructor() {
    this._moveOldPasswords();
  }

  /** The API address of the school of the running session. */
  get schoolUrl(): string | undefined {
    return this._storage.sessionStorage.get<string>('schoolUrl');
  }

  saveSchoolUrlToLocalStorage(url: string | undefined): void {
    this._storage.sessionStorage.set('schoolUrl', url);
  }

  removeSchoolUrlFromLocalStorage(): void {
    this._storage.sessionStorage.remove('schoolUrl');
  }

  /** Tells when the address that the code leads to can't be trusted, and fails then. */
  async fetchSchoolByCode(code: string): Promise<SchoolCodeResult> {
    const result = await this._requestService.getData<SchoolCodeResult>('schoolCode', 'school_code', { code });
    this.checkServer(result?.school?.server);
    return result;
  }

  /** Gives the address's origin; fails, and tells why, unless passwords may be sent there. */
  checkServer(address: unknown): string {
    const origin = schoolOrigin(address, this._configService.isLocalhost);
    if (origin) return origin;
    void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.UNSAFE_SCHOOL_ADDRESS' });
    throw markTold(new Error('Refused the address of a school server'));
  }

  /**
   * Gives nothing when the user goes on to the school's own page or chooses another school meanwhile, or, with a message,
   * when the school has no details. Rejects, with that message too, when the school is silent.
   */
  async initSchoolByCode(code: string): Promise<SchoolLookup | undefined> {
    let schoolResponse: SchoolCodeResult | undefined;
    await this._lookup.run(
      (isWanted) => this._findServer(code, isWanted),
      (found) => (schoolResponse = found),
    );
    if (!schoolResponse) return undefined;
    const { server, school_id } = schoolResponse.school;
    this._requestService.setUrlForMainApi(server, 'API URL from school code in login/reset');
    const { isLatest, silence, detailsResponse } = await this._loadDetails({
      establishment_id: wholeNumber(school_id),
    });
    if (isLatest && !detailsResponse) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.NO_SCHOOL_DETAILS' });
      if (silence) throw silence;
    }
    return detailsResponse && { detailsResponse, schoolResponse };
  }

  /** Gives nothing when there are none: the server then hosts several schools, unless it is silent. */
  async getSchoolDetails(school: SchoolKey): Promise<SchoolLookup | undefined> {
    const { isLatest, silence, detailsResponse } = await this._loadDetails(school);
    if (isLatest) this.isSilent = !!silence;
    return detailsResponse && { detailsResponse };
  }

  /** False when another school was chosen before this one had answered. */
  async selectEducational(record: EducationalRecord): Promise<boolean> {
    const { schoolEnv, isMultiSchoolServer } = this._configService;
    this._before ??= { server: this._requestService.APIUrl, schoolEnv, isMultiSchoolServer };
    // Should this school not answer, the form must not name the one before.
    this._configService.schoolEnv = null;
    this._requestService.setUrlForMainApi(record.serverUrl, 'API URL of a saved school');
    const { isLatest } = await this._loadDetails(
      record.schoolId == null ? { name: record.name } : { establishment_id: wholeNumber(record.schoolId) },
    );
    if (isLatest) this.currentEducational = { ...record };
    return isLatest;
  }

  /** The form then names the school of the page again, and signs in there. */
  deselectEducational(): void {
    this._lookup.drop();
    this.currentEducational = null;
    if (!this._before) return;
    this._requestService.setUrlForMainApi(this._before.server, 'API URL before a saved school was chosen');
    this._configService.schoolEnv = this._before.schoolEnv;
    this._configService.isMultiSchoolServer = this._before.isMultiSchoolServer;
    this._before = null;
  }

  /** Saves the school when the user wants it remembered, now or by the flag that was set before the sign-in. */
  async saveEducational(details: SignedInSchool, remember = false): Promise<void> {
    if (!remember && !this.getIDPEducationalFlag()) return;
    // Another tab may have changed the list since.
    this.educationals = this.getEducationals();
    const { establishment, user } = details.userData;
    const { server, school_id } = details.schoolCodeDetails.school;
    const record: EducationalRecord = {
      username: String(details.username || user.username || ''),
      serverUrl: server,
      schoolId:
        school_id ?? this.educationals.find((saved) => saved.name === establishment.name && saved.schoolId)?.schoolId,
      name: establishment.name,
      logo: establishment.logo,
      user: { title: user.title, forename: user.forename, surname: user.surname },
    };
    const replaced = this.educationals.filter((saved) => this.isSameEducational(saved, record));
    this.educationals = [record, ...this.educationals.filter((saved) => !replaced.includes(saved))];
    this.updateEducationalsInLocalStorage();
    this.removeIDPEducationalFlag();

    await Promise.all(replaced.map((saved) => this._rememberedPasswords.remove(saved)));
    if (user.remember_password_permitted && details.password) {
      await this._rememberedPasswords.set(record, details.password);
    }
  }

  async removeEducational(record: EducationalRecord): Promise<void> {
    this.educationals = this.getEducationals().filter((saved) => !this.isSameEducational(saved, record));
    this.updateEducationalsInLocalStorage();
    await this._rememberedPasswords.remove(record);
  }

  getRememberedPassword(record: EducationalRecord): Promise<string | null> {
    return this._rememberedPasswords.get(record);
  }

  /** After a password change: only where one was remembered. */
  async replaceRememberedPasswords(username: string, schoolId: string | number, password: string): Promise<void> {
    const own = this.educationals.filter((saved) => saved.username === username && sameId(saved.schoolId, schoolId));
    for (const saved of own) {
      if (await this._rememberedPasswords.get(saved)) await this._rememberedPasswords.set(saved, password);
    }
  }

  getEducationals(): EducationalRecord[] {
    const saved = this._storage.localStorage.get('educationals');
    if (!Array.isArray(saved)) return [];
    const whole = saved.filter((record) => record?.serverUrl && record.username && record.user);
    // Some schools give numbers for usernames.
    return whole.map((record) => ({ ...record, username: String(record.username) }));
  }

  updateEducationalsInLocalStorage(): void {
    this._storage.localStorage.set('educationals', this.educationals);
  }

  setIDPEducationalFlag(): void {
    this._storage.localStorage.set('saveIDPEducational', true);
  }

  getIDPEducationalFlag(): boolean {
    return this._storage.localStorage.get('saveIDPEducational') === true;
  }

  removeIDPEducationalFlag(): void {
    this._storage.localStorage.remove('saveIDPEducational');
  }

  isSameEducational(a: EducationalRecord, b: EducationalRecord): boolean {
    const haveIds = a.schoolId != null && b.schoolId != null;
    const isSameSchool = haveIds ? sameId(a.schoolId, b.schoolId) : a.name === b.name;
    return a.serverUrl === b.serverUrl && a.username === b.username && isSameSchool;
  }

  /** Only the school that was asked for last becomes the one of the sign-in pages. */
  private async _loadDetails(
    school: SchoolKey,
  ): Promise<{ isLatest: boolean; silence?: RequestFailure; detailsResponse?: SchoolDetails }> {
    const params = { ...school, from_app: this._configService.isPhoneShellEnv === true };
    let detailsResponse: SchoolDetails | undefined;
    let silence: RequestFailure | undefined;
    const ask = () => this._requestService.getData<SchoolDetails>('other', 'school_details', params);
    const isLatest = await this._lookup.run(
      () =>
        ask()
          .catch((failure) => (isLost(failure) ? ask() : Promise.reject(failure)))
          .catch((failure) => {
            if (isSilence(failure)) silence = failure;
            reportFault(failure);
          }),
      (reply) => {
        if (reply?.establishment) {
          detailsResponse = reply;
          this._configService.schoolEnv = reply.establishment;
          // A server that needs no name for its school has that one only, whatever an answer that was lost has led to.
          if (!Object.keys(school).length) this._configService.isMultiSchoolServer = false;
        } else {
          this._configService.isMultiSchoolServer = true;
        }
      },
    );
    return { isLatest, silence, detailsResponse };
  }

  private async _findServer(code: string, isWanted: () => boolean): Promise<SchoolCodeResult | undefined> {
    const found = await this.fetchSchoolByCode(code);
    const origin = this.checkServer(found.school.server);
    const isOurs =
      this._configService.isPhoneShellEnv ||
      origin === location.origin ||
      isWithinDomain(origin, buildSettings.productDomain);
    if (isOurs || !isWanted() || !(await this._wantsOwnPage(origin))) return found;
    location.assign(`${origin}/#!/login?code=${encodeURIComponent(code)}`);
    return undefined;
  }

  /** Asks whether to sign in on the page of a school whose server lies elsewhere. */
  private _wantsOwnPage(origin: string): Promise<boolean> {
    return this._modalDefaultService.confirm({
      title: 'LOGIN.INCORRECT_SERVER',
      message: 'LOGIN.INCORRECT_SERVER_LOAD',
      params: { STRIPPED: origin },
    });
  }

  /** Earlier versions kept the password in the saved school. */
  private _moveOldPasswords(): void {
    const old = this.educationals.filter((record) => 'password' in record) as (EducationalRecord & {
      password?: string;
    })[];
    for (const record of old) {
      if (record.password) void this._rememberedPasswords.set(record, record.password);
      delete record.password;
    }
    if (old.length) this.updateEducationalsInLocalStorage();
  }
}

/** Another try may get an answer; after a minute's wait it would only cost another. */
function isLost(failure: unknown): boolean {
  return isUnanswered(failure) && failure.xhrStatus !== 'timeout';
}
