import { Component, inject, input, viewChild } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { joinName } from '../../../core/utilities/join-name';
import { LearnerRecord } from '../../../people/services/learner-records';
import { StudentsService } from '../../../people/services/students-service';
import { PrSStudent } from '../../../people/shared/pr-s-student/pr-s-student';
import { DeviceService } from '../../../ui/layout/device-service';
import { Draggable, DraggableConfig } from '../../../ui/layout/draggable';
import { SlideToggleButtons } from '../../../ui/layout/slide-toggle-buttons';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { RecordKind } from '../../services/behaviour-records';

const dragSettings: DraggableConfig = {
  leftBlock: '.learner',
  leftShiftDesktop: 0.73,
  leftShiftTablet: 0.5,
  leftBlockResistance: 0.685,
  leftBlockResistanceTablet: 0.8,
  leftBounce: 2,
  leftBounceTablet: 2.5,
};

/** A learner in the behaviour search, with their figures; beneath lie the buttons that start a record for them alone. */
@Component({
  selector: 'b-student-search',
  imports: [Draggable, I18nPipe, PrSStudent, SlideToggleButtons],
  templateUrl: './b-student-search.html',
  styleUrl: './b-student-search.scss',
  host: { class: 'l-student-search__item' },
})
export class BStudentSearch {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _stateService = inject(StateService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _card = viewChild.required(Draggable);
  private _isOpenForFocus = false;
  protected readonly deviceService = inject(DeviceService);

  readonly student = input.required<LearnerRecord>();

  protected readonly joinName = joinName;
  protected readonly dragSettings = dragSettings;
  protected readonly kinds = [
    {
      kind: 'behaviour',
      name: 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR',
      add: 'ACHIEVEMENT_BEHAVIOUR.ADD_BEHAVIOUR_CAPITALISE',
    },
    {
      kind: 'achievement',
      name: 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT',
      add: 'ACHIEVEMENT_BEHAVIOUR.ADD_ACHIEVEMENT_CAPITALISE',
    },
  ] as const;
  private readonly _unit = inject(PermissionService).hasCapability('behaviour.management.count_records')
    ? 'count'
    : 'points';

  protected figureOf(kind: RecordKind): number {
    return this.student()[`${kind}_${this._unit}`] ?? 0;
  }

  protected addToSelected(kind: RecordKind): void {
    this._behaviourDataService.data.moveFromStartBehaviourPage = true;
    this._studentsService.selectedStudents = [this.student()];
    void this._stateService.go(`behaviour.points-${kind}`);
  }

  /** On a phone the styles show the buttons that have the focus. */
  protected openForFocus(): void {
    if (this._card().isOpen || this.deviceService.isMobileScreen()) return;
    this._isOpenForFocus = true;
    this._card().open();
  }

  protected closeAfterFocus({ currentTarget, relatedTarget }: FocusEvent): void {
    if (!this._isOpenForFocus || (currentTarget as Node).contains(relatedTarget as Node)) return;
    this._isOpenForFocus = false;
    this._card().close();
  }
}
