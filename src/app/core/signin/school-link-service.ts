import { Injectable, inject } from '@angular/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { reportFault } from '../faults/faults';
import { isSilence } from '../request/request-error';
import { ConfigService } from '../session/config-service';
import { EducationalsService } from './educationals-service';
import { wholeNumber } from './school-address';

/** Finds the school that a link names, by code or id, or else the one that serves the page. */
@Injectable({ providedIn: 'root' })
export class SchoolLinkService {
  private readonly _configService = inject(ConfigService);
  private readonly _educationalsService = inject(EducationalsService);
  private readonly _notificationService = inject(NotificationService);

  /** Asks once more for the school that the page's address has named. */
  async findAgain(): Promise<void> {
    await this.findSchool(this._configService.schoolLink);
  }

  /** False when the code leads nowhere; the reason has been told. On a phone the school is chosen on the login page. */
  async findSchool({ id, code }: { id?: unknown; code?: string | null }): Promise<boolean> {
    if (this._configService.isPhoneShellEnv) return true;
    const schoolId = wholeNumber(id);
    if (id != null && schoolId === null) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.INVALID_ESTABLISHMENT_ID' });
    }
    this._configService.schoolLink = { id: schoolId, code: code || null };
    this._configService.isSchoolNamedByLink = false;
    try {
      const school = code
        ? await this._educationalsService.initSchoolByCode(code)
        : await this._educationalsService.getSchoolDetails(schoolId === null ? {} : { establishment_id: schoolId });
      if (school) {
        this._configService.isSchoolNamedByLink = !!code || schoolId !== null;
        this._educationalsService.isSilent = false;
      }
      return true;
    } catch (failure) {
      reportFault(failure);
      if (isSilence(failure)) {
        // Where the page's server has one school only, it needs no code.
        this._educationalsService.isSilent = !(await this._educationalsService.getSchoolDetails({}));
        return true;
      }
      this._configService.schoolLink = { id: schoolId, code: null };
      return false;
    }
  }
}
