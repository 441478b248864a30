/*
 * Offers to store the draft's subject and body, either through the dialog for a new template or by
 * writing over the template that the draft was filled from. Creating just hands the texts to a
 * modal. Updating asks first, then reads the list again, saves through the draft's openedTexts,
 * and refreshes the list at the end.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../ui/layout/device-service';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { MessageDraft } from '../message-draft';
import { TemplatesService, templateTypeFor } from './templates-service';

/** Keeps the message as a new template, or as the user's own one that it was made from. */
@Component({
  selector: 'template-buttons',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (canUpdate) {
      <button type="button" class="button _quiet" [disabled]="!draft().hasContent" (click)="openUpdateTemplateModal()">
        {{ 'COMMUNICATOR_TEMPLATE.UPDATE_TEMPLATE' | i18n }}
      </button>
    }
    <button type="button" class="button _quiet" [disabled]="!draft().hasContent" (click)="openCreateTemplateModal()">
      <svg-use name="plus" class="_small" />
      {{
        (device.isMobileScreen() ? 'COMMUNICATOR_TEMPLATE.TEMPLATE' : 'COMMUNICATOR_TEMPLATE.CREATE_TEMPLATE') | i18n
      }}
    </button>
  `,
  styles: ':host { display: flex; flex-wrap: wrap; gap: var(--s2) }',
})
export class TemplateButtons {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _templatesService = inject(TemplatesService);
  protected readonly device = inject(DeviceService);

  readonly draft = input.required<MessageDraft>();

  /**
   * Shown for e-mails alone, and isOwn is false for a missing template, which is what lets
   * openUpdateTemplateModal rely on there being one.
   */
  protected get canUpdate(): boolean {
    return this.draft().isEmail && this._templatesService.isOwn(this.draft().template);
  }

  protected openCreateTemplateModal(): void {
    const { subject, body, messageType } = this.draft();
    this._modalDefaultService.showModalWithTemplates(
      'modal-create-template',
      { subject, body, type: templateTypeFor(messageType) },
      { title: 'COMMUNICATOR_TEMPLATE.CREATE_TEMPLATE' },
    );
  }

  protected openUpdateTemplateModal(): void {
    // The texts are taken now, so what gets saved is the message as it stood when the dialog was
    // opened.
    const { template, openedTexts, subject, body, messageType } = this.draft();
    // It may have been shared, taken back or renamed since it was chosen.
    const listed = () => this._templatesService.templates?.find(({ id }) => id === template!.id) ?? template!;
    void this._modalDefaultService.confirm({
      title: 'ACTION_WORD.CONFIRM',
      message: 'COMMUNICATOR_TEMPLATE.CONFIRM_TEMPLATE_UPDATE',
      params: { NAME: listed().name },
      // The order matters: listed is called once for the question and again after the reload, so
      // the save uses the latest name and sharing. If that reload fails, the error leaves this
      // function before anything is written.
      onYes: async () => {
        await this._templatesService.getTemplatesFromDB();
        const { id, name, global } = listed();
        await openedTexts.save(
          { subject, body },
          {
            // Gives the stored texts as they are at this moment, reduced to the two fields being
            // saved; without a template in the reply the result is undefined.
            read: async () => {
              const { template: now } = await this._templatesService.getTemplateFromDB(id, messageType);
              return now && { subject: now.subject, body: now.body };
            },
            // The request carries the sharing flag and the name as well, so both come from the
            // fresh entry; older values would undo a colleague's or another tab's change.
            write: (texts) => this._templatesService.updateTemplate(id, global, { name, ...texts }),
          },
        );
        // The texts are already saved here, so a failing refresh is reported and does not make the
        // update count as failed.
        await this._templatesService.getTemplatesFromDB().catch(reportFault);
      },
    });
  }
}
