import { Component, DestroyRef, ElementRef, inject } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { PageTitle } from '../../../core/routing/page-title';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { UserService } from '../../../core/session/user-service';
import { joinName } from '../../../core/utilities/join-name';
import { TeachersService } from '../../../people/services/teachers-service';
import { PageHeaderService } from '../../services/page-header-service';
import { ParkedMenu } from '../../services/parked-menu';

/**
 * The room around a page's content, beside the parked menu and above the footer; a click beside the content lands on
 * it. It fades while the menu comes back. Whoever uses the keyboard goes on from here when a page opens.
 */
@Component({
  selector: 'page-frame',
  template: '<ng-content />',
  styleUrl: './page-frame.scss',
  host: {
    class: 'container',
    role: 'main',
    tabindex: '-1',
    '[attr.aria-label]': 'pageTitle.title || null',
    '[attr.data-person]': 'personName || null',
    '[class._docked]': 'parkedMenu.isParked || parkedMenu.isAway',
    '[class._without-menu]': 'parkedMenu.isAway',
    '[class._follows-ring]': 'followsRing',
    '[class._animation-out]': 'parkedMenu.isParked && routeClassService.isMenuIn',
  },
})
export class PageFrame {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _pageHeader = inject(PageHeaderService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);
  protected readonly parkedMenu = inject(ParkedMenu);
  protected readonly routeClassService = inject(RouteClassService);
  protected readonly pageTitle = inject(PageTitle);
  protected readonly followsRing = this.parkedMenu.isInCentre;

  constructor() {
    this._takeLostFocus();
    inject(DestroyRef).onDestroy(inject(AppEvents).on('state.changeState', () => this._takeLostFocus()));
  }

  /** Whom the page is about. Paper has no header that says so. */
  protected get personName(): string {
    const { user } = this._userService;
    const learner = user?.activeStudent ?? user?.activeChild ?? (user?.shownLearner && user);
    return joinName(learner ?? (this._pageHeader.teacherSwitch && this._teachersService.selectedTeacher));
  }

  /** The focus is lost when what had it has gone with the last page. */
  private _takeLostFocus(): void {
    setTimeout(() => {
      if (document.activeElement === document.body) this._element.focus({ preventScroll: true });
    });
  }
}
