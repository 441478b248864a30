import { Component, OnInit, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { StudentsService } from '../../../people/services/students-service';
import { EmployeeRecord, TeachersService } from '../../../people/services/teachers-service';
import { PrSStudent } from '../../../people/shared/pr-s-student/pr-s-student';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ClickOutside } from '../../../ui/layout/click-outside';
import { DeviceService } from '../../../ui/layout/device-service';
import { LazyPhoto, LazyPhotoConfig } from '../../../ui/photos/lazy-photo';
import { ONE_PHOTO_EACH } from '../../../ui/photos/one-photo-each';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { FoundNumber } from '../../../ui/layout/found-number';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { InfiniteScrollSettings, SelectsService } from '../../../ui/selects/selects-service';
import { PageHeaderService } from '../../services/page-header-service';
import { Person, findPeople } from './find-people';
import { LearnerSwitch } from './learner-switch';
import { OpenAtOnce } from './open-at-once';

/** Whose data the page shows after a choice; with "user" and "fullName" the choice is only handed on. */
export type SearchMode = 'student' | 'teacher' | 'user' | 'fullName';

/** Finds a person and chooses them: in a narrow window from a list of its own, else from a select that can be searched. */
@Component({
  selector: 'f-autocomplete',
  imports: [BSelect, ClickOutside, FoundNumber, I18nPipe, LazyPhoto, OpenAtOnce, PhotoElement, PrSStudent, SvgUse],
  templateUrl: './f-autocomplete.html',
  styleUrl: './f-autocomplete.scss',
})
export class FAutocomplete implements OnInit {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _learnerSwitch = inject(LearnerSwitch);
  private readonly _pageHeaderService = inject(PageHeaderService);
  private readonly _selectsService = inject(SelectsService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);
  protected readonly deviceService = inject(DeviceService);

  readonly array = input.required<readonly Person[]>();
  /** A translation key. */
  readonly placeholderText = input('');
  /** The most rows that the list shows. */
  readonly limit = input(6);
  readonly mode = input<SearchMode>('fullName');
  /** Who is chosen already, unless it is the person whose data the pages show. */
  readonly chosen = input<Person | null>();
  readonly changeCallback = output<Person>();
  /** The select's list has closed, with a choice or without. */
  readonly closed = output<void>();

  protected field = '';
  protected currentItem: Person | null = null;
  protected isMobileSearchVisible = false;
  protected paging!: InfiniteScrollSettings;
  protected readonly sameId = sameId;
  protected readonly nameOf = (person: Person) => person.resultRow ?? person.fullName;
  protected readonly lazyPhotoConfig: LazyPhotoConfig = {
    ...ONE_PHOTO_EACH,
    changeObjectTimeout: 500,
    // Among the users of mailboxes a learner and a colleague can have the same number.
    checkRole: false,
    getPhotoCallback: (ids, role) => this._getPhotos(ids, role),
    getDefaultPhotoCallback: () => this._studentsService.getDefaultPhoto(),
  };

  ngOnInit(): void {
    this.lazyPhotoConfig.checkRole = this.mode() === 'user';
    this.paging = this._selectsService.getInfiniteScrollSettings(this.limit(), 0);
  }

  protected get currentProfile(): Person | null {
    const chosen = this.chosen();
    if (chosen) return chosen;
    const { user } = this._userService;
    const last = user && 'lastActiveProfile' in user ? (user.lastActiveProfile as Person | null) : null;
    return last ?? user?.activeChild ?? user?.activeStudent ?? null;
  }

  /** A choice that did not come about is not shown. */
  protected get shownItem(): Person | null {
    const chosen = this.chosen();
    return !chosen || sameId(chosen.id, this.currentItem?.id) ? this.currentItem : null;
  }

  protected get found(): Person[] {
    return findPeople(this.array(), this.field, this.limit());
  }

  protected showDropList(): void {
    this.isMobileSearchVisible = true;
  }

  protected closeDropList(): void {
    this.isMobileSearchVisible = false;
  }

  protected onSelectedMobile(person: Person): void {
    this.closeDropList();
    this.changeCallback.emit(person);
  }

  /** Another person's page takes the place of the open one; elsewhere the choice loses nothing. */
  protected onSelected(person: Person): void {
    const isPageLeft = ['student', 'teacher'].includes(this.mode());
    if (isPageLeft) this._blockedTransitionService.leave(() => this._select(person));
    else void this._select(person);
  }

  private _select(person: Person): Promise<void> | void {
    this.currentItem = person;
    let move: Promise<void> | undefined;
    if (this.mode() === 'student') move = this._learnerSwitch.changeUser(person);
    if (this.mode() === 'teacher') {
      this._teachersService.selectedTeacher = person as EmployeeRecord;
      move = this._pageHeaderService.followTeacher(person);
    }
    this.changeCallback.emit(person);
    return move;
  }

  private async _getPhotos(ids: string[], role = this.mode() === 'teacher' ? 'employee' : 'learner') {
    if (role === 'employee') return this._teachersService.getTeacherPhotosFromDb(ids);
    return role === 'learner' ? this._studentsService.students.getPhotos(ids) : [];
  }
}
