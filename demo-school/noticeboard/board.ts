/*
 * Builds a school's noticeboard and decides who sees what on it. boardOf joins the fixed lists of
 * notices, folders and papers with visibility rules whose dates are counted from the school's
 * present day. isShownTo checks one item against one account, first the time and then the groups.
 * pathTo climbs from a folder to the root through the parent ids.
 */
import { childrenOf, type Account } from '../accounts.ts';
import { pdfFile, type AttachedFile } from '../attachments.ts';
import { addDays, dateText } from '../dates.ts';
import { stamp } from '../messages/post.ts';
import { ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';

/** When and to whom something is shown. */
export interface Visibility {
  /**
   * Null here or in available_until leaves that end of the period open.
   */
  available_from: string | null;
  available_until: string | null;
  for_employee: boolean;
  /**
   * Parents are matched through their children: one child with a listed status, or in a year
   * listed in the next field, is enough.
   */
  parent_learner_status: string[];
  parent_learner_year_ids: number[];
  learner_year_ids: number[];
}

export interface Snippet extends Visibility {
  id: number;
  title: string;
  content: string;
  external_url: string | null;
}

export interface BoardDocument extends Visibility, AttachedFile {
  id: number;
  name: string;
  position: number;
  parent_folder_id: number;
}

export interface Folder {
  id: number;
  name: string;
  parent_folder_id?: number;
}

const notices: [title: string, content: string, age: number, link?: string][] = [
  ['Parents’ evening', 'Booking is open. Choose your times in the app before the end of the week.', 1],
  [
    'Winter concert',
    'The choir and the band play in the main hall. Tickets are free.',
    2,
    'https://larkfield.example/concert',
  ],
  [
    'Lost property',
    'Coats, bottles and one trumpet wait at reception. What is left at the end of term goes to charity.',
    9,
  ],
];

const folders: Folder[] = [
  { id: 0, name: 'All documents' },
  { id: 1, name: 'Letters home', parent_folder_id: 0 },
  { id: 2, name: 'Policies', parent_folder_id: 0 },
  { id: 3, name: 'Trips', parent_folder_id: 1 },
];

const papers: [name: string, folder: number][] = [
  ['Term dates', 0],
  ['Lunch menu', 0],
  ['Uniform list', 0],
  ['School bus times', 0],
  ['Autumn newsletter', 1],
  ['Flu vaccinations', 1],
  ['Behaviour policy', 2],
  ['Phones in school', 2],
  ['Museum trip kit list', 3],
];

/** The noticeboard's notices, folders and documents. */
export const boardOf = ownRecords('noticeboard', (school) => {
  const day = (days: number) => `${dateText(addDays(school.now(), days))} 08:00:00`;
  const staffOnly = (age: number): Visibility => ({
    available_from: day(-age),
    available_until: day(60),
    for_employee: true,
    parent_learner_status: [],
    parent_learner_year_ids: [],
    learner_year_ids: [],
  });
  // Starts from staffOnly and adds parents by status and learners by year. The year list for
  // parents stays empty, which shuts nobody out, since a current child is enough.
  const everybody = (age: number): Visibility => ({
    ...staffOnly(age),
    parent_learner_status: ['Current'],
    learner_year_ids: school.years.map(({ id }) => Number(id)),
  });
  const snippets: Snippet[] = notices.map(([title, content, age, link], index) => ({
    ...everybody(age),
    id: index + 1,
    title,
    content,
    external_url: link ?? null,
  }));
  // The duty rota follows the nine papers, so its index equals papers.length and it alone is for
  // staff only. Ages grow by three days: index 0 appeared 10 days ago, index 9 appeared 37 days
  // ago.
  const documents: BoardDocument[] = [...papers, ['Duty rota', 0] as const].map(([name, folder], index) => ({
    ...(index < papers.length ? everybody : staffOnly)(10 + 3 * index),
    ...pdfFile(name),
    id: index + 1,
    name,
    position: index,
    parent_folder_id: folder,
  }));
  // The folder list belongs to the whole module; the deep copy keeps a change to one school's
  // folders from reaching another's.
  return { snippets, documents, folders: structuredClone(folders), lastId: 1000 };
});

export function isShownTo(item: Visibility, account: Account, school: School): boolean {
  const now = stamp(school.now());
  // An open end is replaced by now, which is neither later nor earlier than itself, so it never
  // hides the item. Both end points count as inside the period.
  if ((item.available_from ?? now) > now || (item.available_until ?? now) < now) return false;
  // An account can have several types, and passing as one of them is enough.
  const learner = account.types.includes('learner') && findById(school.learners, account.personId);
  return (
    (item.for_employee && account.types.includes('employee')) ||
    (!!learner && item.learner_year_ids.includes(Number(learner.yearId))) ||
    childrenOf(account, school).some(
      ({ status, yearId }) =>
        item.parent_learner_status.includes(status) || item.parent_learner_year_ids.includes(Number(yearId)),
    )
  );
}

/** The folders from the root down to this one. */
export function pathTo(id: number | undefined, school: School): Folder[] {
  // For Trips, id 3, this finds parent 1, then parent 0, then no parent, and returns All
  // documents, Letters home, Trips. An unknown id gives an empty path. Folders must not contain
  // each other in a circle, or the calls would not end.
  const folder = boardOf(school).folders.find((folder) => folder.id === id);
  return folder ? [...pathTo(folder.parent_folder_id, school), folder] : [];
}
