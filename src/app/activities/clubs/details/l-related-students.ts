import { SlicePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { DateFilter } from '../../../ui/dates/date-filter';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { YearGroupIdFilter } from '../../../ui/pipes/year-group-id-filter';
import { ClubLearner } from '../../services/club-records';

/** A club's members, and how often each has come. */
@Component({
  selector: 'l-related-students',
  imports: [
    BPhoto,
    ChangeLimitOnScroll,
    DateFilter,
    I18nPipe,
    LazyPhoto,
    PhotoElement,
    SlicePipe,
    UiEmpty,
    YearGroupIdFilter,
  ],
  template: `
    <ul
      #rows="changeLimitOnScroll"
      class="modal__rows"
      [lazyPhoto]="photos"
      [changeLimitOnScroll]="{ startCount: 8, increaseBy: 30 }"
      [limit]="students().length"
    >
      @for (student of students() | slice: 0 : rows.counter; track student) {
        @let seen = student.attendance;
        <li>
          <div class="person" [photoElement]="student">
            <b-photo [photo]="student.photo" [forename]="student.forename" [surname]="student.surname" />
            <div>
              <bdi>{{ student.forename }} {{ student.surname }}</bdi>
              <small>
                {{ student.year_group_id | yearGroupIdFilter: 'year' }},
                {{ student.form_group_id | yearGroupIdFilter: 'form' }}
              </small>
              <small>
                {{
                  'ATTENDANCE.ACTUAL_POSSIBLE_SESSIONS'
                    | i18n: { ACTUAL: seen?.actual || 0, POSSIBLE: seen?.possible || '-' }
                }}
                @let last = seen?.last_attended | date: 'dd/MM/yyyy';
                · {{ (last ? 'ATTENDANCE.LAST_SESSION' : 'ATTENDANCE.NEVER_ATTENDED') | i18n: { DATE: last } }}
              </small>
            </div>
          </div>
        </li>
      } @empty {
        <li><ui-empty [text]="emptyMessage()" /></li>
      }
    </ul>
  `,
  styleUrl: '../../../people/shared/person.scss',
})
export class LRelatedStudents {
  readonly students = input.required<ClubLearner[]>();
  /** A translation key. */
  readonly emptyMessage = input.required<string>();

  protected readonly photos = learnerPhotos();
}
