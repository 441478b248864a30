export type Id = string | number;

export interface FormField {
  /** A field that was added in the builder has none. */
  id?: Id;
  type: string;
  label?: string | null;
  /** The text of a sub-heading, the markup of a paragraph. */
  content?: string | null;
  placeholder?: string | null;
  options?: string[] | null;
  required?: boolean;
  multiline?: boolean;
  /** The translation key of its kind; a kind that this client does not know has none. */
  name?: string;
  /** The option that is being typed in the builder. */
  newOption?: string;
  /** The answer that is being given. */
  value?: string | null;
  /** The viewer's own answer, in a form that is read back. */
  response?: string | null;
}

export interface FormRespondent {
  learner_id?: Id;
  employee_id?: Id;
  parent_id?: Id | null;
  submitted?: string | null;
  response?: { field_id: Id; value: string | null }[] | null;
  /** From here on: what the directories know of them, added for staff. */
  known?: boolean;
  fullName?: string;
  forename?: string;
  surname?: string;
  learnerStatus?: string;
  formGroup?: string;
  yearGroup?: string;
  admissionNumber?: string;
  parentName?: string;
}

export interface FormRecord {
  id: Id;
  subject: string;
  due?: string | null;
  available_date?: string | null;
  archived?: boolean;
  recipient_type?: string | null;
  fields: FormField[];
  responses?: number | string | null;
  /** Once prepared for staff, these two hold only those who have answered, and the next two the others. */
  learners?: FormRespondent[] | null;
  employees?: FormRespondent[] | null;
  learners_no_submitted?: FormRespondent[];
  employees_no_submitted?: FormRespondent[];
}

export interface FormCounts {
  total?: number;
  responses?: number | string | null;
}

export interface FormListEntry {
  id: Id;
  subject: string;
  due?: string | null;
  recipient_type?: string | null;
  submitted?: string | boolean | null;
  learner_id?: Id | null;
  employee_id?: Id | null;
  learners?: FormCounts | null;
  employees?: FormCounts | null;
  childName?: string;
}

export interface FormBuilderModel {
  formName: string | null;
  dueDate?: string | null;
  available_date?: string | null;
  fields: FormField[];
  form_id?: Id;
  archived?: boolean;
  recipient_type?: string | null;
}

export interface FormAnswer {
  id?: Id;
  value: string;
}

/** A form, and whose answer to it is meant. */
export interface FormIds {
  form_id: Id;
  learner_id?: Id | null;
  employee_id?: Id | null;
}

export interface FormsQuery {
  for: 'owner' | 'employee_personal' | 'learner' | 'parent';
  employee_id?: Id;
  archived_only?: true;
  employee_personal?: true;
}

/** A form as it is saved. */
export interface FormParams {
  subject: string | null;
  due?: string | null;
  available_date?: string | null;
  fields: FormField[];
  learner_ids?: Id[];
  employee_ids?: Id[];
  recipient_type?: string;
  form_id?: Id;
  archived?: boolean;
}
