/*
 * Lists the marksheets it is given, narrowed by the search field, and opens the chosen one. The
 * address of each link and the click on it take their target from the same _nextState, so they
 * agree on grid or learner list. That choice rests on the window's width and on whether a keyboard
 * is the active input device.
 */
import { Component, inject, input } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { deviceMarginConstants } from '../../../core/constants';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { finderOf } from '../../../core/utilities/search-text';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { FoundNumber } from '../../../ui/layout/found-number';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { WindowWidthService } from '../../../ui/layout/window-width-service';
import { Id, Named } from '../marks/marksheet-records';
import { MarksheetService } from '../marksheet-service';

/** A teacher's marksheets. One opens as a grid where there are keys and room for it, else as its list of learners. */
@Component({
  selector: 'l-marksheets-select',
  imports: [BInputContainer, FoundNumber, I18nPipe, SvgUse, UiEmpty, UiPageContainer, WithFloatLabel],
  template: `
    @if (marksheets().length) {
      <ui-page-container>
        <h2 sheetHead>{{ 'MARKSHEET.SELECT_MARKSHEET' | i18n }}</h2>
        <b-input-container sheetHead caption="ACTION_WORD.SEARCH">
          <input
            #field
            withFloatLabel
            type="search"
            autocomplete="off"
            spellcheck="false"
            (input)="search = field.value"
          />
          <svg-use name="search" />
        </b-input-container>
        <found-number [count]="found.length" [of]="search" />
        <ul>
          @for (marksheet of found; track marksheet) {
            <li>
              <a [href]="addressOf(marksheet.id)" (click)="goToSelectedMarksheet($event, marksheet.id)">
                <bdi>{{ marksheet.name || '-' }}</bdi>
                <svg-use name="next" class="_small _turns" />
              </a>
            </li>
          } @empty {
            <li><ui-empty /></li>
          }
        </ul>
      </ui-page-container>
    } @else {
      <ui-page-container><ui-empty icon="marksheets" text="MARKSHEET.NO_MARKSHEETS_DATA" /></ui-page-container>
    }
  `,
  styleUrl: '../../../people/shared/link-list.scss',
  styles: `
    b-input-container {
      flex: 1 1 100%;
    }
  `,
})
export class LMarksheetsSelect {
  private readonly _marksheetService = inject(MarksheetService);
  private readonly _stateService = inject(StateService);
  private readonly _windowWidthService = inject(WindowWidthService);

  readonly marksheets = input.required<Named[]>();

  /**
   * A plain field is enough: the input event in the template causes a new check, and found is
   * worked out afresh from it.
   */
  protected search = '';

  protected get found(): Named[] {
    const isFound = finderOf(this.search);
    // A marksheet without a name is matched as empty text, not as the word "null" or "undefined".
    return this.marksheets().filter(({ name }) => isFound(`${name ?? ''}`));
  }

  protected addressOf(marksheetId: Id): string {
    // The router gives null when it can build no address; the link then gets an empty one.
    return this._stateService.href(this._nextState, { marksheetId }) ?? '';
  }

  protected goToSelectedMarksheet(event: Event, id: Id): void {
    // Without this the browser would follow the link's address as well as the router's move below.
    event.preventDefault();
    // The id goes over as text, so 42 becomes "42".
    void this._stateService.go(this._nextState, { marksheetId: String(id) });
  }

  /**
   * Worked out at each read, so a window made narrower or a change of input device counts for the
   * next click.
   */
  private get _nextState(): string {
    // A width equal to the margin still counts as narrow and leads to the learner list, keyboard
    // or not.
    const isWide = this._windowWidthService.windowWidth > deviceMarginConstants.MOBILE_MARGIN;
    const isGrid = isWide && this._marksheetService.isKeyboardActiveInputDevice;
    return isGrid ? 'marksheets.selection-learners' : 'marksheets.learners';
  }
}
