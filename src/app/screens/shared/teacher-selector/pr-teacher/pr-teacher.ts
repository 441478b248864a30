import { Component, inject, input, output } from '@angular/core';
import { AnchorUISref, StateService, UISref } from '@uirouter/angular';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../../core/routing/route-class-service';
import { BlockedTransitionService } from '../../../../core/session/blocked-transition-service';
import { ActiveStudent } from '../../../../core/session/user-models';
import { UserService } from '../../../../core/session/user-service';
import { TeachersService } from '../../../../people/services/teachers-service';
import { BTitle } from '../../../../ui/forms/b-title/b-title';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { BPhoto } from '../../../../ui/photos/b-photo/b-photo';
import { LazyPhoto, LazyPhotoConfig } from '../../../../ui/photos/lazy-photo';
import { ONE_PHOTO_EACH } from '../../../../ui/photos/one-photo-each';
import { PhotoElement } from '../../../../ui/photos/photo-element';
import { FAutocomplete } from '../../../selectors/f-autocomplete/f-autocomplete';
import { MenuService } from '../../../services/menu-service';
import { PrTeacherService } from '../../../services/pr-teacher-service';
import { DayChoice, openCalendar } from '../day-choice';

/** Pages that list something of the chosen teacher, and load it when they open. */
const LISTS: Record<string, string> = { marksheets: 'marksheets.selections', profiles: 'profiles.sessions' };

/** Whose registers, marksheets or profiles are shown, and the choice of a colleague. A page puts its own controls in it. */
@Component({
  selector: 'pr-teacher',
  imports: [AnchorUISref, BPhoto, BTitle, FAutocomplete, I18nPipe, LazyPhoto, PhotoElement, SvgUse, UISref],
  templateUrl: './pr-teacher.html',
  styleUrl: './pr-teacher.scss',
})
export class PrTeacher {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _prTeacherService = inject(PrTeacherService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  protected readonly menuService = inject(MenuService);
  protected readonly teachersService = inject(TeachersService);

  /** A translation key. */
  readonly name = input('');
  readonly backLink = input('');
  /** The page on which all teachers are listed. */
  readonly searchLink = input('');
  readonly data = input<DayChoice | null>();
  /** For a page whose teacher is its own business, and not that of the registers. */
  readonly ownChoice = input<{ teacher: ActiveStudent; onPick: (teacher: ActiveStudent) => unknown }>();
  /** Another teacher has been chosen, on a page that does not open anew for that. */
  readonly teacherChange = output<void>();

  protected readonly lazyPhotoConfig: LazyPhotoConfig = {
    ...ONE_PHOTO_EACH,
    getPhotoCallback: (photosId) => this.teachersService.getTeacherPhoto({ photosId }),
    getDefaultPhotoCallback: () => this.teachersService.getDefaultPhoto(),
  };

  constructor() {
    this._prTeacherService.currentTeacher ??= inject(UserService).user!.data;
  }

  protected get teacher() {
    return this.ownChoice()?.teacher ?? this._prTeacherService.currentTeacher;
  }

  protected selectTeacher(teacher: ActiveStudent): void {
    if (this.ownChoice()) return void this.ownChoice()!.onPick(teacher);
    const list = LISTS[this._routeClassService.firstPartOfCurrentState];
    if (!list) {
      this._prTeacherService.currentTeacher = teacher;
      this.teacherChange.emit();
      return;
    }
    // What the page shows belongs to the teacher before, and whoever stays for what is not saved stays with them.
    this._blockedTransitionService.leave(() => {
      this._prTeacherService.currentTeacher = teacher;
      return this._prTeacherService.turning.run(() => this._stateService.go(list, {}, { reload: list }));
    });
  }

  protected chooseDate({ calendarScope }: DayChoice): void {
    openCalendar(this._modalDefaultService, calendarScope);
  }
}
