/*
 * Defines the server calls of a learner's homework screens as endpoints of the shared base API.
 * Small builders turn a method name into request arguments, and the transforms unwrap each answer
 * to the part that callers use. The list query carries the HOMEWORK tag, and releasing, deleting
 * or completing a homework invalidates it, so lists on screen are fetched again. Creating,
 * attaching and releasing are separate calls that the caller must make in that order.
 */
import { Once } from '../../core/request/once';
import { isUnanswered } from '../../core/request/request-error';
import { BaseQueryArgs, baseApi } from '../../core/store/base-api';
import { readAnyDate } from '../../ui/dates/dates';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { HomeworkItem, HomeworkList, Id } from '../services/homework-records';

/** Its dates are milliseconds, or null where the server's can't be read. */
export type LearnerHomeworkItem = HomeworkItem<number>;

/**
 * Both lists are present after reshapeList, so readers can take their length without a null check.
 */
export interface LearnerHomeworkList {
  hidden_fields?: string[] | null;
  homework: { current: LearnerHomeworkItem[]; past: LearnerHomeworkItem[] };
}

export type OwnHomework = { due_date: string; format: 1; activity: string; description: string; subject: Id };

type Params = Record<string, unknown>;
type OfHomework = { homework_id: Id };
/**
 * The once value travels with the data up to the adding builder, which separates the two again.
 */
type Adding<Data> = Data & { once: Once };

/**
 * Builds arguments without a demo file; call adds one on top of these.
 */
const liveCall =
  (method: string) =>
  (data: Params): BaseQueryArgs => ({ methodName: `Quorvel.${method}`, data });

/**
 * The same arguments with a demo file named after the method. The preloader is off unless asked
 * for, as the list query does.
 */
const call =
  (method: string, preloader = false) =>
  (data: Params): BaseQueryArgs => ({
    ...liveCall(method)(data),
    demoUrl: `./jsons/Quorvel/Quorvel.${method}.json`,
    preloader,
  });

/**
 * Takes once out of the data and puts it beside it, so it is not sent as a field of the homework.
 * It wraps the result of call or of liveCall alike.
 */
const adding =
  (toArgs: (data: Params) => BaseQueryArgs) =>
  ({ once, ...data }: Adding<Params>): BaseQueryArgs => ({ ...toArgs(data), once });

/**
 * Missing lists become empty ones, even when the answer has no homework at all. An item without an
 * available_date gets null there, which findUnfinished reads as not yet released, so null must not
 * be replaced by a number such as 0.
 */
function reshapeList({ hidden_fields, homework }: HomeworkList): LearnerHomeworkList {
  const timeOf = (date?: string | null) => readAnyDate(date)?.valueOf() ?? null;
  const reshape = (list?: HomeworkItem[] | null) =>
    (list ?? []).map((item) => ({
      ...item,
      due_date: timeOf(item.due_date),
      available_date: timeOf(item.available_date),
    }));
  return { hidden_fields, homework: { current: reshape(homework?.current), past: reshape(homework?.past) } };
}

/** What has worked changes the list, and so may what had no answer. */
const invalidatesTags = (_result: unknown, error: unknown) =>
  error && !isUnanswered(error) ? [] : (['HOMEWORK'] as const);

/** The calls of a learner's own screens. */
export const homeworkApi = baseApi.injectEndpoints({
  endpoints: (build) => ({
    getHomework: build.query<LearnerHomeworkList, { format: 2 }>({
      query: call('Homework', true),
      transformResponse: reshapeList,
      providesTags: ['HOMEWORK'],
    }),
    getHomeworkDetails: build.query<Partial<HomeworkItem>, OfHomework & { source?: string }>({
      query: call('HomeworkDetails'),
      // An answer without homework becomes an empty object, hence the Partial type of the result.
      transformResponse: ({ homework }: { homework?: HomeworkItem }) => homework ?? {},
    }),
    createHomework: build.mutation<Id, Adding<OwnHomework>>({
      query: adding(call('HomeworkCreate')),
      // Gives the bare id that attaching, releasing and deleting need. This call invalidates no
      // tag: the list is fetched again on release or deletion, not for a homework whose files are
      // still on their way.
      transformResponse: ({ homework_id }: OfHomework) => homework_id,
    }),
    releaseHomework: build.mutation<unknown, OfHomework>({ query: call('HomeworkRelease'), invalidatesTags }),
    deleteHomework: build.mutation<unknown, OfHomework>({ query: call('HomeworkDelete'), invalidatesTags }),
    completeHomework: build.mutation<unknown, OfHomework & { source?: string; completed: boolean; learner_id: Id }>({
      query: liveCall('HomeworkCompleted'),
      invalidatesTags,
    }),
    createHomeworkAttachment: build.mutation<Id, Adding<Params>>({
      query: adding(liveCall('HomeworkAttachmentCreate')),
      // The id under which the file's chunks are then added.
      transformResponse: ({ attachment_id }: { attachment_id: Id }) => attachment_id,
    }),
    addHomeworkAttachmentChunk: build.mutation<unknown, Params>({ query: liveCall('HomeworkAttachmentChunkAdd') }),
    fetchHomeworkAttachment: build.mutation<DownloadableDocument, OfHomework & { attachment_id: Id; format: 2 }>({
      query: liveCall('HomeworkAttachmentFetch'),
      // As a mutation this goes to the server each time and is not answered from the query cache.
      transformResponse: ({ attachment }: { attachment: DownloadableDocument }) => attachment,
    }),
    getExternalLink: build.mutation<string, { link_url: string }>({
      query: call('ExternalLinkFetch'),
      transformResponse: ({ url }: { url: string }) => url,
    }),
  }),
}).endpoints;
