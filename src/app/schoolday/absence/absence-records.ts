import { LearnerRecord } from '../../people/services/learner-records';

export interface AbsenceReport {
  learner_id: string;
  reason: string;
  /** "YYYY-MM-DD HH:mm", as is `end`. */
  start: string;
  end: string;
}

export type Transport = 'email' | 'sms';

export interface SentAbsence {
  learner_id: string;
  marks?: { am?: string; pm?: string } | null;
  email?: { available?: boolean } | null;
  sms?: { available?: boolean } | null;
  log?: { time?: string; message?: string }[] | null;
}

export interface AbsenceEntry extends SentAbsence {
  learner?: LearnerRecord;
  yearGroupName: string;
  formGroupName: string;
  /** The log as it is shown. */
  logLines: string[];
  /** The school lists the learner no longer. */
  isOver?: boolean;
}

export type AbsenceContactRequest = ({ learner_id: string } | { learner_ids: string[] }) & {
  transport: Transport;
  preview: boolean;
  date: string;
};

export interface AbsenceContactReply {
  error?: string;
  /** A preview's: one for each message that would be sent. */
  messages?: { problems?: unknown[] | null }[] | null;
}

export interface MissingRegister {
  date_time?: string;
  reg_tutor?: string;
  register?: string;
  room?: string;
  description?: string;
}

/** How many messages of a preview would arrive, and how many would not. */
export function countPreview({ messages }: AbsenceContactReply) {
  const UNREACHABLE = messages?.filter(({ problems }) => problems?.length).length ?? 0;
  return { COUNT: (messages?.length ?? 0) - UNREACHABLE, UNREACHABLE };
}
