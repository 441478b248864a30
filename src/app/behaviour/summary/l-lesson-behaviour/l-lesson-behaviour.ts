/*
 * Draws one chart for each lesson entry, headed by its subject, or an empty notice when there are
 * none. The counts arrive keyed by mark code; they are keyed anew by the names in the register's
 * marks and handed to GraphsService. The marks are copied into a signal at every check, so that
 * the charts follow them.
 */
import { Component, DoCheck, computed, inject, input, signal } from '@angular/core';
import { RegistersService } from '../../../schoolday/services/registers-service';
import { BGraph } from '../../../ui/charts/b-graph/b-graph';
import { GraphsService } from '../../../ui/charts/graphs-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { LessonBehaviourEntry } from '../../services/behaviour-records';

const BEHAVIOUR_PALETTE = 1;

/** How a learner's lesson marks are spread, subject by subject. */
@Component({
  selector: 'l-lesson-behaviour',
  imports: [BGraph, UiEmpty],
  template: `
    @for (lesson of charts(); track $index) {
      <section>
        <h2>{{ lesson.subject || '-' }}</h2>
        <b-graph [chartData]="lesson.chart" />
      </section>
    } @empty {
      <ui-empty />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 14rem), 1fr));
      gap: var(--s6);
      padding: var(--s5);
    }

    h2 {
      margin-block-end: var(--s3);
      font-size: var(--t-lead);
      overflow-wrap: anywhere;
    }

    ui-empty {
      grid-column: 1 / -1;
    }
  `,
})
export class LLessonBehaviour implements DoCheck {
  private readonly _graphsService = inject(GraphsService);
  private readonly _registersService = inject(RegistersService);
  /** They may come after the page. */
  private readonly _codes = signal(this._registersService.marks);

  readonly lessons = input.required<readonly LessonBehaviourEntry[]>();

  /**
   * Depends on the marks as well as on the lessons, because `_nameOf` reads the signal; marks that
   * come late therefore rename the codes in charts already drawn.
   */
  protected readonly charts = computed(() =>
    this.lessons().map(({ subject, values }) => {
      const named = Object.entries(values ?? {}).map(([code, count]) => [this._nameOf(code), count]);
      return { subject, chart: this._graphsService.handleChartData(Object.fromEntries(named), BEHAVIOUR_PALETTE) };
    }),
  );

  /**
   * Setting the same object again notifies nobody, so the charts are rebuilt only when the service
   * holds another one.
   */
  ngDoCheck(): void {
    this._codes.set(this._registersService.marks);
  }

  private _nameOf(code: string): string {
    // The code itself stands in while the marks are missing, when no entry has it, or when its
    // name is empty.
    return this._codes()?.lesson_codes?.find((entry) => entry.code === code)?.name || code;
  }
}
