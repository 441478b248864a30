import { Injectable, inject } from '@angular/core';
import { ConfigService } from '../session/config-service';

/** The names of the current page's state. */
@Injectable({ providedIn: 'root' })
export class RouteClassService {
  private readonly _configService = inject(ConfigService);

  fullStateName = '';
  firstPartOfCurrentState = '';
  /** The whole name when it has one part only. */
  secondPartOfCurrentState = '';
  /** The menu stands, or is on its way, in the centre of the page. */
  isMenuIn = false;

  get rootStateName(): string {
    return this.firstPartOfCurrentState;
  }

  set stateName(name: string) {
    this.fullStateName = name;
    [this.firstPartOfCurrentState, this.secondPartOfCurrentState = name] = name.split('.');
    this.isMenuIn = this._configService.isMenuCenterStates.includes(name);
  }
}
