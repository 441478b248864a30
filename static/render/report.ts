import type { AvatarConfig } from '../assets/avatar/drawing.ts';
import type { LowMoodHistory, MessageHistory, Series, Term } from '../assets/shared/replies.ts';

export interface Goal {
  name: string;
  from: string;
  to: string;
  /** Not started, in progress, complete. */
  status: 0 | 1 | 2;
  /** Per cent, of a goal in progress. */
  progress?: number;
}

/** All that the page says of one learner. Dates are "YYYY-MM-DD". */
export interface Report {
  id: number;
  name: string;
  form: string;
  yearGroup: string;
  avatar: AvatarConfig;
  gauges: { mood: number; wellbeing: number };
  emotion: string;
  tarvid: number;
  lastLogin: string;
  lastWeeks: { logins: number; mood: number; wellbeing: number; checkIns: number; checkInRequests: number };
  pastoralReport: string;
  values: string[];
  goals: { title: string; goals: Goal[] }[];
  /** The oldest first, the current one last. */
  schoolYears: { id: number; name: string }[];
  terms: Term[];
  series: Series[];
  messageHistory: MessageHistory;
  lowMoodHistory: LowMoodHistory;
}
