import { Injectable, inject } from '@angular/core';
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

  /** A capability is held when its value counts as true; a flat key wins over a path of records. */
  hasCapability(name: string): boolean {
    return !!this.getCapabilityValue(name);
  }

  getCapabilityValue(name: string): unknown {
    const capabilities = this._userService.user?.capabilities;
    if (typeof name !== 'string' || !name || !capabilities) return false;
    if (Object.hasOwn(capabilities, name)) return capabilities[name];
    return name.split('.').reduce<unknown>(ownMember, capabilities);
  }
}

function ownMember(record: unknown, name: string): unknown {
  const isHeld = typeof record === 'object' && record !== null && Object.hasOwn(record, name);
  return isHeld ? (record as Record<string, unknown>)[name] : undefined;
}
