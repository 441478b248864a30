import { Component, computed, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { EstablishmentService } from '../../../core/session/establishment-service';
import { sameId } from '../../../core/utilities/same-id';
import { RecordId } from '../../../schoolday/services/registers-records';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { ReportCardClass, ReportCardTarget } from '../report-card-record';

/** The lessons of one day of a report card, with the targets that the learner is to reach in each. */
@Component({
  selector: 't-report-card',
  imports: [I18nPipe, UiTable],
  templateUrl: './t-report-card.html',
  styleUrl: './t-report-card.scss',
})
export class TReportCard {
  private readonly _establishmentService = inject(EstablishmentService);

  readonly data = input.required<ReportCardClass[]>();
  readonly readonly = input<boolean>();

  /** The day's columns: each lesson may name its targets in an order of its own, or lack one. */
  protected readonly targetTypes = computed(() => {
    const ids = this.data().flatMap(({ targets }) => (targets ?? []).map(({ target_type_id }) => target_type_id));
    return [...new Map(ids.map((id) => [String(id), id])).values()];
  });

  protected targetOf({ targets }: ReportCardClass, typeId: RecordId): ReportCardTarget | undefined {
    return targets?.find(({ target_type_id }) => sameId(target_type_id, typeId));
  }

  protected getCardTargetTypeDescriptionById(typeId: RecordId): string {
    const types = this._establishmentService.establishment?.report_card_target_types ?? [];
    const type = (types as { id: RecordId; description: string }[]).find(({ id }) => sameId(id, typeId));
    return type?.description ?? '';
  }
}
