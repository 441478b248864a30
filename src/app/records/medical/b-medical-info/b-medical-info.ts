import { Component, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { DocumentFiles } from '../../parts/document-files';
import { RecordTable } from '../../parts/record-table';
import { MedicalDetails } from '../medical-data-service';

/** A medical record. A list that the school sends empty keeps its heading: it says that there is nothing of the kind. */
@Component({
  selector: 'b-medical-info',
  imports: [ColonPipe, DocumentFiles, I18nPipe, RecordTable, SvgUse, UiTable],
  templateUrl: './b-medical-info.html',
  styleUrls: ['../../parts/record-block.scss', './b-medical-info.scss'],
})
export class BMedicalInfo {
  readonly data = input<MedicalDetails | null>();
}
