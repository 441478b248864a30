/** Ids arrive as numbers or as texts. */
export type Id = string | number;

/** The `source` of resources that were made here, and not in the school's records. */
export const OWN_SOURCE = 'Quorvel';

export interface ResourceCategory {
  id: Id;
  description: string;
  /** "Manual" for one that was made here. */
  type?: string | null;
}

/** A room or a thing that can be reserved. */
export interface Resource {
  id: Id;
  /** Its name. */
  description: string;
  information?: string | null;
  source?: string | null;
  is_room?: boolean;
  owner_id?: Id | null;
  categories?: ResourceCategory[] | null;
}

export type NewResource = Pick<Resource, 'description' | 'is_room'>;

export type ResourceUpdate = Pick<Resource, 'id' | 'description' | 'information' | 'owner_id'>;

export interface Reservation {
  id?: Id | null;
  resource_id: Id;
  /** Whom it is for. */
  employee_id?: Id | null;
  /** With the date, or the time of day alone; seconds may follow. */
  start_time: string;
  end_time: string;
  information?: string | null;
  /** Names the staff where no owner is known. */
  employees?: string | null;
  /** A lesson of the timetable has one, and only a lesson can be moved. */
  timetable_entry_id?: Id | null;
  /** It is shown before the server has confirmed it. */
  _optimistic?: boolean;
}

export interface BookingPeriod {
  name: string;
  start_time: string;
  end_time: string;
}

/** The part of the day that can be booked, as "HH:mm:ss". */
export interface BookableHours {
  from: string;
  until: string;
}

export interface RepeatParameter {
  label: string;
  type: 'integer' | 'date';
  /** The name under which its value is sent. */
  parameter: string;
  maximum?: number | string | null;
}

export interface RepeatOption {
  /** "none", in any letter case, repeats nothing. */
  type: string;
  label: string;
  options?: RepeatParameter[] | null;
}

/** A repeat's type, and the value of one of its parameters. */
export interface Repeat {
  type: string;
  [parameter: string]: string | number;
}

export interface DayOfReservations {
  reservations?: Reservation[] | null;
  periods?: BookingPeriod[] | null;
  bookable_hours?: BookableHours | null;
  repeat_options?: RepeatOption[] | null;
}

export interface NewReservation {
  resource_id: Id;
  employee_id: Id;
  date: string;
  start_time: string;
  end_time: string;
  information?: string;
  repeat?: Repeat;
}

export interface AvailableRoom {
  resource_id: Id;
  name: string;
}

/** The selection that the reservation form opens with, and the free time around it. */
export interface DateTimeData {
  timeFrom: Date;
  timeUntil: Date;
  minTime?: Date | null;
  maxTime?: Date | null;
  minutesStep: number;
  isFixedTimeRange?: boolean;
}

/** What the reservation form hands back. */
export interface ReservationValues {
  information: string;
  timeFrom: Date;
  timeUntil: Date;
  employee_id?: Id;
  repeat?: Repeat;
}

/** What the grid, the filter bar or the date bar asks of its host. */
export interface TableAction {
  type: string;
  payload?: any;
}
