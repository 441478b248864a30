import { RecordId } from '../../schoolday/services/registers-records';

export interface ReportCardTarget {
  target_type_id: RecordId;
  achieved?: boolean;
}

/** A lesson that a learner on report goes to. */
export interface ReportCardClass {
  event_instance_id: RecordId;
  label: string;
  comments?: string;
  initials?: string;
  targets?: ReportCardTarget[];
}

export interface ReportCardDay {
  date: string;
  classes?: ReportCardClass[] | null;
}

/** A learner on report, and what the teachers of some days say of each lesson. */
export interface ReportCardRecord {
  learner: { forename: string; surname: string };
  card: {
    id: RecordId;
    start_date: string;
    end_date: string;
    comments?: string;
    behaviour_incident_type_id?: RecordId;
    days: ReportCardDay[];
  };
}

/** What the card's editor hands over when it is saved. */
export interface EditedReportCard {
  days: ReportCardDay[];
  reportCardId: RecordId;
}
