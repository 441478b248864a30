/*
 * Passes the open marksheet's learners and id to the link list, which leads to the rating state.
 * Both are read once, at creation, so a marksheet opened later needs a new component.
 */
import { Component, inject } from '@angular/core';
import { LearnerLinks } from '../../../people/shared/learner-links';
import { MarksheetService } from '../marksheet-service';

/** The learners of the open marksheet; each leads to their own marks. */
@Component({
  selector: 'l-marksheets-learners',
  imports: [LearnerLinks],
  template: '<learner-links state="marksheets.rating" [learners]="learners" [params]="{ marksheetId }" />',
})
export class LMarksheetsLearners {
  private readonly _marksheetService = inject(MarksheetService);

  protected readonly marksheetId = this._marksheetService.marksheetId;
  protected readonly learners = this._marksheetService.learners.items;
}
