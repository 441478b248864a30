import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Opened } from '../../../core/flow/opened';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { SelectsService } from '../../../ui/selects/selects-service';
import { MessageDraft } from '../message-draft';
import { MessageTemplate, TemplateTexts, TemplatesService, templateTypeFor } from './templates-service';

/** Fills the message from one of the templates of its channel. */
@Component({
  selector: 'template-select',
  imports: [BSelect],
  template: `
    <b-select
      label="COMMUNICATOR_TEMPLATE.TEMPLATE"
      placeholder="COMMUNICATOR_TEMPLATE.SELECT_TEMPLATE"
      itemValue="id"
      [items]="templates"
      [value]="(draft().templateLoads.isRunning && asked) || draft().template?.id"
      [isSearchable]="false"
      [isClearable]="true"
      [isDisabled]="!templates.length"
      [infiniteScrollSettings]="paging"
      (valueChange)="selectTemplate($event)"
    />
  `,
  styles: ':host { display: block }',
})
export class TemplateSelect {
  private readonly _templatesService = inject(TemplatesService);
  private _offer: { of: MessageTemplate[] | null; list: MessageTemplate[] } = { of: null, list: [] };
  protected readonly paging = inject(SelectsService).getInfiniteScrollSettings(13, 8);
  /** It counts as chosen once its text stands in the message, so that no other text is saved over it. */
  protected asked: string | null = null;

  readonly draft = input.required<MessageDraft>();

  protected get templates(): MessageTemplate[] {
    const all = this._templatesService.templates;
    if (all !== this._offer.of) {
      const type = templateTypeFor(this.draft().messageType);
      this._offer = { of: all, list: (all ?? []).filter((template) => template.type === type) };
    }
    return this._offer.list;
  }

  protected selectTemplate(id: string | null): void {
    const draft = this.draft();
    const chosen = this.templates.find((template) => template.id === id);
    this.asked = id;
    if (!chosen) {
      draft.templateLoads.drop();
      return apply(draft, null, {});
    }
    draft.templateLoads
      .run(
        () => this._templatesService.getTemplateFromDB(chosen.id, draft.messageType),
        ({ template }) => apply(draft, chosen, template ?? {}),
      )
      .catch(reportFault);
  }
}

/** A template made from an SMS has its text in the subject. */
function apply(draft: MessageDraft, template: MessageTemplate | null, { subject, body }: TemplateTexts): void {
  draft.template = template;
  draft.openedTexts = new Opened<TemplateTexts>({ subject, body });
  draft.subject = draft.isEmail ? (subject ?? null) : null;
  draft.text = (draft.isEmail ? body : body || subject) ?? '';
  draft.getSmsDetails();
}
