/*
 * Shows one opened behaviour or achievement record as a list of names and values. SingleRecord
 * finds the record for the given kind, and the imported pipes turn its ids into words with the
 * school's lists. The constructor also keeps watch on the person looked at, and leaves for the
 * parent state once that is somebody else.
 */
import { Component, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { isSamePerson } from '../../../core/session/person-ref';
import { UserService } from '../../../core/session/user-service';
import { loadForPerson } from '../../../screens/services/load-for-person';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { RecordKind } from '../../services/behaviour-records';
import { isPointsVisible } from '../../summary/summary-rows';
import {
  AchievementActivityFilter,
  BehaviourAction,
  BehaviourStatus,
  BehaviourTeacher,
  LocationFilter,
} from '../lookup-pipes';
import { SingleRecord } from '../single-record';

/** The details of the opened record. */
@Component({
  selector: 'b-student-summary-full',
  imports: [AchievementActivityFilter, BehaviourAction, BehaviourStatus, BehaviourTeacher, I18nPipe, LocationFilter],
  templateUrl: './b-student-summary-full.html',
  styles: `
    dl {
      display: grid;
      grid-template-columns: minmax(0, 2fr) minmax(0, 3fr);
      margin: 0;
      padding: 0 var(--inset) var(--s4);
    }

    dt,
    dd {
      margin: 0;
      padding-block: var(--s3);
      border-block-start: 1px solid var(--rule);
      overflow-wrap: anywhere;
    }

    dt {
      color: var(--ink-soft);
    }

    .lines {
      white-space: pre-line;
    }

    /* With large text each value stands below its name. */
    @media (width <= 340px) {
      dl {
        grid-template-columns: minmax(0, 1fr);
      }

      dt {
        padding-block-end: 0;
      }

      dd {
        padding-block-start: 0;
        border: 0;
      }
    }
  `,
})
export class BStudentSummaryFull {
  /**
   * Read once at creation: an object that the service puts there later isn't seen here.
   */
  protected readonly lookups = inject(BehaviourDataService).behaviourAchievementLookups;
  protected readonly singleRecord = inject(SingleRecord);
  protected readonly isPointsVisible = isPointsVisible;

  /**
   * Can't be read in the constructor, where a required input has no value yet.
   */
  readonly kind = input.required<RecordKind>();

  /** A parent who turns to another child gets that child's summary. */
  constructor() {
    const stateService = inject(StateService);
    const globals = inject(UIRouterGlobals);
    // Taken once, so it stays the person for whom the page was opened, and each later person is
    // compared with it.
    const owner = inject(UserService).user?.shownPerson;
    loadForPerson(async (person) => {
      // The state is read at the time of the move, and its data must have `parentState`.
      if (!isSamePerson(person, owner)) void stateService.go(globals.current.data.parentState);
    });
  }
}
