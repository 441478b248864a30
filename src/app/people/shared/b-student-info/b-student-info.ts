import { NgComponentOutlet } from '@angular/common';
import { Component, OnInit, inject, input } from '@angular/core';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { PersonData } from '../../../screens/services/load-for-person';
import { PersonalDetails } from '../../services/personal-data-service';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { BStudentTitle } from '../b-student-title/b-student-title';
import {
  ImportantNote,
  LLearnerContacts,
  LearnerContact,
} from '../l-student-info/l-learner-contacts/l-learner-contacts';
import { LStudentInfo } from '../l-student-info/l-student-info';
import { LoadedBlock, PeopleAdditions } from '../people-additions';
import { PrChildSelector } from '../pr-child-selector/pr-child-selector';

/** Who a page is about, and what the school holds on them: details, contacts, or a feature's own block. */
@Component({
  selector: 'b-student-info',
  imports: [
    BStudentTitle,
    LLearnerContacts,
    LStudentInfo,
    NgComponentOutlet,
    PrChildSelector,
    UiEmpty,
    UiPageContainer,
  ],
  templateUrl: './b-student-info.html',
  styleUrl: './b-student-info.scss',
})
export class BStudentInfo implements OnInit {
  private readonly _peopleAdditions = inject(PeopleAdditions);
  protected readonly deviceService = inject(DeviceService);
  protected readonly routeClassService = inject(RouteClassService);

  /** The page's record; the contact page has a list. */
  readonly data = input<unknown>();
  /** What has become of the record's load. */
  readonly status = input<PersonData<unknown>['status']>('ready');
  readonly importantNotes = input<ImportantNote[] | null>();
  protected block: LoadedBlock | null = null;

  async ngOnInit(): Promise<void> {
    this.block = await this._peopleAdditions.loadBlock('learner-info', this.routeClassService);
  }

  protected get blockInputs(): Record<string, unknown> | undefined {
    return this.block?.bind?.({ data: this.data() });
  }

  /** On a phone some pages place only the choice of the child. */
  protected get hasSheet(): boolean {
    const isOwnPage = ['account', 'contact'].includes(this.routeClassService.secondPartOfCurrentState);
    return isOwnPage || !!this.block || !this.deviceService.isMobileScreen();
  }

  protected get details(): PersonalDetails | null | undefined {
    return this.data() as PersonalDetails | null | undefined;
  }

  protected get contacts(): LearnerContact[] | null | undefined {
    return this.data() as LearnerContact[] | null | undefined;
  }
}
