import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { CarouselSettings } from '../../screens/shared/b-carousel/carousel-settings';
import { OwnTabs } from '../../screens/shared/own-tabs/own-tabs';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { DeviceService } from '../../ui/layout/device-service';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { LTeachersTimetable } from './l-teachers-timetable';
import { TTimetable } from './t-timetable';
import { TimetableWeek, openingDay } from './timetable-rules';
import { TimetableService } from './timetable-service';

/** The tabs of a week's days, and the sheet with the choice of the week and the day's lessons. */
@Component({
  selector: 'b-timetable',
  imports: [BLoader, BSelect, LTeachersTimetable, NgTemplateOutlet, OwnTabs, TTimetable, UiEmpty, UiPageContainer],
  template: `
    @let week = service.currentWeek;
    @let isPhone = deviceService.isMobileScreen();
    <ng-template #dayTabs>
      @if (week?.days; as days) {
        <sl-tabs
          label="DATE_TIMING.DAY"
          [days]="days"
          [index]="days.indexOf(service.currentDay!)"
          [config]="strip"
          [isLoading]="service.loading.isRunning"
          (onChange)="service.updateCurrentDay($event.tab)"
        />
      }
    </ng-template>
    @if (!isPhone) {
      <ng-container [ngTemplateOutlet]="dayTabs" />
    }
    <ui-page-container padded>
      <ng-content />
      @if (week || service.timetableUsers.length) {
        <div class="choice">
          @if (week) {
            <b-select
              label="DATE_TIMING.WEEK"
              [items]="service.weeks"
              [value]="week"
              [isSearchable]="false"
              (valueChange)="changeWeek($event)"
            />
            @if (isPhone) {
              <ng-container [ngTemplateOutlet]="dayTabs" />
            }
          }
          @if (service.timetableUsers.length) {
            <l-teachers-timetable />
          }
        </div>
      }
      @if (isLoading() || service.loading.isRunning) {
        <b-loader class="_page" />
      } @else if (service.periods.length) {
        <t-timetable />
      } @else {
        <ui-empty
          icon="timetable"
          [text]="service.timetables.length ? 'COMMON.NO_DATA' : 'ERROR_NOTIFICATION.NOT_LOADED'"
        />
      }
    </ui-page-container>
  `,
  styleUrl: './b-timetable.scss',
})
export class BTimetable {
  /** The week is another person's than the one shown. */
  readonly isLoading = input(false);
  protected readonly deviceService = inject(DeviceService);
  protected readonly service = inject(TimetableService);
  protected readonly strip: CarouselSettings = { sideStrip: 0, hasDots: true };

  protected changeWeek(week: TimetableWeek): void {
    if (week === this.service.currentWeek) return;
    this.service.updateCurrentWeek(week, this.deviceService.isMobileScreen() ? openingDay(week) : undefined);
  }
}
