/*
 * Lets the user pick a template of the draft's channel and puts its texts into the draft. A choice
 * starts a load on the draft, and the loaded texts pass through _take, which asks before typed
 * words are replaced, and then apply, which writes them. Until that is done the select shows the
 * asked id; afterwards it follows the draft's own template. Clearing the select takes the same way
 * with the draft's opening texts.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Opened } from '../../../core/flow/opened';
import { UNSEEN } from '../../../core/request/once';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { SelectsService } from '../../../ui/selects/selects-service';
import { MessageSending } from '../../services/message-sending';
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
      [value]="((draft().templateLoads.isRunning || isAsking) && asked) || draft().template?.id"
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
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _sending = inject(MessageSending);
  private readonly _templatesService = inject(TemplatesService);
  /**
   * The filtered list, and the service's array that it was made from.
   */
  private _offer: { of: MessageTemplate[] | null; list: MessageTemplate[] } = { of: null, list: [] };
  protected readonly paging = inject(SelectsService).getInfiniteScrollSettings(13, 8);
  /** It counts as chosen once its text stands in the message, so that no other text is saved over it. */
  protected asked: string | null = null;
  /**
   * Keeps the asked id on show while the question is open; after a refusal the select falls back
   * to the template still set on the draft.
   */
  protected isAsking = false;

  readonly draft = input.required<MessageDraft>();

  constructor() {
    void this._templatesService.readAgain();
  }

  protected get templates(): MessageTemplate[] {
    const all = this._templatesService.templates;
    // Compared by identity, which works because the service assigns a new array on each load or
    // removal. In between, the select gets the same list object instead of a new one at every
    // check. Before the first load both sides are null and the empty list is returned.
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
      // A load still under way must not bring its text in after the choice has been cleared.
      draft.templateLoads.drop();
      return void this._take(draft, null, draft.opening);
    }
    // Not awaited, so that the text does not have to wait for the variables.
    void this._learnVariables(draft);
    draft.templateLoads
      .run(
        () => this._templatesService.getTemplateFromDB(chosen.id, draft.messageType),
        ({ template }) => void this._take(draft, chosen, template ?? {}),
      )
      .catch(reportFault);
  }

  /** What was typed is gone once a template stands in its place. */
  private async _take(draft: MessageDraft, template: MessageTemplate | null, texts: TemplateTexts): Promise<void> {
    const put = () => apply(draft, template, texts);
    // With nothing typed there is nothing to lose, so the texts go in without a question.
    if (!draft.typed.isChanged) return put();
    this.isAsking = true;
    await this._modalDefaultService.confirm({
      title: 'ACTION_WORD.CONFIRM',
      message: 'COMMUNICATOR_TEMPLATE.REPLACE_TYPED',
      signal: draft.signal,
      onYes: put,
    });
    this.isAsking = false;
  }

  /** They tell which words of a template the school fills in. A message can go out without them. */
  private async _learnVariables(draft: MessageDraft): Promise<void> {
    // For a reply no variables are requested.
    if (draft.recipientsData.isReply) return;
    try {
      // Asked for once per draft: later choices find the value set and send no request.
      draft.variables ??= await this._sending.messageVariables(draft.recipientsData, UNSEEN);
    } catch (failure) {
      reportFault(failure);
    }
  }
}

/** A template made from an SMS has its text in the subject. */
function apply(draft: MessageDraft, template: MessageTemplate | null, { subject, body }: TemplateTexts): void {
  draft.template = template;
  // These are the template's texts as loaded, before they are fitted to the channel; a later
  // update of the template saves through this object.
  draft.openedTexts = new Opened<TemplateTexts>({ subject, body });
  draft.subject = draft.isEmail ? (subject ?? null) : null;
  // An e-mail takes the body alone. Elsewhere an empty body gives way to the subject: subject "Hi"
  // with body "" makes the text "Hi".
  draft.text = (draft.isEmail ? body : body || subject) ?? '';
  // Comes after the texts are in place, so that they are the settled state and not taken for
  // typing at the next choice.
  draft.typed.settle();
  draft.getSmsDetails();
}
