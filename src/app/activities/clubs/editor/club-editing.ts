import { Injectable } from '@angular/core';
import { EditableClub } from '../../services/club-records';
import { ClubModel } from './club-model';

const NEW_CLUB: ClubModel = { name: '', capacity: null, location: '', description: '', sessions: [], leaders: [] };

/** What is entered for a club, in one dialog after the other. It lasts as long as the page that they belong to. */
@Injectable({ providedIn: 'root' })
export class ClubEditing {
  model = NEW_CLUB;
  private _saved = JSON.stringify(NEW_CLUB);

  get isChanged(): boolean {
    return JSON.stringify(this.model) !== this._saved;
  }

  begin(club: EditableClub | null): void {
    this.model = structuredClone(club ?? NEW_CLUB);
    this.settle();
  }

  /** Nothing is left to be saved. */
  settle(): void {
    this._saved = JSON.stringify(this.model);
  }
}
