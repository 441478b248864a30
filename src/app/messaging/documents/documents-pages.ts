import { Component, inject } from '@angular/core';
import { PagePart } from '../../core/routing/page-state';
import { BStudentInfo } from '../../people/shared/b-student-info/b-student-info';
import { DocumentsService } from '../../records/services/documents-service';
import { learnerLoad, loadForLearner } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';

const TOKEN = 'documentsPrepService';
const keptLoad = learnerLoad(TOKEN, ({ get, person }) => get(DocumentsService).openDocuments(person.id));
const freshLoad = learnerLoad(TOKEN, ({ get, person }) => get(DocumentsService).getDocumentsDataFromDb(person.id));

/** The documents of the learner whose data the pages show. */
@Component({
  selector: 'documents',
  imports: [BStudentInfo, PageFrame],
  template: ` <page-frame><b-student-info [data]="shown.value" [status]="shown.status" /></page-frame> `,
})
export class Documents {
  private readonly _documentsService = inject(DocumentsService);
  protected readonly shown = loadForLearner(({ id }) => this._documentsService.getDocuments(id), {
    opensWith: keptLoad,
    onFailure: 'stay',
  });
}

export const documentsPage: PagePart = { component: Documents, resolve: [keptLoad] };

export const studentDocumentsPage: PagePart = {
  views: { studentPage: { component: Documents } },
  resolve: [freshLoad],
};
