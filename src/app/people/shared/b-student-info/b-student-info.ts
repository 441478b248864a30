import { NgComponentOutlet } from '@angular/common';
import { Component, OnInit, Type, inject, input } from '@angular/core';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { PersonalDetails } from '../../../records/services/personal-data-service';
import { DeviceService } from '../../../ui/layout/device-service';
import { BStudentTitle } from '../b-student-title/b-student-title';
import {
  ImportantNote,
  LLearnerContacts,
  LearnerContact,
} from '../l-student-info/l-learner-contacts/l-learner-contacts';
import { LStudentInfo } from '../l-student-info/l-student-info';
import { PeopleAdditions } from '../people-additions';
import { PrChildSelector } from '../pr-child-selector/pr-child-selector';

/** Who a page is about, and what the school holds on them: details, contacts, or a feature's own block. */
@Component({
  selector: 'b-student-info',
  imports: [BStudentTitle, LLearnerContacts, LStudentInfo, NgComponentOutlet, PrChildSelector],
  templateUrl: './b-student-info.html',
  styleUrl: './b-student-info.scss',
})
export class BStudentInfo implements OnInit {
  private readonly _peopleAdditions = inject(PeopleAdditions);
  protected readonly deviceService = inject(DeviceService);
  protected readonly routeClassService = inject(RouteClassService);

  /** The page's record; the contact page has a list. */
  readonly data = input<unknown>();
  readonly importantNotes = input<ImportantNote[] | null>();
  protected block: Type<unknown> | null = null;

  async ngOnInit(): Promise<void> {
    await this._peopleAdditions.prepare();
    const [block] = this._peopleAdditions.blocksOf('learner-info', this.routeClassService);
    this.block = (await block?.load()) ?? null;
  }

  protected get details(): PersonalDetails | null | undefined {
    return this.data() as PersonalDetails | null | undefined;
  }

  protected get contacts(): LearnerContact[] | null | undefined {
    return this.data() as LearnerContact[] | null | undefined;
  }
}
