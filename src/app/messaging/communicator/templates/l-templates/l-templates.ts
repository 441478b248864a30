/*
 * Shows the templates held by the shared TemplatesService and lets a row be shared, taken back or
 * deleted. Opening it starts a fresh read of the list. Both changes run as an action of the row's
 * template, and the service alters its own list after the request has succeeded, so this component
 * keeps no copy.
 */
import { Component, inject } from '@angular/core';
import { Actions } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { Busy } from '../../../../ui/forms/busy';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { injectDeletionQuestion } from '../../../../ui/modals/deletion-question';
import { RowAction } from '../../../../ui/tables/row-action';
import { UiTable } from '../../../../ui/tables/ui-table/ui-table';
import { MessageTemplate, TemplatesService } from '../templates-service';

/** All templates; one's own can be shared and deleted. */
@Component({
  selector: 'l-templates',
  imports: [BLoader, Busy, I18nPipe, RowAction, UiEmpty, UiTable],
  templateUrl: './l-templates.html',
  styles: `
    .icon-button:disabled {
      opacity: 0.45;
    }
    @media (width <= 740px) {
      .modal__body {
        padding-inline: 0;
      }
    }
  `,
})
export class LTemplates {
  private readonly _askToDelete = injectDeletionQuestion();
  protected readonly templatesService = inject(TemplatesService);
  protected readonly changes = new Actions<MessageTemplate>();

  constructor() {
    void this.templatesService.readAgain();
  }

  /**
   * The new value is worked out before the request, while the entry itself is switched by
   * updateTemplate after the reply; a failed request leaves the row as it was. No texts are
   * passed, so name and wording are untouched.
   */
  protected updateGlobalPropertyOfTemplate(template: MessageTemplate): void {
    const global = !template.global;
    void this.changes.of(template).run(() => this.templatesService.updateTemplate(template.id, global));
  }

  protected async deleteTemplate(template: MessageTemplate): Promise<void> {
    // A refusal ends here, before an action is started for the template.
    if (!(await this._askToDelete(template.name))) return;
    await this.changes.of(template).run(() => this.templatesService.removeTemplate(template.id), {
      reload: () => this.templatesService.getTemplatesFromDB(),
    });
  }
}
