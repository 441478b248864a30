/** What the service answers. Every member may be missing. */
export interface StatusReply {
  status?: string;
}

export interface Series {
  /** "selected", "previous", or the code of a comparison. */
  key: string;
  moods?: { start_date: string; avg_mood: number | string | null }[];
  wellbeing?: { percent: number | string | null }[];
}

export interface Term {
  id: number;
  /** The school year. */
  term_period_id: number;
  date_from: string;
  date_to: string;
  created_at: string;
  updated_at: string;
}

export interface MessageHistory extends StatusReply {
  messages?: { created_at: string; notes?: string | null }[];
  check_ins?: { created_at: string; teacher_name?: string | null; notes?: string | null }[];
}

export interface LowMoodHistory extends StatusReply {
  moods?: { log_date: string; emotion?: string | null; emotion_context?: string | null; attributors?: string[] }[];
}

export const isSuccess = (reply: StatusReply | null) => reply?.status === 'success';

/** The entries of a list in a reply; none where the list is missing. */
export const listOf = <T>(list: T[] | null | undefined): T[] => (Array.isArray(list) ? list.filter(Boolean) : []);
