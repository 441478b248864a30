import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { Id } from '../marks/marksheet-records';
import { BankChoice, BankParams, CommentBankResult } from './comment-bank-service';

type Filters = BankChoice['filters'];

/**
 * Walks down the bank by year, subject and area. A choice counts once the school has answered it, so after a failure
 * choices and lists are as they were; an answer that a later choice has overtaken is dropped.
 */
export class BankCascade {
  private readonly _latest = new Latest();
  private _asked?: Filters;

  constructor(
    readonly choice: BankChoice,
    private readonly _ask: (params: BankParams) => Promise<CommentBankResult>,
    /** Gets the answer for an area, and an empty one for a step above. */
    private readonly _take: (answer: CommentBankResult, isSameArea: boolean) => void,
  ) {}

  /** What the selects show: the choice that is being asked for, else the one that counts. */
  get shown(): Filters {
    return this._latest.isRunning ? this._asked! : this.choice.filters;
  }

  /** The comments last taken are those of the area shown. */
  get hasArea(): boolean {
    return this.shown.area !== null && isSame(this.shown, this.choice.filters);
  }

  get params(): BankParams {
    return paramsOf(this.choice.filters);
  }

  getSubjects(year: Id): Promise<unknown> {
    return this._walk({ year, subject: null, area: null });
  }

  getAreas(subject: Id): Promise<unknown> {
    return this._walk({ ...this.shown, subject, area: null });
  }

  getComments(area: Id): Promise<unknown> {
    return this._walk({ ...this.shown, area });
  }

  drop(): void {
    this._latest.drop();
  }

  private _walk(filters: Filters): Promise<unknown> {
    this._asked = filters;
    const take = (answer: CommentBankResult) => {
      const lists = this.choice.filtersResults;
      const isSameArea = isSame(filters, this.choice.filters);
      this.choice.filters = filters;
      if (filters.subject === null) lists.subjects = answer.subjects ?? [];
      if (filters.area === null) lists.areas = (filters.subject !== null && answer.areas) || [];
      this._take(filters.area === null ? {} : answer, isSameArea);
    };
    return this._latest.run(() => this._ask(paramsOf(filters)), take).catch(reportFault);
  }
}

const isSame = (a: Filters, b: Filters) => a.year === b.year && a.subject === b.subject && a.area === b.area;

function paramsOf(filters: Filters): BankParams {
  const chosen = Object.entries(filters).filter(([, id]) => id !== null);
  return Object.fromEntries(chosen.map(([name, id]) => [`${name}_id`, id]));
}
