import { Component, inject, input } from '@angular/core';
import { HomeworkDataService } from '../services/homework-data-service';
import { HomeworkItem } from '../services/homework-records';
import { useHomeworkOrder } from './homework-order';
import { HomeworkRows } from './homework-rows';
import { RowOpener } from './row-opener';

/** One learner's list, for a parent or a member of staff to read. */
@Component({
  selector: 't-homework',
  imports: [HomeworkRows],
  template: `<homework-rows
    [rows]="rows"
    [hiddenFields]="service.hiddenFields"
    (open)="opener.openHomeworkDetails($event)"
  />`,
})
export class THomework {
  readonly homework = input.required<HomeworkItem[]>();

  protected readonly service = inject(HomeworkDataService);
  protected readonly rows = useHomeworkOrder(this.homework);
  protected readonly opener = new RowOpener(this.homework);
}
