import { Injectable, inject } from '@angular/core';
import { UserService } from '../../core/session/user-service';
import { PersonalDataService, PersonalDetails } from '../../records/services/personal-data-service';
import { PageLoads } from '../services/page-loads';

/** Asks for the account page's record in the way that fits the person. */
@Injectable({ providedIn: 'root' })
export class AccountDetails {
  private readonly _personalDataService = inject(PersonalDataService);
  private readonly _userService = inject(UserService);
  private readonly _pageLoads = inject(PageLoads);

  /** Fetches the record afresh before the page opens; the page opens in any case. */
  async prepare(): Promise<void> {
    await this._pageLoads.orHome(() => this._load());
  }

  async get(id: string): Promise<PersonalDetails> {
    return this._personalDataService.personal[id] ?? (await this._load());
  }

  private async _load(): Promise<PersonalDetails> {
    const user = this._userService.user!;
    const person = { [`${user.roleFromLastAction}_id`]: user.idFromLastAction };
    const { personal } = await this._personalDataService.getPersonalDataFromDb(person);
    return personal;
  }
}
