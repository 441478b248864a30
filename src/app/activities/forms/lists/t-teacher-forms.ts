import { SlicePipe } from '@angular/common';
import { Component, DestroyRef, inject, input, output } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { schoolWordKey } from '../../../people/services/own-names';
import { DateFilter } from '../../../ui/dates/date-filter';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { FormListEntry } from '../form-records';
import { FormsService } from '../forms-service';
import { useSortedForms } from './sort-forms';

/** The forms that a member of staff has sent. */
@Component({
  selector: 't-teacher-forms',
  imports: [ChangeLimitOnScroll, DateFilter, I18nPipe, SlicePipe, SvgUse, UIRouterModule, UiSortButton, UiTable],
  templateUrl: './t-teacher-forms.html',
  styles: `
    .button {
      white-space: nowrap;
    }

    /* Only a form's name may break inside a word. */
    td,
    thead th {
      overflow-wrap: normal;
    }

    @media (740px < width <= 880px) {
      tr > :nth-child(2) {
        display: none;
      }
    }
  `,
})
export class TTeacherForms {
  private readonly _formsService = inject(FormsService);
  private readonly _modalDefaultService = inject(ModalDefaultService);

  readonly forms = input.required<FormListEntry[]>();
  /** An answer was taken back. */
  readonly modified = output<void>();

  private readonly _destroyRef = inject(DestroyRef);
  private readonly _own = ownDialogs();
  protected readonly rows = useSortedForms(() => this.forms());

  protected typeKey({ recipient_type, employees }: FormListEntry): string {
    const isNamed = recipient_type && recipient_type !== 'none';
    // Not every school names the type of a form for staff.
    if (!isNamed && !employees?.total) return 'NOTICEBOARD.NOBODY_YET';
    return schoolWordKey(isNamed ? recipient_type : 'employee');
  }

  protected responsesOf({ learners, employees }: FormListEntry): number {
    return Number(learners?.responses) || Number(employees?.responses) || 0;
  }

  protected openFormModal({ id, learner_id, employee_id }: FormListEntry): void {
    const scope = {
      onInit: () => this._formsService.getForm({ form_id: id, learner_id, employee_id }),
      onModified: () => {
        if (!this._destroyRef.destroyed) this.modified.emit();
      },
    };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-view-forms', scope, { title: 'FORM.VIEW_FORM' }));
  }
}
