import { LearnerRecord } from '../services/learner-records';

export type TableType = 'table1' | 'table2' | 'table3';

export type SeatName =
  | 'left'
  | 'right'
  | 'left_top'
  | 'left_bottom'
  | 'mid_top'
  | 'mid_bottom'
  | 'right_top'
  | 'right_bottom';

/**
 * Where a piece of furniture stands: metres from the room's top left corner to that of the piece as it is drawn, and
 * degrees clockwise.
 */
export interface Placement {
  x: number;
  y: number;
  angle: number;
}

/** A table in the room; each seat that is taken holds the learner's id. */
export interface SeatingTablePlacement extends Placement, Partial<Record<SeatName, string | number | null>> {
  type: TableType;
}

export interface SeatingRoom {
  width?: number;
  height?: number;
  tables?: SeatingTablePlacement[] | null;
  blackboard?: Placement | null;
  learners?: SeatingPlanLearnerEntry[] | null;
  long_name?: string;
}

/** A learner of the class, and what the plan tells of them. */
export interface SeatingPlanLearnerEntry extends LearnerNeeds {
  id: string;
  assessment: AssessmentResult[];
}

export interface LearnerNeeds {
  /** It counts when it has a length. */
  sen?: string | unknown[] | null;
  gifted_talented?: unknown;
  medical_condition?: unknown;
  pupil_premium?: unknown;
  eal?: unknown;
}

export interface AssessmentResult {
  label: string;
  result?: string | number | null;
}

export interface PlanLearner extends LearnerRecord, LearnerNeeds {
  assessment?: AssessmentResult[];
  /** The card stands on the plan, so the list leaves the learner out. */
  showCard?: boolean;
  seating?: { table: PlanTableRecord; position: SeatName } | null;
}

export interface SeatingPlanRecord {
  students: PlanLearner[];
  room: SeatingRoom;
  group?: { name?: string } | null;
}

/** A plan as it is saved. */
export interface SeatingPlanSave {
  width: number;
  height: number;
  blackboard?: Placement;
  tables: SeatingTablePlacement[];
  register_id?: string | number;
}

/** A table of the editor, in the room or still in store. */
export interface PlanTableRecord {
  type: TableType;
  id: number;
  position: Placement | null;
  seating: Partial<Record<SeatName, { student: PlanLearner; position: SeatName } | null>> | null;
  overlaps: PlanTableRecord[];
  overlapsBlackboard: boolean;
  rotating: boolean;
  /** The angle as it is drawn: it grows past a full turn, so that the table always turns the same way. */
  turned: number;
}
