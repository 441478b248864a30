import { Once, PREVIEW } from '../../core/request/once';
import type { RequestService } from '../../core/request/request-service';
import type { LearnerRecord } from '../../people/services/learner-records';

export interface MessageText {
  subject?: string | null;
  /** Markup. */
  body?: string | null;
}

export interface DocumentType {
  id: string;
  description: string;
}

/** Which documents are meant, and who is written to; what was never touched is missing. */
export interface DocumentMessageOptions {
  type?: DocumentType;
  summary?: string;
  to_parents?: boolean;
  to_learners?: boolean;
}

interface Found {
  matches?: number | null;
  /** The one that the school has picked among the matches. */
  document?: { id: string | number; summary?: string | null } | null;
}

export type DocumentMessageLearner = LearnerRecord & Found & { matches: number };

/** A message as it would go out, and the way to send just that. */
export interface Preview {
  example: MessageText;
  learners: { learner: DocumentMessageLearner; canSend: boolean }[];
  send: (sendOn: string | undefined, once: Once) => Promise<unknown>;
  /** All that is sent but for the time; for comparing. */
  request: object;
}

interface PreviewReply {
  example_message?: MessageText | null;
  learners?: { id: string | number; cansend?: boolean }[] | null;
}

/** One message in the making: its learners, each with the document that the options find for them. */
export class DocumentMessage {
  /** The options that the learners' documents were found with. */
  private _foundWith: DocumentMessageOptions | null = null;
  private _search: { options: DocumentMessageOptions; done: Promise<void> } | null = null;

  readonly learners: DocumentMessageLearner[];
  model: DocumentMessageOptions = {};

  constructor(
    private readonly _requestService: Pick<RequestService, 'getData'>,
    learners: readonly LearnerRecord[],
  ) {
    this.learners = learners.map((learner) => ({ ...learner, matches: 0 }));
  }

  /** Until one of the boxes is touched the school decides who is written to. */
  get isForNobody(): boolean {
    const { to_parents, to_learners } = this.model;
    return (to_parents ?? to_learners) !== undefined && !to_parents && !to_learners;
  }

  get isSearching(): boolean {
    return !!this._search;
  }

  /** The documents are those of the old options until the next `search`. */
  change(options: DocumentMessageOptions): void {
    this.model = { ...this.model, ...options };
  }

  /** Settles when the documents are those of the options as they are then. */
  async search(): Promise<void> {
    while (this._foundWith !== this.model) {
      const options = this.model;
      if (this._search?.options !== options) this._search = { options, done: this._fetchDocuments(options) };
      await this._search.done;
    }
  }

  /** It waits for the search, and starts again if the options change meanwhile. */
  async preview({ subject, body }: MessageText): Promise<Preview> {
    await this.search();
    const options = this.model;
    const matched = this.learners.filter(({ matches, document }) => matches > 0 && document);
    const learners = matched.map(({ id, document }) => ({ learner_id: id, document_id: document!.id }));
    const request = { subject, body, learners, ...options };
    const ask = (more: { preview: boolean; send_on?: string }, once: Once) => {
      const params = { ...request, ...more };
      return this._requestService.getData<PreviewReply>('documents_message', 'document_parents', params, once);
    };
    const reply = await ask({ preview: true }, PREVIEW);
    if (options !== this.model) return this.preview({ subject, body });
    const reached = new Map(reply.learners?.map(({ id, cansend }) => [String(id), !!cansend]));
    return {
      example: reply.example_message ?? {},
      learners: matched.map((learner) => ({ learner, canSend: !!reached.get(String(learner.id)) })),
      send: (send_on, once) => ask({ preview: false, send_on }, once),
      request,
    };
  }

  private async _fetchDocuments(options: DocumentMessageOptions): Promise<void> {
    try {
      const reply = await this._requestService.getData<{
        learners?: (Found & { learner_id: string | number })[] | null;
      }>('documents_message', 'documents', {
        learner_ids: this.learners.map(({ id }) => id),
        document_type_id: options.type?.id,
        summary: options.summary,
      });
      if (options !== this.model) return;
      const found = new Map(reply.learners?.map((entry) => [String(entry.learner_id), entry]));
      for (const learner of this.learners) {
        const entry = found.get(String(learner.id));
        Object.assign(learner, { matches: Number(entry?.matches ?? 0), document: entry?.document ?? null });
      }
      this._foundWith = options;
    } finally {
      if (this._search?.options === options) this._search = null;
    }
  }
}
