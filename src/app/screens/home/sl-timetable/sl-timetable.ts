import { Component, DoCheck, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { StatusLesson, StatusService } from '../../../core/session/status-service';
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
})
export class SlTimetable implements DoCheck {
  private readonly _statusService = inject(StatusService);
  private _isFilled = false;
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

  /** The first report fills the strip; later ones would move it under the finger. */
  ngDoCheck(): void {
    const { status } = this._statusService;
    if (this._isFilled || !status) return;
    this._isFilled = true;
    const { current, next } = status.lessons ?? {};
    this.lessons = [
      ...(current ? [Object.assign(current, { isNow: true })] : []),
      ...(next ? [Object.assign(next, { isNow: false })] : []),
    ];
  }
}
