import { Component, DoCheck, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { StatusLesson, StatusService, StatusSnapshot } from '../../../core/session/status-service';
import { isEqual } from '../../../core/utilities/is-equal';
import { BCarousel } from '../../shared/b-carousel/b-carousel';
import { CarouselSettings } from '../../shared/b-carousel/carousel-settings';

/** A lesson with the mark that tells the one going on from the next. */
type MarkedLesson = StatusLesson & { isNow: boolean };

/** The lesson going on and the next one, on a phone's home page. */
@Component({
  selector: 'sl-timetable',
  imports: [BCarousel, I18nPipe],
  templateUrl: './sl-timetable.html',
  styleUrl: './sl-timetable.scss',
  host: {
    '[class._coming]': '!_report',
    '[class._held]': 'isHeld',
    '(pointerdown)': 'isHeld = true',
    '(pointerup)': 'isHeld = false',
    '(pointercancel)': 'isHeld = false',
    '(pointerleave)': 'isHeld = false',
  },
})
export class SlTimetable implements DoCheck {
  private readonly _statusService = inject(StatusService);
  protected _report: StatusSnapshot | null = null;
  /** A finger is on the strip, which must not change under it. */
  protected isHeld = false;
  protected lessons: MarkedLesson[] = [];
  protected isLastSlide = false;
  protected readonly settings: CarouselSettings = {
    sideStrip: 70,
    narrower: [
      { below: 401, sideStrip: 60 },
      { below: 361, sideStrip: 50 },
      { below: 331, sideStrip: 40 },
    ],
    beforeChange: ({ slides, from }) => (this.isLastSlide = slides === from + 1),
  };

  ngDoCheck(): void {
    const { status } = this._statusService;
    if (this.isHeld || !status || status === this._report) return;
    this._report = status;
    const { current, next } = status.lessons ?? {};
    const lessons = [
      ...(current ? [Object.assign(current, { isNow: true })] : []),
      ...(next ? [Object.assign(next, { isNow: false })] : []),
    ];
    // Other lessons start the strip anew.
    if (isEqual(lessons, this.lessons)) return;
    this.lessons = lessons;
    this.isLastSlide = false;
  }
  protected placeOf({ room, teachers }: MarkedLesson): string {
    return [room?.name, teachers].filter(Boolean).join(' / ');
  }
}
