import { AsyncPipe, NgComponentOutlet } from '@angular/common';
import { Component, Type, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { imagesConstants } from '../../../core/images-constants';
import { ChildRecord } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { loadUserSelector } from '../../../screens/services/user-selector';
import { DeviceService } from '../../../ui/layout/device-service';

/**
 * Tells a parent on a phone whose data the page shows, and offers the other children; the page around it loads again.
 * Every page about one child begins with it, for the narrow header names nobody.
 */
@Component({
  selector: 'pr-child-selector',
  imports: [AsyncPipe, NgComponentOutlet],
  template: `
    @if (isVisible) {
      <ng-container *ngComponentOutlet="selector | async; inputs: inputs" />
    }
  `,
  styles: ':host(:not(:empty)) { display: block; padding: var(--s4) var(--s4) var(--s3); }',
})
export class PrChildSelector {
  private readonly _deviceService = inject(DeviceService);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _stateService = inject(StateService);
  private readonly _userService = inject(UserService);
  private _selector: Promise<Type<unknown>> | null = null;

  protected get isVisible(): boolean {
    return this._deviceService.isMobileScreen() && !!this._userService.user?.activeChild;
  }

  protected get selector(): Promise<Type<unknown>> {
    return (this._selector ??= loadUserSelector());
  }

  protected get inputs(): Record<string, unknown> {
    const { activeChild, children } = this._userService.user!;
    return {
      photo: activeChild!.photo ?? activeChild!.logo?.path ?? imagesConstants.DEFAULT_IMAGE,
      usersList: children,
      text: 'FORM_SELECT.SELECT_CHILDREN',
      changeCallback: this.selectChild,
    };
  }

  /** The child comes first: the page that opens reads whose data to load. */
  protected readonly selectChild = (child: ChildRecord): void => {
    const isOther = !sameId(child.id, this._userService.user?.activeChild?.id);
    this._userService.activeChild = child;
    const { name } = this._globals.current;
    if (!isOther || name !== 'exams.list') return;
    void this._stateService.go(name, this._globals.params, { inherit: false, reload: name });
  };
}
