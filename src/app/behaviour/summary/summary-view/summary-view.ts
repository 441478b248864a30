/*
 * Loads the summary of a person and hands the records to the student summary. The load yields just
 * the learner's id; with that id and the kind, the template reads the records that the data
 * service holds, or passes an empty object if there are none.
 */
import { Component, Injector, OnInit, inject, input, runInInjectionContext } from '@angular/core';
import { PersonData, loadForPerson } from '../../../screens/services/load-for-person';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { RecordKind } from '../../services/behaviour-records';
import { LStudentSummary } from '../l-student-summary/l-student-summary';
import { SummaryLoads, summaryLoads } from '../summary-loads';

/** Shows the summary of whoever is looked at; for another child it starts anew. */
@Component({
  selector: 'summary-view',
  imports: [BLoader, LStudentSummary, UiPageContainer],
  template: `
    @if (person.value; as shown) {
      <l-student-summary
        [kind]="kind()"
        [learnerId]="shown.learnerId"
        [data]="loads.held(kind(), shown.learnerId) ?? {}"
      />
    } @else if (person.status === 'loading') {
      <ui-page-container><b-loader class="_page" /></ui-page-container>
    }
  `,
})
export class SummaryView implements OnInit {
  private readonly _injector = inject(Injector);
  protected readonly loads = inject(SummaryLoads);

  readonly kind = input.required<RecordKind>();

  protected person!: PersonData<{ learnerId: string | null }>;

  ngOnInit(): void {
    // A required input cannot be read in the constructor, so the load is set up here, for the kind
    // of that moment.
    const kind = this.kind();
    // ngOnInit runs outside an injection context, so the kept injector supplies one for
    // loadForPerson.
    this.person = runInInjectionContext(this._injector, () =>
      loadForPerson((person) => this.loads.load(kind, person), { opensWith: summaryLoads[kind] }),
    );
  }
}
