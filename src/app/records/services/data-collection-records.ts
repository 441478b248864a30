type Id = string | number;

export type UserType = 'employee' | 'contact' | 'learner';

/** Names one person to the server. */
export type PersonParam = { learner_id?: Id; employee_id?: Id; contact_id?: Id };

/** Somebody whose record the user may correct. */
export interface DataCollectionUser {
  id: string;
  forename: string;
  surname: string;
  fullName: string;
  photo: string;
  type: UserType;
  /** A learner's own record needs none. */
  param?: PersonParam;
}

export interface LookupItem {
  id: Id;
  description?: string;
  active?: boolean;
}

export type DetailKind = 'emails' | 'telephones';

export interface DetailLookups {
  locations?: { allow_duplicate?: boolean } & Partial<Record<UserType, string[]>>;
  /** Older servers have one list for everybody, and allow duplicates. */
  location?: string[];
  required_properties?: { main?: boolean; primary?: boolean };
}

/** The school's choices; beside these it has a list of `LookupItem`s for each `lookup_key`. */
export interface CollectionLookups extends Partial<Record<DetailKind, DetailLookups>> {
  address_type?: Partial<Record<UserType, string[]>>;
  address_country?: LookupItem[];
  address_country_default_id?: Id;
  address_validate_available?: boolean;
  contact_priority_constraint?: { maximum: number; minimum: number };
  ethnicity?: LookupItem[];
  [lookupKey: string]: unknown;
}

export interface AddressItem {
  /** The location, such as "Home". */
  type?: string;
  apartment?: string;
  house_name?: string;
  house_number?: string;
  street?: string;
  district?: string;
  town?: string;
  county?: string;
  post_code?: string;
  country_id?: Id;
  /** Only on an address that was moved: everybody who lived there has moved along. */
  move_cohabitees?: boolean;
}

export interface ContactDetailItem {
  address?: string;
  number?: string;
  location: string | null;
  main: boolean;
  primary: boolean;
}

export interface CarItem {
  model: string;
  colour: string;
  registration: string;
}

export interface MealDay {
  day_of_week: string;
  meal_type_id?: Id | null;
}

export interface FamilyContactItem {
  /** A contact whom the user has made has none, and has `addresses` instead. */
  id?: Id;
  forename?: string;
  surname?: string;
  fullName?: string;
  relationship?: LookupItem | null;
  priority: number;
  main_telephone?: boolean;
  title_id?: Id;
  gender_id?: Id;
  emails?: ContactDetailItem[];
  telephones?: ContactDetailItem[];
  addresses?: AddressItem[];
}

export interface ExistingContact {
  id: Id;
  name?: string;
}

/** What the editor of a list changes. A list that is missing counts as empty, and starts with its first entry. */
export interface ListField<Item> {
  data?: Item[] | null;
  read_only?: boolean;
}

export interface DataCollectionField {
  category?: string;
  label?: string;
  type?: string;
  /** Its form follows from the field's name, else from its type. */
  data?: any;
  lookup_key?: string;
  read_only?: boolean;
  in_review?: boolean;
  /** `data` is what the user has sent for review, not what the school holds. */
  isAsSent?: boolean;
}

/** Fields by name, under their category's name. */
export type Categories = Record<string, Record<string, DataCollectionField>>;

export interface DataCollectionValuesModel {
  param?: PersonParam;
  /** The server method that takes this person's changes. */
  next_method?: string;
  categories: Categories;
  /** Markup for under a category's heading. */
  category_info?: Record<string, string>;
}

export type Operation = 'write' | 'reject';

/** An entry of any list under review. */
export type ReviewedItem = Record<string, any>;

export interface SubmissionField {
  label?: string;
  type?: string;
  lookup_key?: string;
  original?: unknown;
  new?: unknown;
}

export interface Submission {
  fields: Record<string, SubmissionField>;
  next_method?: string;
  param?: PersonParam;
}

interface Named {
  name?: string;
  type?: string;
}

export interface SubmissionSummary {
  for?: Named;
  from?: Named;
  submitted?: string;
  param?: PersonParam;
}

export interface ChangeLogEntry {
  for?: Named;
  from?: Named;
  field?: SubmissionField;
  operation?: string;
  actioned_by?: Named;
  actioned?: string;
  /** The time of `actioned` in milliseconds. */
  actioned_temp_field_for_sorting?: number;
}
