import { Injectable } from '@angular/core';
import { Draft } from '../../../core/flow/draft';
import { LearnerRecord } from '../../../people/services/learner-records';
import { EmployeeRecord } from '../../../people/services/teachers-service';
import { EditableClub } from '../../services/club-records';
import { ClubModel } from './club-model';

const NEW_CLUB: ClubModel = {
  name: '',
  capacity: null,
  location: '',
  description: '',
  sessions: [],
  leaders: [],
  learners_available: [],
};

/** What is entered for a club, in one dialog after the other. It lasts as long as the page that they belong to. */
@Injectable({ providedIn: 'root' })
export class ClubEditing {
  model = NEW_CLUB;
  readonly draft = new Draft(() => this.model);
  /** Who is picked to lead it, and who may book it. */
  leaders: readonly EmployeeRecord[] = [];
  learners: readonly LearnerRecord[] = [];

  begin(club: EditableClub | null, leaders: readonly EmployeeRecord[] = [], learners: readonly LearnerRecord[] = []) {
    Object.assign(this, { leaders, learners });
    this.model = structuredClone(club ?? NEW_CLUB);
    this.draft.settle();
  }
}
