import { Injectable } from '@angular/core';
import { Establishment } from './login-context';

/** The lookups of the signed-in school that filters and forms read. */
@Injectable({ providedIn: 'root' })
export class EstablishmentService {
  establishment: Establishment | null = null;

  initValues(force?: boolean): void {
    if (force) this.establishment = null;
  }
}
