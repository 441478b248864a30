import { Component, inject, input, output } from '@angular/core';
import { LanguageService } from '../../../core/i18n/language-service';
import { StatusLesson } from '../../../core/session/status-service';
import { CardConfig, CardData, CardTap } from '../footer-card';
import { PrCouple } from '../pr-couple/pr-couple';

/** The lesson going on, or the next one; a tap opens the timetable. */
@Component({
  selector: 'pr-lesson',
  imports: [PrCouple],
  template: '<pr-couple [config]="config()" [data]="data" />',
})
export class PrLesson {
  private readonly _languageService = inject(LanguageService);

  readonly isNext = input(false);
  readonly lesson = input<StatusLesson | null>();
  readonly callback = output<CardTap>();

  private readonly _callback = (event: Event) => this.goToTimetable(event);
  private readonly _current: CardConfig = {
    background: 'linear-gradient(135deg, #1eafb2, #1eb39e)',
    svgName: 'current',
    callback: this._callback,
  };
  private readonly _next: CardConfig = {
    background: 'linear-gradient(135deg, #ebae3d, #ebc33d)',
    svgName: 'next',
    turns: true,
    callback: this._callback,
  };

  protected readonly config = () => (this.isNext() ? this._next : this._current);

  protected get data(): CardData {
    const { teaching_group: group, room, teachers = '' } = this.lesson() ?? {};
    return {
      title: this._languageService.translate(this.isNext() ? 'TIMETABLE.NEXT_LESSON' : 'TIMETABLE.CURRENT_LESSON'),
      body: [group?.subject, group?.name].filter(Boolean).join(' - '),
      footer: [room?.name, teachers].filter(Boolean).join(' / '),
    };
  }

  protected goToTimetable(event: Event): void {
    this.callback.emit({ e: event, config: { state: 'timetable.list' } });
  }
}
