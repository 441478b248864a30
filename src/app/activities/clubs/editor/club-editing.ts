import { Injectable, Injector, inject } from '@angular/core';
import { Creation } from '../../../core/flow/creation';
import { Draft } from '../../../core/flow/draft';
import { LearnerRecord, sortedIds } from '../../../people/services/learner-records';
import { EmployeeRecord } from '../../../people/services/teachers-service';
import { ClubSaveRequest, EditableClub } from '../../services/club-records';
import { ClubsService } from '../../services/clubs-service';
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
  private readonly _clubsService = inject(ClubsService);
  private readonly _injector = inject(Injector);

  model = NEW_CLUB;
  readonly draft = new Draft(() => [this.model, sortedIds(this.leaders), sortedIds(this.learners)]);
  /** Who is picked to lead it, and who may book it. */
  leaders: readonly EmployeeRecord[] = [];
  learners: readonly LearnerRecord[] = [];
  /** The page's, so that a dialog that is opened again makes no second club. */
  saving = this._newSaving();

  begin(club: EditableClub | null, leaders: readonly EmployeeRecord[] = [], learners: readonly LearnerRecord[] = []) {
    Object.assign(this, { leaders, learners });
    this.model = structuredClone(club ?? NEW_CLUB);
    this.saving = this._newSaving();
    this.draft.settle();
  }

  private _newSaving(): Creation<ClubSaveRequest> {
    const read = async ({ name }: ClubSaveRequest) =>
      (await this._clubsService.getClubs({ member: false })).filter((club) => club.name === name);
    return new Creation<ClubSaveRequest>({ read }, this._injector);
  }
}
