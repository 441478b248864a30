import { Injectable, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { Once, UNSEEN } from '../../../core/request/once';
import { RequestService } from '../../../core/request/request-service';
import { DemoModeService } from '../../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';

/** A text that staff keep for their messages. */
export interface MessageTemplate {
  id: string;
  name: string;
  /** "html" for e-mails, "text" for the other channels. */
  type: string;
  /** All staff may use it. */
  global: boolean;
  owner_id: string;
  /** The translation key of its type. */
  templateType?: string;
}

export interface TemplateTexts {
  subject?: string | null;
  body?: string | null;
}

const TYPE_LABELS: Record<string, string> = { text: 'COMMUNICATOR_TEMPLATE.PUSH_SMS', html: 'COMMUNICATOR.EMAIL' };

export const templateTypeFor = (channel: string | null) => (channel === 'email' ? 'html' : 'text');

/** The templates that a member of staff may use: their own, and those that colleagues share. */
@Injectable({ providedIn: 'root' })
export class TemplatesService implements Resettable {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);
  private readonly _loads = new Latest();

  templates: MessageTemplate[] | null = null;

  constructor() {
    inject(RestoreService).register('templatesService', this);
  }

  /** Only its owner may change, share or delete it. */
  isOwn(template: MessageTemplate | null): boolean {
    return !!template && sameId(template.owner_id, this._userService.user?.id);
  }

  get isLoading(): boolean {
    return this._loads.isRunning;
  }

  /** For whoever looks for one: colleagues may have shared others since. Those that are there serve without it. */
  async readAgain(): Promise<void> {
    await this.getTemplatesFromDB(this.templates ? UNSEEN : undefined).catch(reportFault);
  }

  async getTemplatesFromDB(unseen?: typeof UNSEEN): Promise<void> {
    type Reply = { templates?: MessageTemplate[] | null };
    await this._loads.run(
      () => this._requestService.getData<Reply>('templates', 'templates', null, unseen),
      ({ templates }) => {
        this.templates = (templates ?? []).map((template) => ({
          ...template,
          templateType: TYPE_LABELS[template.type],
        }));
      },
    );
  }

  /** The demo has one template for each channel. */
  getTemplateFromDB(template_id: string, channel: string | null): Promise<{ template?: TemplateTexts | null }> {
    const params = { template_id, ...(this._demoModeService.isDemoMode && { sendingType: channel }) };
    return this._requestService.getData('templates', 'template', params);
  }

  createTemplate(
    template: Pick<MessageTemplate, 'name' | 'global' | 'type'>,
    once: Once,
  ): Promise<{ template_id: string }> {
    return this._requestService.getData('templates', 'template_create', { ...template }, once);
  }

  /** What is empty stays as it was. */
  async updateTemplate(
    template_id: string,
    global: boolean,
    texts: TemplateTexts & { name?: string } = {},
  ): Promise<void> {
    const filled = Object.fromEntries(Object.entries(texts).filter(([, text]) => text));
    await this._requestService.getData('templates', 'template_update', { template_id, global, ...filled });
    const listed = this.templates?.find(({ id }) => id === template_id);
    if (listed) listed.global = global;
  }

  async removeTemplate(template_id: string): Promise<void> {
    await this._requestService.getData('templates', 'template_delete', { template_id });
    this.templates &&= this.templates.filter(({ id }) => id !== template_id);
  }

  initValues(force?: boolean): void {
    if (force) this.templates = null;
  }
}
