import { Injectable, inject } from '@angular/core';
import { Establishment } from './login-context';
import { Resettable, RestoreService } from './restore-service';

/** The lookups of the signed-in school that filters and forms read. */
@Injectable({ providedIn: 'root' })
export class EstablishmentService implements Resettable {
  establishment: Establishment | null = null;

  constructor() {
    inject(RestoreService).register('establishmentService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.establishment = null;
  }
}
