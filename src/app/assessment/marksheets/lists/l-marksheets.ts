/*
 * Shows the current learner's marks one below the other, as fields where fieldOf allows typing and
 * as plain text elsewhere. What is typed goes from the mark field through its entered event to
 * inputChanges in the service, together with the learner and the cell. The same cell is then
 * judged by isWrong, and a mistake puts a help text under its field.
 */
import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { MarkField } from '../marks/mark-field';
import { AvailableGrades } from '../marks/available-grades';
import { fieldOf, isBlank, isWrong, mistakeOf } from '../marks/mark-rules';
import { MarksheetService } from '../marksheet-service';

/** One learner's marks, a line for each column. */
@Component({
  selector: 'l-marksheets',
  imports: [I18nPipe, MarkField, UiPageContainer],
  template: `
    <ui-page-container>
      <h2 sheetHead>{{ marksheetService.marksheetData?.name || ('MARKSHEET.MARKSHEETS' | i18n) }}</h2>
      <ul>
        @for (cell of learner.column_values; track $index) {
          @let field = fieldOf(cell, 'learner');
          @let id = 'mark-' + $index;
          <li [class._long]="cell.type === 'C'">
            @if (field) {
              @let hasMistake = isWrong(cell, 'learner');
              <label [for]="id">{{ cell.heading || '-' }}</label>
              <div
                class="field"
                [class._wrong]="hasMistake"
                [class._grows]="field === 'area'"
                [attr.data-text]="field === 'area' ? cell.value : null"
              >
                @if (field === 'area') {
                  <textarea
                    rows="2"
                    cols="20"
                    view="learner"
                    [id]="id"
                    [markField]="cell"
                    (entered)="marksheetService.inputChanges(learner, cell, $event)"
                  ></textarea>
                } @else {
                  <input
                    view="learner"
                    [id]="id"
                    [markField]="cell"
                    [attr.name]="cell.gradeset ? 'gradeset' + $index : null"
                    [attr.aria-describedby]="hasMistake ? id + '-help' : null"
                    (entered)="marksheetService.inputChanges(learner, cell, $event)"
                  />
                }
                @if (hasMistake) {
                  @let mistake = mistakeOf(cell);
                  <span class="field__help" [id]="id + '-help'">{{ mistake.text | i18n: mistake.params }}</span>
                }
              </div>
            } @else {
              <span>{{ cell.heading }}</span>
              <bdi>{{ isBlank(cell.value) ? '-' : cell.value }}</bdi>
            }
          </li>
        }
      </ul>
    </ui-page-container>
  `,
  styleUrl: './l-marksheets.scss',
  providers: [AvailableGrades],
})
export class LMarksheets {
  protected readonly marksheetService = inject(MarksheetService);
  /**
   * The learner must be chosen in the service before this component is made, since the template
   * reads column_values without a check. Read once, so another learner needs a new component.
   */
  protected readonly learner = this.marksheetService.currentLearner!;
  /**
   * A template reaches only members of its class, hence these references to imported functions.
   * Here "area" gives a text area, another kind an input, and no kind a line that can't be edited.
   */
  protected readonly fieldOf = fieldOf;
  protected readonly isBlank = isBlank;
  protected readonly isWrong = isWrong;
  /**
   * Called only after isWrong has found a mistake; it supplies the message key and its parameters.
   * For the third cell the text gets the id "mark-2-help", to which an input "mark-2" points with
   * aria-describedby.
   */
  protected readonly mistakeOf = mistakeOf;
}
