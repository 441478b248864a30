import { Component, OnDestroy, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { SeatingPlanService, SeatingPlanSummary } from '../../shared/seating/seating-plan-service';
import { SeatingPlanRecord } from '../plan-records';

const keysToSkip = ['room_id'];

/** The seating plans in which a learner has a place; the school decides on the columns. */
@Component({
  selector: 't-student-seating-plans',
  imports: [I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  template: `
    <ui-table variant="fullPage" transformToCards>
      <table>
        <thead>
          <tr>
            @for (item of headerItems; track item.key) {
              <th scope="col" [uiSortButton]="item.key" [sorts]="plans">{{ item.label | i18n }}</th>
            }
            <th scope="col" uiSortButton="room_id" [sorts]="plans">
              {{ 'SEATING_PLAN.SEATING_PLAN' | i18n }}
            </th>
          </tr>
        </thead>
        <tbody>
          @for (plan of plans.items; track plan) {
            <tr>
              @for (item of headerItems; track item.key) {
                <td [attr.data-title]="item.label | i18n">{{ plan[item.key] }}</td>
              }
              <td>
                @if (plan.room_id) {
                  <button type="button" class="button" (click)="open(plan.room_id)">
                    <svg-use name="eyes" />
                    {{ 'SEATING_PLAN.VIEW_SEATING_PLAN' | i18n }}
                  </button>
                }
              </td>
            </tr>
          } @empty {
            <tr>
              <td><ui-empty /></td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: `
    /* A title keeps its words whole. */
    thead > tr > th[scope] {
      overflow-wrap: break-word;
    }
  `,
})
export class TStudentSeatingPlans implements OnInit, OnDestroy {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _seatingPlanService = inject(SeatingPlanService);
  private readonly _opening = new Latest();

  readonly studentSeatingPlans = input.required<SeatingPlanSummary[]>();

  protected headerItems: { key: string; label: string }[] = [];
  protected readonly plans = useSortableItems(() => this.studentSeatingPlans(), { startsAfresh: true });

  ngOnInit(): void {
    this.headerItems = Object.keys(this.studentSeatingPlans()[0] ?? {})
      .filter((key) => !keysToSkip.includes(key))
      .map((key) => ({ key, label: `SEATING_PLAN.${key.toUpperCase()}` }));
    if (this.headerItems.length) this.plans.requestSort(this.headerItems[0].key);
  }

  protected async open(roomId: string | number): Promise<void> {
    const load = async () =>
      this._seatingPlanService.createRecord(await this._seatingPlanService.getSeatingPlanById(roomId));
    const show = (seatingPlan: SeatingPlanRecord) =>
      this._modalDefaultService.showModalWithTemplates(
        'modal-view-seating',
        { seatingPlan, viewMode: true },
        {
          title: 'SEATING_PLAN.SEATING_PLAN_CAPITALISE',
          about: [seatingPlan.group?.name, seatingPlan.room.long_name].filter(Boolean).join(', '),
        },
      );
    await this._opening.run(load, show).catch(reportFault);
  }

  ngOnDestroy(): void {
    this._opening.drop();
  }
}
