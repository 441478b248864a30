import { Injectable, inject } from '@angular/core';
import { capabilityValue } from './capability-value';
import { UserService } from './user-service';

/** What the server lets the signed-in user see and do. */
@Injectable({ providedIn: 'root' })
export class PermissionService {
  private readonly _userService = inject(UserService);

  hasRole(role: string): boolean {
    return this._userService.hasRole(role);
  }

  hasAnyRole(roles: readonly string[]): boolean {
    return roles.some((role) => this.hasRole(role));
  }

  /** A capability is held when its value counts as true. */
  hasCapability(name: string): boolean {
    return !!this.getCapabilityValue(name);
  }

  getCapabilityValue(name: string): unknown {
    return capabilityValue(this._userService.user?.capabilities, name);
  }
}
