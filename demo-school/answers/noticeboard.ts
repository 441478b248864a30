/*
 * Answers calls about a school's noticeboard: readers get the notices and documents meant for them
 * along with the folders, and managers add, change, move and delete all three. The answers work on
 * the board that boardOf gives for the school and change it in place, so later listings show what
 * a manager did. Ids from a call are looked up through snippetOf, documentOf and folderOf, which
 * refuse unknown ones. A document starts without content, is filled chunk by chunk, and can be
 * fetched once its length matches its announced size.
 */
import type { Account } from '../accounts.ts';
import { pdfFile } from '../attachments.ts';
import { addDays } from '../dates.ts';
import { stamp } from '../messages/post.ts';
import { boardOf, isShownTo, pathTo } from '../noticeboard/board.ts';
import type { BoardDocument, Folder, Visibility } from '../noticeboard/board.ts';
import type { School } from '../school.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';

/** For so many days an item counts as new. */
const NEW_FOR = 3;
const options = { parent_learner_status: ['Current', 'Applicant', 'Leaver'] };

/** The noticeboard, and what its managers do with it. */
export const noticeboard: Area = {
  answers: {
    'Quorvel.Noticeboard': ({ folder_id, manage }, school, { account }) => {
      const board = boardOf(school);
      const isShown = (item: Visibility) => isShownTo(item, account, school);
      // The manage flag lifts the audience check only together with the right 'all'. As filter
      // makes a new array, the sort leaves the board's own order alone.
      const documents = board.documents
        .filter((document) => (manage && account.rights === 'all') || isShown(document))
        .sort((one, other) => one.position - other.position);
      // Holds what lies directly in the folder, taken from the documents already filtered above,
      // so a folder view shows no document that the flat list would leave out.
      const listing = (folder: Folder) => ({
        ...foldersIn(folder, school),
        noticeboard: documents.filter(({ parent_folder_id }) => parent_folder_id === folder.id).map(withoutFile),
      });
      // The test is against null because 0 is a real folder id: leaving folder_id out gives all
      // documents in one flat list, while 0 gives the listing of folder 0.
      return {
        snippets: board.snippets.filter(isShown),
        ...(folder_id == null ? { noticeboard: documents.map(withoutFile) } : listing(folderOf(folder_id, school))),
        ...forDemo(listing, school),
      };
    },
    'Quorvel.NoticeboardFile': ({ id }, school, { account }) => {
      const document = documentOf(id, school);
      // Checked here again, since a document's id can be sent without its ever having been listed
      // for the caller.
      if (account.rights !== 'all' && !isShownTo(document, account, school)) throw new Refusal('This is not for you.');
      if (!isUploaded(document)) throw new Refusal('This document has no file.');
      // In the demo one file stands for all.
      const { filename, mime_type, content } = school.address ? document : pdfFile('From the noticeboard');
      return { document: { filename, mime_type, content } };
    },
    ...forManagers({
      'Quorvel.NoticeboardSnippets': (_, school) => ({ snippets: boardOf(school).snippets, options }),
      'Quorvel.NoticeboardSnippetAdd': (params, school) => {
        // Snippets, documents and folders draw on the same counter, raised before use: with lastId
        // at 7, the new notice gets 8 and the next document 9.
        const id = ++boardOf(school).lastId;
        boardOf(school).snippets.push({ id, ...snippetFields(params) });
        return { snippet_id: id };
      },
      'Quorvel.NoticeboardSnippetUpdate': (params, school) => ({
        snippet_id: Object.assign(snippetOf(params['id'], school), snippetFields(params)).id,
      }),
      'Quorvel.NoticeboardSnippetDelete': ({ id }, school) => remove(boardOf(school).snippets, snippetOf(id, school)),

      'Quorvel.NoticeboardDocuments': (_, school) => ({
        docs: boardOf(school).documents.map((document) => {
          const path = pathTo(document.parent_folder_id, school);
          const location = { path, text: path.map(({ name }) => name).join(' / ') };
          return { ...withoutFile(document), uploaded: isUploaded(document), location };
        }),
        options,
      }),
      'Quorvel.NoticeboardDocumentAdd': (params, school) => {
        const id = ++boardOf(school).lastId;
        // documentFields yields neither folder nor content, so a new document lies in folder 0 and
        // is empty until its chunks arrive.
        boardOf(school).documents.push({ id, parent_folder_id: 0, content: '', ...documentFields(params) });
        return { document_id: id };
      },
      'Quorvel.NoticeboardDocumentChunkAdd': ({ id, content }, school) => {
        // Chunks are pieces of one base64 text and are joined in the order of arrival, so the
        // sender has to send them one after another.
        documentOf(id, school).content += textOf(content);
        return {};
      },
      'Quorvel.NoticeboardDocumentUpdate': (params, school) => {
        // A call without for_employee changes the folder alone. With it, the folder stays, the
        // fields are all replaced, and the stored content is kept unless the call brings some.
        const document = documentOf(params['id'], school);
        // A move says nothing of the audience.
        if (!('for_employee' in params)) document.parent_folder_id = folderOf(params['parent_folder_id'], school).id;
        else
          Object.assign(document, documentFields(params), { content: textOf(params['content']) || document.content });
        return { document_id: document.id };
      },
      'Quorvel.NoticeboardDocumentDelete': ({ id }, school) =>
        remove(boardOf(school).documents, documentOf(id, school)),

      'Quorvel.NoticeboardDocumentFolders': ({ folder_id }, school) => ({
        ...foldersIn(folderOf(folder_id, school), school),
        ...forDemo((folder) => foldersIn(folder, school), school),
      }),
      'Quorvel.NoticeboardDocumentFolderCreate': ({ name, parent_folder_id }, school) => {
        // Looked up before anything is changed, so an unknown parent is refused without using up
        // an id.
        const parent = folderOf(parent_folder_id, school);
        boardOf(school).folders.push({ id: ++boardOf(school).lastId, name: textOf(name), parent_folder_id: parent.id });
        return {};
      },
      'Quorvel.NoticeboardDocumentFolderUpdate': ({ folder_id, name, parent_folder_id }, school) => {
        const folder = folderOf(folder_id, school);
        if (name) folder.name = textOf(name);
        if (parent_folder_id == null) return {};
        const { id } = folderOf(parent_folder_id, school);
        // If the path to the new parent runs through this folder, the folder would become its own
        // ancestor and drop out of the tree. With folder 5 inside 3, moving 3 into 5 is refused.
        if (pathTo(id, school).includes(folder)) throw new Refusal('A folder can’t be moved into itself.');
        folder.parent_folder_id = id;
        return {};
      },
      'Quorvel.NoticeboardDocumentFolderDelete': ({ folder_id }, school) => {
        const board = boardOf(school);
        const folder = folderOf(folder_id, school);
        // Folder 0 is the root, where new documents are put, so it has to remain.
        if (!folder.id) throw new Refusal('This folder can’t be deleted.');
        // True for whatever does not lie beneath the deleted folder. Paths are worked out from the
        // school's folders, so documents are sifted first, while the folder list is still whole.
        // Deleting folder 3 with folder 5 inside also takes 5 and the documents of both.
        const stays = (id: number) => !pathTo(id, school).includes(folder);
        board.documents = board.documents.filter(({ parent_folder_id }) => stays(parent_folder_id));
        board.folders = board.folders.filter(({ id }) => stays(id));
        return {};
      },
    }),
  },
  badges: (school, account) => ({ noticeboard: { new_items: newItems(account, school) } }),
  accountData: (_, { types }) => (types.includes('parent') ? { capabilities: { 'noticeboard.folders': true } } : {}),
  files: [
    // One file serves everybody, so it holds nothing that is for staff alone.
    { method: 'Quorvel.Noticeboard', as: 'parent' },
    { method: 'Quorvel.NoticeboardFile', params: { id: 1 } },
    { method: 'Quorvel.NoticeboardDocumentFolders', params: { folder_id: 0 } },
    { method: 'Quorvel.NoticeboardDocumentFolderCreate', params: { name: 'Clubs', parent_folder_id: 0 } },
    { method: 'Quorvel.NoticeboardDocumentFolderUpdate', params: { folder_id: 3, name: 'Visits' } },
    { method: 'Quorvel.NoticeboardDocumentFolderDelete', params: { folder_id: 3 } },
  ],
};

