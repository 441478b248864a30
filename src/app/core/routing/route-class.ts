import { Injectable, inject } from '@angular/core';
import { Transition } from '@uirouter/core';
import { AppEvents } from '../events/app-events';
import { PHONE_SHELL } from '../shell/phone-shell';
import { UserService } from '../session/user-service';
import { RouteClassService } from './route-class-service';

/** Tells of each new page, and keeps the body's classes in step with the device and the person. */
@Injectable({ providedIn: 'root' })
export class RouteClass {
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  private readonly _appEvents = inject(AppEvents);
  private readonly _body = document.body.classList;
  private _roleClasses: string[] = [];

  constructor() {
    if (inject(PHONE_SHELL)) this._body.add('_phone-shell');
    this._userService.user$.subscribe(() => this._followRoles());
  }

  follow(transition: Transition): void {
    const { name = '' } = transition.to();
    this._routeClassService.stateName = name;
    this._appEvents.emit('state.changeState', { state: name });
  }

  private _followRoles(): void {
    this._body.remove(...this._roleClasses);
    this._roleClasses = (this._userService.userRoles ?? []).map((role) => `_${role}`);
    this._body.add(...this._roleClasses);
  }
}
