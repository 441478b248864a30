import { Component, inject } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { imagesConstants } from '../../../core/images-constants';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { ChildRecord } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { BPhoto } from '../../../screens/shared/b-photo/b-photo';
import { DeviceService } from '../../../ui/layout/device-service';

/** Lets a parent on a phone choose whose data the page shows; the page around it loads again. */
@Component({
  selector: 'pr-child-selector',
  imports: [BPhoto, I18nPipe],
  templateUrl: './pr-child-selector.html',
  styleUrl: './pr-child-selector.scss',
})
export class PrChildSelector {
  private readonly _appEvents = inject(AppEvents);
  private readonly _deviceService = inject(DeviceService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;

  protected get isVisible(): boolean {
    return (
      this._deviceService.isMobileScreen() &&
      this._routeClassService.firstPartOfCurrentState !== 'student' &&
      !!this.activeChild
    );
  }

  protected get children(): ChildRecord[] {
    return this._userService.user?.children ?? [];
  }

  protected get activeChild(): ChildRecord | null | undefined {
    return this._userService.user?.activeChild;
  }

  protected selectChild(child: ChildRecord): void {
    this._userService.activeChild = child;
    this._appEvents.emit('userChangeLearner', child.id);
  }
}
