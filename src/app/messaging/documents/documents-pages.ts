import { Component, inject } from '@angular/core';
import { PagePart } from '../../core/routing/page-state';
import { BStudentInfo } from '../../people/shared/b-student-info/b-student-info';
import { DocumentsService } from '../../records/services/documents-service';
import { loadForPerson, personLoad } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';

const TOKEN = 'documentsPrepService';
const keptLoad = personLoad(TOKEN, ({ get, id }) => get(DocumentsService).getDocuments(id));
const freshLoad = personLoad(TOKEN, ({ get, id }) => get(DocumentsService).getDocumentsDataFromDb(id));

/** The documents of the learner whose data the pages show. */
@Component({
  selector: 'documents',
  imports: [BStudentInfo, PageFrame],
  template: `<page-frame><b-student-info [data]="shown.status === 'failed' ? [] : shown.value" /></page-frame>`,
})
export class Documents {
  private readonly _documentsService = inject(DocumentsService);
  protected readonly shown = loadForPerson((id) => this._documentsService.getDocuments(id), {
    opensWith: keptLoad,
    onFailure: 'stay',
  });
}

export const documentsPage: PagePart = { component: Documents, resolve: [keptLoad] };

export const studentDocumentsPage: PagePart = {
  views: { studentPage: { component: Documents } },
  resolve: [freshLoad],
};
