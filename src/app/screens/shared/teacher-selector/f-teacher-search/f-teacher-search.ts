/*
 * Narrows the list of teachers as a name is typed and, where `data` is given, keeps the day of the
 * page in step with the address. The result of the search is stored in TeachersService, from which
 * LTeachers draws its rows. A day picked in the calendar goes through `scope` to `_goToDay`, which
 * writes it to the address; ngOnInit reads it from there.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { RequestService } from '../../../../core/request/request-service';
import { TeachersService } from '../../../../people/services/teachers-service';
import { dayjs } from '../../../../ui/dates/dates';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { BTitle } from '../../../../ui/forms/b-title/b-title';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { fullName } from '../../../../ui/pipes/people-filters';
import { MenuService } from '../../../services/menu-service';
import { DayChoice, openCalendar } from '../day-choice';

/** Finds a colleague by name; on the registers pages it also sets the day. */
@Component({
  selector: 'f-teacher-search',
  imports: [BInputContainer, BTitle, SvgUse, WithFloatLabel],
  templateUrl: './f-teacher-search.html',
  styleUrl: '../pr-teacher/pr-teacher.scss',
})
export class FTeacherSearch implements OnInit {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _requestService = inject(RequestService);
  private readonly _stateService = inject(StateService);
  protected readonly menuService = inject(MenuService);
  protected readonly teachersService = inject(TeachersService);

  /** A translation key. */
  readonly name = input.required<string>();
  readonly backLink = input('');
  readonly data = input<{ date: DayChoice['date']; setDate: (date: Date) => void } | null>();

  /**
   * `data` is read when a function is called, so each one sees the latest value. It must be set by
   * then, so the calendar is only for pages that pass it.
   */
  protected readonly scope: DayChoice['calendarScope'] = {
    getDate: () => this.data()!.date.value,
    setDate: (date) => this.data()!.setDate(date),
    handleClick: ({ date }) => this._goToDay(date),
  };

  ngOnInit(): void {
    // Text and result are kept in the service and not here, so both are reset together; otherwise
    // an earlier search could still narrow the list.
    this.teachersService.teachersFullNameSubString = '';
    this.teachersService.filteredTeachers = this.teachersService.teachers;
    const data = this.data();
    if (!data) return;
    // Parsed strictly: 2025-03-07 is taken, while 2025-3-7, like a missing date, leads to today.
    const named = dayjs(this._globals.params['date'], 'YYYY-MM-DD', true);
    const day = named.isValid() ? named : dayjs();
    // Compared by day, so 08:00 and 15:00 of one day count as equal and `setDate` is not called.
    if (!day.isSame(data.date.value, 'day')) data.setDate(day.toDate());
  }

  protected searchTeacher(text: string): void {
    this.teachersService.teachersFullNameSubString = text;
    this.teachersService.filteredTeachers = fullName(this.teachersService.teachers ?? [], text);
  }

  protected chooseDate(): void {
    openCalendar(this._modalDefaultService, this.scope);
  }

  private _goToDay(day: Date): void {
    // UI-Router keeps the fragment of the address under '#'. It is left out, and the other
    // parameters go along, so that only the day changes.
    const { '#': _hash, ...params } = this._globals.params;
    const date = this._requestService.getDateToRequest(day);
    void this._stateService.go(this._globals.current.name!, { ...params, date });
  }
}
