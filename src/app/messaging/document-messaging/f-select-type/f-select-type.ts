import { Component, OnDestroy, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { searchOf } from '../../../core/utilities/search-text';
import { BCheckbox } from '../../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { BTitle } from '../../../ui/forms/b-title/b-title';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { DocumentMessage, DocumentMessageOptions, DocumentType } from '../document-message';

/** Milliseconds from the last key to the search. */
const TYPING_PAUSE = 400;

/** Narrows the learners' documents, and says who is written to. */
@Component({
  selector: 'f-select-type',
  imports: [BCheckbox, BInputContainer, BSelect, BTitle, WithFloatLabel],
  templateUrl: './f-select-type.html',
  styles:
    ':host { display: grid; grid-template-columns: minmax(0, 1fr); gap: var(--s3); } .pair { grid-template-columns: repeat(auto-fit, minmax(min(100%, 8rem), 1fr)); }',
})
export class FSelectType implements OnDestroy {
  private _timer: ReturnType<typeof setTimeout> | undefined;

  readonly types = input<DocumentType[] | null>();
  readonly message = input.required<DocumentMessage>();

  ngOnDestroy(): void {
    clearTimeout(this._timer);
  }

  protected type(text: string): void {
    this.update({ summary: searchOf(text) || undefined }, TYPING_PAUSE);
  }

  protected update(options: DocumentMessageOptions, pause = 0): void {
    this.message().change(options);
    clearTimeout(this._timer);
    this._timer = setTimeout(() => this.message().search().catch(reportFault), pause);
  }
}
