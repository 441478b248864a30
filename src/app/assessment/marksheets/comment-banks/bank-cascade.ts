import { reportFault } from '../../../core/faults/faults';
import { Answer } from '../../../core/flow/answer';
import { isEqual } from '../../../core/utilities/is-equal';
import { Id } from '../marks/marksheet-records';
import { BankChoice, BankParams, CommentBankResult } from './comment-bank-service';

type Filters = BankChoice['filters'];

/**
 * Walks down the bank by year, subject and area. A choice counts once the school has answered it, so after a failure
 * choices and lists are as they were; an answer that a later choice has overtaken is dropped.
 */
export class BankCascade {
  private readonly _answer = new Answer((filters: Filters) => this._ask(paramsOf(filters)));

  constructor(
    readonly choice: BankChoice,
    private readonly _ask: (params: BankParams) => Promise<CommentBankResult>,
    /** Gets the answer for an area, and an empty one for a step above. */
    private readonly _take: (answer: CommentBankResult, isSameArea: boolean) => void,
  ) {
    this.drop();
  }

  /** What the selects show: the choice that is being asked for, else the one that counts. */
  get shown(): Filters {
    return this._answer.asked!;
  }

  /** The comments last taken are those of the area shown. */
  get hasArea(): boolean {
    return this.shown.area !== null && this._answer.isCurrent;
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
    this._answer.take(this.choice.filters, {});
  }

  private async _walk(filters: Filters): Promise<void> {
    if (!(await this._answer.ask(filters).catch(reportFault))) return;
    const answer = this._answer.value!;
    const lists = this.choice.filtersResults;
    const isSameArea = isEqual(filters, this.choice.filters);
    this.choice.filters = filters;
    if (filters.subject === null) lists.subjects = answer.subjects ?? [];
    if (filters.area === null) lists.areas = (filters.subject !== null && answer.areas) || [];
    this._take(filters.area === null ? {} : answer, isSameArea);
  }
}

function paramsOf(filters: Filters): BankParams {
  const chosen = Object.entries(filters).filter(([, id]) => id !== null);
  return Object.fromEntries(chosen.map(([name, id]) => [`${name}_id`, id]));
}