/**
 * Wraps each answer so that the rights are checked before it runs. A new answer for managers
 * belongs in this block, as the answers themselves check nothing.
 */
function forManagers(answers: Record<string, Answer>): Record<string, Answer> {
  const guarded =
    (answer: Answer): Answer =>
    (params, school, session) => {
      if (session.account.rights !== 'all') throw new Refusal('You don’t manage the noticeboard.');
      return answer(params, school, session);
    };
  return Object.fromEntries(Object.entries(answers).map(([method, answer]) => [method, guarded(answer)]));
}

/** The demo has one answer for all folders. */
function forDemo(listing: (folder: Folder) => object, school: School): object {
  // A school with an address answers each folder by itself; without one, the listings of all
  // folders are sent together, keyed by folder id.
  if (school.address) return {};
  return { demo_folders: Object.fromEntries(boardOf(school).folders.map((folder) => [folder.id, listing(folder)])) };
}

/**
 * Counts what this account may see and what has no start time or one later than NEW_FOR days ago.
 * Times are compared as text, so available_from and the result of stamp must share one layout.
 */
function newItems(account: Account, school: School): number {
  const { snippets, documents } = boardOf(school);
  const since = stamp(addDays(school.now(), -NEW_FOR));
  const isNew = ({ available_from }: Visibility) => !available_from || available_from > since;
  return [...snippets, ...documents].filter((item) => isNew(item) && isShownTo(item, account, school)).length;
}

