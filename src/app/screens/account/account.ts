import { Component, inject } from '@angular/core';
import { BStudentInfo } from '../../people/shared/b-student-info/b-student-info';
import { loadForPerson } from '../services/load-for-person';
import { PageFrame } from '../shared/page-frame/page-frame';
import { AccountDetails, personalLoad } from '../services/account-details';

/** The personal details of the person whose data the pages show. */
@Component({
  selector: 'account',
  imports: [BStudentInfo, PageFrame],
  template: '<page-frame><b-student-info [data]="personal.value" /></page-frame>',
})
export class Account {
  private readonly _accountDetails = inject(AccountDetails);
  protected readonly personal = loadForPerson((person) => this._accountDetails.get(person), {
    opensWith: personalLoad,
  });
}
