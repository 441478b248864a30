/*
 * Lists the teachers that TeachersService holds as the result of a search, drawing only as many
 * rows as the scroll directive's counter allows. A click stores the teacher in PrTeacherService
 * and then moves to `nextState`, so the choice travels in that service and not in the address.
 * Photos come through the two callbacks of `lazyPhotoConfig`.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { EmployeeRecord, TeachersService } from '../../../../people/services/teachers-service';
import { BPhoto } from '../../../../ui/photos/b-photo/b-photo';
import { ChangeLimitOnScroll } from '../../../../ui/layout/change-limit-on-scroll';
import { FoundNumber } from '../../../../ui/layout/found-number';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { LazyPhoto, LazyPhotoConfig } from '../../../../ui/photos/lazy-photo';
import { ONE_PHOTO_EACH } from '../../../../ui/photos/one-photo-each';
import { PhotoElement } from '../../../../ui/photos/photo-element';
import { PrTeacherService } from '../../../services/pr-teacher-service';

const PHOTO_SIZE = 60;

/** The colleagues whom the search beside it has found; one of them becomes the teacher whose data is shown. */
@Component({
  selector: 'l-teachers',
  imports: [BPhoto, ChangeLimitOnScroll, FoundNumber, I18nPipe, LazyPhoto, PhotoElement, SlicePipe, UiEmpty],
  template: `
    <h2>{{ 'FORM_SELECT.SELECT_TEACHER_CAPITALISE' | i18n }}</h2>
    <found-number [count]="teachers.length" [of]="teachersService.teachersFullNameSubString" />
    <ul
      [lazyPhoto]="lazyPhotoConfig"
      [changeLimitOnScroll]="{ startCount: 25, increaseBy: 15 }"
      [limit]="teachers.length"
      #rows="changeLimitOnScroll"
    >
      @for (teacher of teachers | slice: 0 : rows.counter; track teacher.id) {
        <li [photoElement]="teacher">
          <a [href]="address" (click)="setActiveTeacher($event, teacher)">
            <b-photo [photo]="teacher.photo" [forename]="teacher.forename" [surname]="teacher.surname" />
            <bdi>{{ teacher.forename }} {{ teacher.surname }}</bdi>
          </a>
        </li>
      } @empty {
        <li><ui-empty /></li>
      }
    </ul>
  `,
  styleUrl: './l-teachers.scss',
})
export class LTeachers {
  private readonly _prTeacherService = inject(PrTeacherService);
  private readonly _stateService = inject(StateService);
  protected readonly teachersService = inject(TeachersService);

  /** The page that shows the chosen teacher's data. */
  readonly nextState = input.required<string>();
  /**
   * Used both for the link's address and for the move on a click, so that the two lead to the same
   * place.
   */
  readonly nextParams = input<Record<string, unknown>>();

  /**
   * The shared settings are spread first, so the callbacks below win over any of the same name.
   */
  protected readonly lazyPhotoConfig: LazyPhotoConfig = {
    ...ONE_PHOTO_EACH,
    // The method takes an object with `photosId`, so the bare id is wrapped. An arrow function
    // keeps `this` when the directive calls it.
    getPhotoCallback: (photosId) => this.teachersService.getTeacherPhoto({ photosId }, PHOTO_SIZE),
    getDefaultPhotoCallback: () => this.teachersService.getDefaultPhoto(),
  };

  /**
   * Without a result yet the list counts as empty, so the template can read its length and shows
   * the row for no matches.
   */
  protected get teachers(): EmployeeRecord[] {
    return this.teachersService.filteredTeachers ?? [];
  }

  /**
   * The same for every row, as it does not say which teacher was chosen. The router gives null
   * when it can build no address, and the link then gets an empty one.
   */
  protected get address(): string {
    return this._stateService.href(this.nextState(), this.nextParams()) ?? '';
  }

  /** The teacher comes first: the page that opens reads whose data to load. */
  protected setActiveTeacher(event: Event, teacher: EmployeeRecord): void {
    // Keeps the browser from following the link itself, so that the router alone makes the move
    // once the teacher is set.
    event.preventDefault();
    this._prTeacherService.currentTeacher = teacher;
    void this._stateService.go(this.nextState(), this.nextParams());
  }
}
