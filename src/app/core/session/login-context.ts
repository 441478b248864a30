/** What the server tells about a signed-in user; kept whole by the user model. */
export type Role = 'employee' | 'learner' | 'parent';

export interface NamedGroup {
  id: string;
  name: string;
  year_group_ids?: string[];
  my_group?: boolean;
  [field: string]: unknown;
}

export interface Establishment {
  name: string;
  /** A picture as base64 text. */
  logo?: string | null;
  year_groups?: NamedGroup[] | null;
  form_groups?: NamedGroup[] | null;
  community_groups?: NamedGroup[];
  teaching_groups?: NamedGroup[];
  subjects?: { id: string; name: string; active?: boolean }[];
  rooms?: NamedGroup[];
  applicant_admission_groups?: NamedGroup[] | null;
  applicant_intake_groups?: NamedGroup[] | null;
  report_card_target_types?: unknown[];
  discover_groups?: (Partial<NamedGroup> & { description?: string })[];
}

/** The school's own settings; sizes in bytes, times in seconds. */
export interface Miscellaneous {
  app?: { logout_on_pause?: boolean };
  status_interval?: number;
  status_in_background?: boolean;
  session_expiry_modal?: number;
  editor?: { defaultfont?: string };
  upload?: {
    max_attachment_size?: number;
    max_attachment_size_communicator?: number;
    max_body_size_communicator?: number;
    chunksize?: number;
  };
  student_count_warning?: number;
  setup?: { url: string; params: Record<string, string> };
}

export interface ChildRecord {
  id: string;
  forename: string;
  surname: string;
  gender?: string;
  photo?: string | null;
  fullName?: string;
  /** The child's picture in the centre of the menu. */
  logo?: MenuLogo;
}

export interface MenuLogo {
  path?: string;
  [field: string]: unknown;
}

export interface Notice {
  title: string;
  body: string;
  link?: { url: string; text: string };
}

/** An entry of the menu, as the server sends it, with the state that the client finds for it. */
export interface MenuItem {
  id: string;
  name: string;
  submenu?: boolean;
  sref?: string;
  isButton?: boolean;
  onClick?: () => void;
}

export interface LoginContext {
  user: {
    id: string;
    establishment_id: string | number;
    title?: string;
    forename: string;
    surname: string;
    types: Role[];
    gender?: string;
    username: string;
    avatar?: { photo?: string | null };
    remember_password_permitted?: boolean;
    schoolServerUrl?: string;
  };
  establishment: Establishment;
  miscellaneous?: Miscellaneous;
  capabilities?: Record<string, unknown> | null;
  children?: ChildRecord[];
  document?: {
    types?: { id: string; description: string }[] | null;
    /** The text that goes with a document to a family; the body is markup. */
    report?: { subject?: string | null; body?: string | null } | null;
  } | null;
  analytics_enabled?: EnabledAnalyticsReport[];
  notice?: Notice | null;
  can_create_messages?: boolean;
  can_create_message_types?: string[];
  admin_login?: boolean;
  login_method?: string;
  login_method_change_password?: boolean;
  user_language?: { enabled?: { code?: string; name?: string; native?: string }[] };
  personal_menu?: MenuItem[] | null;
  learner_menu?: MenuItem[] | null;
  sub_menu?: { label?: string };
}

/** A report that the user may open, with the keys of the filters and the groupings allowed on it. */
export interface EnabledAnalyticsReport {
  id: string;
  options?: { student_filter?: string[] | null; group_by?: string[] | null } | null;
}
