import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { CarouselSettings } from '../../screens/shared/b-carousel/carousel-settings';
import { SlTabs } from '../../screens/shared/sliders/sl-tabs/sl-tabs';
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
  imports: [BLoader, BSelect, I18nPipe, LTeachersTimetable, SlTabs, TTimetable, UiEmpty, UiPageContainer],
  template: `
    @let week = service.currentWeek;
    @if (week && !deviceService.isMobileScreen()) {
      <nav class="sheet-tabs" [attr.aria-label]="'DATE_TIMING.DAY' | i18n">
        @for (day of week.days; track $index) {
          <button
            type="button"
            [attr.aria-current]="day === service.currentDay || null"
            (click)="service.updateCurrentDay(day)"
          >
            {{ day.name }}
          </button>
        }
      </nav>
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
            @if (deviceService.isMobileScreen() && week.days; as days) {
              <sl-tabs [days]="days" [config]="slider" [isLoading]="service.loading.isRunning" />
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
  styleUrls: ['../../ui/forms/b-tabs-nav/b-tabs-nav.scss', './b-timetable.scss'],
})
export class BTimetable {
  /** The week is another person's than the one shown. */
  readonly isLoading = input(false);
  protected readonly deviceService = inject(DeviceService);
  protected readonly service = inject(TimetableService);
  protected readonly slider = daySlider(this.service);

  protected changeWeek(week: TimetableWeek): void {
    if (week === this.service.currentWeek) return;
    this.service.updateCurrentWeek(week, this.deviceService.isMobileScreen() ? openingDay(week) : undefined);
  }
}

/** The strip is built anew for each week and after a turn of the device, and then starts at the chosen day. */
function daySlider(service: TimetableService): CarouselSettings {
  return {
    sideStrip: 0,
    hasDots: true,
    get initialSlide() {
      return Math.max(service.currentWeek?.days?.indexOf(service.currentDay!) ?? 0, 0);
    },
    afterChange: (index) => service.updateCurrentDay(service.currentWeek?.days?.[index]),
  };
}
