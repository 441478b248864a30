import {
  Component,
  ElementRef,
  NgZone,
  OnDestroy,
  OnInit,
  afterEveryRender,
  inject,
  input,
  signal,
} from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { RawParams, StateService, UIRouterGlobals } from '@uirouter/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { ChildRecord } from '../../core/session/login-context';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { MenuService } from '../../screens/services/menu-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { frameAddress } from '../frame-address';

/** Milliseconds after which a report that has not come is said to be missing. */
const PATIENCE = 15_000;

/** A learner's report, as the wellbeing service draws it, in a frame. */
@Component({
  selector: 'student-wellbeing-report',
  imports: [BLoader, I18nPipe, PageFrame, PrChildSelector, SvgUse, UiPageContainer],
  templateUrl: './student-wellbeing-report.html',
  styleUrl: './student-wellbeing-report.scss',
})
export class StudentWellbeingReport implements OnInit, OnDestroy {
  readonly wellbeingReportUrl = input('');

  private readonly _globals = inject(UIRouterGlobals);
  private readonly _menuService = inject(MenuService);
  private readonly _sanitizer = inject(DomSanitizer);
  private readonly _stateService = inject(StateService);
  private readonly _userService = inject(UserService);
  private _errorTimeout?: ReturnType<typeof setTimeout>;

  protected readonly isSample = inject(DemoModeService).isDemoMode;
  /** Made once: a new value would load the report again. */
  protected iframeUrl: SafeResourceUrl | null = null;
  protected readonly isIframeLoading = signal(false);
  protected readonly showErrorMessage = signal(false);

  /** On the way to somebody else, whose report may take a minute: this one must not stand under the new name. */
  protected get isLeft(): boolean {
    const { params, transition } = this._globals;
    const isMoving = !!transition && transition.params()['studentId'] !== params['studentId'];
    return isMoving || !this._isOfChild(params);
  }

  protected get isWaiting(): boolean {
    return this.isIframeLoading() || this.isLeft;
  }

  constructor() {
    // On a phone the choice of learner or child stands above the page, at a height that styles can't know.
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterEveryRender({
      earlyRead: () => host.getBoundingClientRect().top + scrollY,
      write: (top) => host.style.setProperty('--above', `${Math.ceil(top)}px`),
    });
    // A parent may choose another child above the page, and yet another while that one's report is on its way.
    const zone = inject(NgZone);
    let followed: ChildRecord | null = null;
    afterEveryRender(() => {
      const { current, params, transition } = this._globals;
      const child = this._userService.user?.activeChild;
      const isStaying = !transition || transition.to().name === current.name;
      if (!child || !isStaying) return;
      if (this._isOfChild(transition?.params() ?? params)) {
        if (!transition) followed = null;
        return;
      }
      // A move that has failed is not tried again by itself.
      if (child === followed) return;
      followed = child;
      // Outside of the zone a move that ends at once, back to the child that is shown, would not be drawn.
      zone.run(() => void this._stateService.go('student.wellbeing', { studentId: child.id }));
    });
  }

  ngOnInit(): void {
    const address = frameAddress(this.wellbeingReportUrl());
    if (address) this.iframeUrl = this._sanitizer.bypassSecurityTrustResourceUrl(address);
    this.isIframeLoading.set(!!address);
    this._errorTimeout = setTimeout(() => this.showErrorMessage.set(true), PATIENCE);
  }

  ngOnDestroy(): void {
    clearTimeout(this._errorTimeout);
  }

  /** An address is about the child that a parent looks at; staff look at none there. */
  private _isOfChild({ studentId }: RawParams): boolean {
    const child = this._userService.user?.activeChild;
    return !child || sameId(child.id, studentId);
  }

  protected goHome(): void {
    this._menuService.goHome();
  }

  protected onIframeLoad(iframeElement: HTMLIFrameElement): void {
    // Every new frame first loads a blank document. Another site's can't be read, and is null.
    if (iframeElement.contentDocument?.URL === 'about:blank') return;
    clearTimeout(this._errorTimeout);
    this.isIframeLoading.set(false);
  }
}
