/*
 * Answers whether the signed-in user has one of three fixed roles, asking PermissionService anew
 * at each read, so no answer is held here.
 */
import { Injectable, inject } from '@angular/core';
import { PermissionService } from './permission-service';

@Injectable({ providedIn: 'root' })
export class RoleFlagsService {
  private readonly _permissionService = inject(PermissionService);

  get isEmployee(): boolean {
    return this._permissionService.hasRole('employee');
  }

  get isParent(): boolean {
    return this._permissionService.hasRole('parent');
  }

  get isLearner(): boolean {
    return this._permissionService.hasRole('learner');
  }
}
