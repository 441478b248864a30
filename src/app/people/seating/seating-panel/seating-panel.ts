import { Component, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { imagesConstants } from '../../../core/images-constants';
import type { AdditionalData } from '../../shared/seating/seating-plan-service';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { assessmentAreasOf } from '../assessment-areas';
import { LearnerTags } from '../learner-tags/learner-tags';
import { PlanDrag } from '../plan-drag';
import { Size, roomLimits } from '../plan-geometry';
import { PlanLearner } from '../plan-records';
import { SeatingLayout } from '../seating-layout';
import { StudentDrag } from '../student-drag';

/** Milliseconds without a key until a new size counts. */
const TYPING = 400;

/** What there is to put into the room: its size, the furniture, and the learners without a seat. */
@Component({
  selector: 'seating-panel',
  imports: [I18nPipe, LearnerTags, StudentDrag, UiEmpty, UiSortButton],
  templateUrl: './seating-panel.html',
  styleUrl: './seating-panel.scss',
  host: { class: 'noSwipe' },
})
export class SeatingPanel {
  protected readonly deviceService = inject(DeviceService);
  protected readonly drag = inject(PlanDrag);
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;
  protected readonly limits = roomLimits;
  protected readonly tabs = [
    { name: 'TIMETABLE.ROOM', value: 'room' },
    { name: 'ROLE.STUDENTS', value: 'students' },
  ] as const;
  protected readonly furniture = [
    { type: 'table2', icon: 'M1 7h22v11H1zM12 7v11M4 7V5h5v2M15 7V5h5v2' },
    { type: 'table1', icon: 'M6 7h12v11H6zM9 7V5h6v2' },
    { type: 'table3', icon: 'M7 4h10l6 8-6 8H7l-6-8z' },
  ] as const;

  readonly layout = input.required<SeatingLayout>();
  readonly additionalDataType = input<AdditionalData | null>(null);
  readonly resize = output<Size>();

  protected activeTab: (typeof this.tabs)[number]['value'] = 'room';
  /** By their points, or by their results in an assessment area. */
  protected readonly learners = useSortableItems(() => this.layout().students, {
    columns: (key) =>
      this.areas.includes(key)
        ? { value: ({ assessment }) => assessment?.find(({ label }) => label === key)?.result }
        : {},
    onSort: (students) => (this.layout().students = students),
  });
  private _typing: ReturnType<typeof setTimeout> | undefined;

  /** Whoever has no card on the plan; the one who is dragged away leaves the list when let go. */
  protected get waiting(): PlanLearner[] {
    return this.layout().students.filter((student) => !student.showCard || this.isLeaving(student));
  }

  protected get areas(): string[] {
    return assessmentAreasOf(this.layout().students);
  }

  protected isLeaving(student: PlanLearner): boolean {
    return this.drag.item === student && !student.seating;
  }

  protected inputChanges(width: HTMLInputElement, height: HTMLInputElement): void {
    clearTimeout(this._typing);
    this._typing = setTimeout(() => {
      if (width.validity.valid && height.validity.valid) {
        this.resize.emit({ width: width.valueAsNumber, height: height.valueAsNumber });
      }
    }, TYPING);
  }
}
