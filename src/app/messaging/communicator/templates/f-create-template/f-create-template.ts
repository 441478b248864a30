/*
 * Saves the composer's subject and body as a named template in two requests: one makes the
 * template, the next gives it its texts. The id from the first is kept in the component, so a try
 * after a failed second request goes on with the same template instead of making another.
 * Afterwards the shared list is read again and the user is told.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Creation } from '../../../../core/flow/creation';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BCheckbox } from '../../../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { TemplatesService } from '../templates-service';

/** Keeps the message in the composer as a template, under a name. */
@Component({
  selector: 'f-create-template',
  imports: [BCheckbox, BInputContainer, EditForm, I18nPipe, WithFloatLabel],
  templateUrl: './f-create-template.html',
})
export class FCreateTemplate {
  private readonly _notificationService = inject(NotificationService);
  private readonly _templatesService = inject(TemplatesService);
  /** Of a template that was made, but whose text did not arrive. */
  private _templateId: string | undefined;

  readonly subject = input.required<string | null>();
  readonly body = input.required<string>();
  readonly type = input.required<string>();

  protected name = '';
  protected global = false;
  /**
   * The name is what a template is recognised by here: known gives the list as it stands, read
   * fetches it afresh and keeps the entries with that name.
   */
  private readonly _creating = new Creation<string>({
    known: () => this._templatesService.templates,
    read: async (name) => {
      await this._templatesService.getTemplatesFromDB();
      return (this._templatesService.templates ?? []).filter((template) => template.name === name);
    },
  });

  protected async createTemplate(): Promise<void> {
    const { name, global, _templatesService: templates } = this;
    const texts = { name, subject: this.subject(), body: this.body() };
    // The texts are no part of the creating request; they follow with updateTemplate, which leaves
    // out empty ones.
    const template = { name, global, type: this.type() };
    // A second try gives it its text, whatever it was called in the first one.
    this._templateId ??=
      (await this._creating.send(name, (once) => templates.createTemplate(template, once)))?.template_id ??
      String(this._creating.found!.id);
    await templates.updateTemplate(this._templateId, global, texts);
    // By now the template and its texts are stored, so a list that fails to load is merely
    // reported and the success message still appears.
    await templates.getTemplatesFromDB().catch(reportFault);
    this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.TEMPLATE_CREATED' });
  }
}