/**
 * Compares ids as text, so 3 and '3' find the same entry. It throws when there is none, so callers
 * need not test the result.
 */
function find<T extends { id: number }>(list: T[], id: unknown, what: string): T {
  const found = list.find((entry) => String(entry.id) === textOf(id));
  if (!found) throw new Refusal(`This ${what} is no longer there.`);
  return found;
}

function snippetOf(id: unknown, school: School) {
  return find(boardOf(school).snippets, id, 'notice');
}

function documentOf(id: unknown, school: School) {
  return find(boardOf(school).documents, id, 'document');
}

/**
 * Folder 0 has to be an entry of the list too, since calls name it like any other.
 */
function folderOf(id: unknown, school: School) {
  return find(boardOf(school).folders, id, 'folder');
}

/**
 * The entry must be the very object in the list: indexOf would give -1 for a copy, and splice
 * would then take out the last entry. Callers pass what find has just returned from the same list.
 */
function remove<T>(list: T[], entry: T): object {
  list.splice(list.indexOf(entry), 1);
  return {};
}

function foldersIn({ id }: Folder, school: School): object {
  const folders = boardOf(school).folders.filter(({ parent_folder_id }) => parent_folder_id === id);
  return { folders, location: { path: pathTo(id, school) } };
}

/**
 * Works on a copy, so the stored document keeps its content. JSON leaves out a key whose value is
 * undefined.
 */
function withoutFile(document: BoardDocument): object {
  return { ...document, content: undefined };
}

/**
 * Compares the decoded size with the announced one, so a half-sent document does not count. For a
 * filesize of 5, 'aGVsbG8=' is complete, while its first chunk 'aGVs' gives only 3 bytes.
 */
function isUploaded({ content, filesize }: BoardDocument): boolean {
  return !!content && Buffer.byteLength(content, 'base64') === filesize;
}

/**
 * Times come without seconds and get them here, so 08:30 ends as 08:30:00; a missing time becomes
 * null and a missing list an empty one. Year ids are turned into numbers.
 */
function visibilityOf(params: Params): Visibility {
  const time = (name: string) => (params[name] ? `${textOf(params[name])}:00` : null);
  const list = (name: string) => idsOf(params[name]) ?? [];
  return {
    available_from: time('available_from'),
    available_until: time('available_until'),
    for_employee: !!params['for_employee'],
    parent_learner_status: list('parent_learner_status'),
    parent_learner_year_ids: list('parent_learner_year_ids').map(Number),
    learner_year_ids: list('learner_year_ids').map(Number),
  };
}

/**
 * Returns every field, whether sent or not, so an update replaces the whole notice and must send
 * the unchanged fields as well.
 */
function snippetFields(params: Params) {
  const { title, content, external_url } = params;
  return {
    ...visibilityOf(params),
    title: textOf(title),
    content: textOf(content),
    external_url: textOf(external_url) || null,
  };
}

/**
 * Leaves out content and folder on purpose of its callers: both are set apart from these fields
 * when a document is added or updated.
 */
function documentFields(params: Params) {
  const { name, position, filename, filesize, mime_type } = params;
  const file = { filename: textOf(filename), filesize: Number(filesize ?? 0), mime_type: textOf(mime_type) };
  return { ...visibilityOf(params), ...file, name: textOf(name), position: Number(position ?? 0) };
}
