export type Id = string | number;

export const ROOT_FOLDER = 0;

/** To whom a notice or a document is shown. */
export interface Audience {
  for_employee?: boolean | null;
  parent_learner_status?: string[] | null;
  parent_learner_year_ids?: Id[] | null;
  learner_year_ids?: Id[] | null;
}

/** What notices and documents have in common. */
export interface NoticeboardItem extends Audience {
  id: Id;
  available_from?: string | null;
  available_until?: string | null;
  external_url?: string | null;
  /** The audience in words, in the managers' lists. */
  for_persons?: string[];
}

export interface NoticeboardSnippet extends NoticeboardItem {
  title: string;
  content: string;
}

export interface NoticeboardDocument extends NoticeboardItem {
  name: string;
  filename?: string | null;
  filesize?: number | null;
  mime_type?: string | null;
  position?: number | null;
  /** Its file has arrived. */
  uploaded?: boolean;
  location?: NoticeboardLocation | null;
}

export interface NoticeboardFolder {
  id: Id;
  name: string;
  /** The root has none. */
  parent_folder_id?: Id | null;
}

export interface NoticeboardLocation {
  /** From the root down to the folder itself. */
  path?: NoticeboardFolder[] | null;
  text?: string | null;
}

export interface FolderListing {
  folders: NoticeboardFolder[];
  location: NoticeboardLocation;
}

export interface NoticeboardFolderListing extends FolderListing {
  documents: NoticeboardDocument[];
}

/** The folder that a path ends in; the root where the school names none. */
export function getCurrentFolder(
  location: NoticeboardLocation | null | undefined,
): NoticeboardFolder & { hasParentFolder: boolean } {
  const folder = location?.path?.at(-1) ?? { id: ROOT_FOLDER, name: '' };
  return { ...folder, hasParentFolder: (folder.parent_folder_id ?? '') !== '' };
}
