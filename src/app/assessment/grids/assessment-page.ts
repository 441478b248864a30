import { Component, inject } from '@angular/core';
import { markTold } from '../../core/faults/faults';
import { PagePart } from '../../core/routing/page-state';
import { PersonRef } from '../../core/session/person-ref';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson, personLoad } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { onArrival } from '../on-arrival';
import { CURRENT, findYear } from './assessment-grids';
import { AssessmentService, GridsOpening } from './assessment-service';
import { BTabs } from './b-tabs/b-tabs';

/** Staff have no grids of their own, and name nobody. */
async function loadGrids(service: AssessmentService, { kind, id }: PersonRef): Promise<GridsOpening> {
  const params = kind === 'learner' ? { learner_id: id } : {};
  return { grids: await service.getAssessmentGridsFromDb(params) };
}

/** Only a learner's page takes year and tab from its address. */
const gridsLoad = personLoad('assessmentPrepService', async ({ get, person, params: { studentId, year, tab } }) => {
  const service = get(AssessmentService);
  if (!studentId) return loadGrids(service, person);
  const grids = await service.getAssessmentGridsFromDb({ learner_id: studentId });
  if (year && year !== CURRENT && !findYear(year, service.yearGroups)) throw markTold(new Error('No such year'));
  return { grids, year, tab };
});

/** The assessment grids of the learner whose data the pages show. */
@Component({
  selector: 'assessment',
  imports: [BLoader, BTabs, PageFrame, PrChildSelector, UiPageContainer],
  template: `
    <page-frame>
      <pr-child-selector />
      <ui-page-container padded>
        @if (opening.status === 'loading') {
          <b-loader />
        } @else {
          <b-tabs [opening]="opening.value" />
        }
      </ui-page-container>
    </page-frame>
  `,
})
export class Assessment {
  private readonly _assessmentService = inject(AssessmentService);

  protected readonly opening = loadForPerson((person) => loadGrids(this._assessmentService, person), {
    opensWith: gridsLoad,
  });
}

const loads: PagePart = {
  resolve: [gridsLoad],
  onExit: (transition) =>
    onArrival(transition, 'leave', () =>
      transition.injector().get<AssessmentService>(AssessmentService).initValues(true),
    ),
};

export const assessmentPage: PagePart = { ...loads, component: Assessment };

export const studentAssessmentPage: PagePart = { ...loads, views: { studentPage: { component: Assessment } } };
