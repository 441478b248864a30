import { Injectable, inject } from '@angular/core';
import { Transition } from '@uirouter/core';
import { AppEvents } from '../events/app-events';
import { PHONE_SHELL } from '../shell/phone-shell';
import { UserService } from '../session/user-service';
import { PageData } from './page-state';
import { RouteClassService } from './route-class-service';

/** Keeps the body's classes in step with the page and the person, so that styles can tell them apart. */
@Injectable({ providedIn: 'root' })
export class RouteClass {
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  private readonly _appEvents = inject(AppEvents);
  private readonly _shell = inject(PHONE_SHELL);
  private readonly _body = document.body.classList;
  private _pageClasses: string[] = [];
  private _nameClass = '';
  private _roleClasses: string[] = [];

  constructor() {
    if (this._shell) this._body.add('_phone-shell');
    if (this._shell?.platformId === 'android') this._body.add('_phone-shell-android');
    this._userService.user$.subscribe(() => this._followRoles());
  }

  follow(transition: Transition): void {
    const { name = '', data } = transition.to() as { name?: string; data?: PageData };
    const nameClass = `_${name.split('.').pop() || name}`;
    if (nameClass !== this._nameClass) {
      this._body.remove(...this._pageClasses, ...(this._nameClass ? [this._nameClass] : []));
      this._pageClasses = data?.pageClass?.split(' ') ?? [];
      this._nameClass = nameClass;
      this._body.add(...this._pageClasses, nameClass);
    }
    this._routeClassService.stateName = name;
    // A page can be named like a role, and has then taken that class with it.
    this._body.add(...this._roleClasses);
    this._appEvents.emit('state.changeState', { state: name });
  }

  private _followRoles(): void {
    this._body.remove(...this._roleClasses);
    this._roleClasses = (this._userService.userRoles ?? []).map((role) => `_${role}`);
    this._body.add(...this._roleClasses);
  }
}
