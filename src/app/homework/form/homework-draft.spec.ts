/*
 * Follows the calls that a draft sends to the school when a try breaks off and is repeated.
 * `setUp` records each call as a short text and lets a chosen one fail once, and the tests compare
 * the whole sequence, so both the order and any needless call matter.
 */
import { markTold } from '../../core/faults/faults';
import type { Upload } from '../../ui/files/upload';
import type { UploadRoad } from '../../ui/files/upload-road';
import { HomeworkDraft } from './homework-draft';
import { startModel } from './homework-model';

/** A form that holds two attachments of an existing homework; `refused` fails once. */
function setUp(editedId: number | null, refused = '', failure: object = { message: 'No' }) {
  const calls: string[] = [];
  let made = 0;
  const getData = async (_area: string, method: string, { homework_id, attachment_id }: Record<string, unknown>) => {
    // Shortens `homeworkAttachmentClone` for homework 1 and attachment a to "Clone 1 a"; ids that
    // a call lacks are left out.
    const call = [method.replace(/homework(Attachment)?/, ''), homework_id, attachment_id].filter(Boolean).join(' ');
    calls.push(call);
    if (call === refused) {
      // Cleared before it throws, so the same call succeeds at the next try.
      refused = '';
      throw markTold(failure);
    }
    // Only a call without a homework id gets a new number, so a second creation shows as 2.
    return { homework_id: homework_id ?? ++made };
  };
  const documents = [{ id: 'a' }, { id: 'b' }];
  const upload = {
    documents,
    // Sending goes straight to `finish`, which waits for the copies before it releases.
    goOn: () => undefined,
    send: (road: UploadRoad) => road.finish!(road.target),
    deleteDocument: (held: { id: string }) => documents.splice(documents.indexOf(held), 1),
  } as unknown as Upload;
  return {
    calls,
    upload,
    draft: new HomeworkDraft({ getData } as never, {} as never, editedId),
    form: { model: startModel({}, [], []), upload },
  };
}

describe('HomeworkDraft', () => {
  it('copies only the missing attachments at the next try', async () => {
    const { calls, draft, form } = setUp(null, 'Clone 1 a');
    await expect(draft.addHomework(form, [7, 8])).rejects.toBeTruthy();
    await draft.addHomework(form, ['8', '7']);
    // Copies go from the last to the first, so b is done when a fails. The ids 8 and 7 are the
    // same learners in another order and type, hence an update instead of a second creation.
    expect(calls).toEqual(['Create', 'Clone 1 b', 'Clone 1 a', 'Update 1', 'Clone 1 a', 'Release 1']);
  });

  it.each<[string, string, object]>([
    ['was', 'Release 1', { message: 'No' }],
    ['may have been', 'Clone 1 a', { status: -1 }],
  ])(
    'starts afresh when an attachment is dropped that %s copied, which the original keeps',
    async (_is, ...failing) => {
      const { calls, draft, form, upload } = setUp(null, ...failing);
      await expect(draft.addHomework(form, [7])).rejects.toBeTruthy();
      // Forgets the first try, so that the list below also proves that dropping the attachment
      // sends no deletion.
      calls.length = 0;
      await draft.removeAttachment(upload.documents[0], upload);
      await draft.addHomework(form, [7]);
      expect(calls).toEqual(['Create', 'Clone 2 b', 'Release 2']);
    },
  );

  it("deletes an edited homework's attachment at once, and keeps it listed when that is refused", async () => {
    const { calls, draft, form, upload } = setUp(5, 'Delete 5 a');
    await expect(draft.removeAttachment(upload.documents[0], upload)).rejects.toBeTruthy();
    // The first document is still a, because the refusal came before it was taken off the list.
    await draft.removeAttachment(upload.documents[0], upload);
    await draft.updateHomework(form);
    expect(calls).toEqual(['Delete 5 a', 'Delete 5 a', 'Update 5', 'Release 5']);
  });
});
