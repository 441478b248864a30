/*
 * Runs `Upload` through picking, sending, breaking off and cancelling, with no server behind it.
 * Each test gets a fresh instance whose notices land in `told`. The sending tests pass it a `road`
 * whose calls are written to `calls` and fail where they equal `broken`, so one call more or less,
 * or another chunk size, shows in the entries. Reading and cutting files is left to
 * `AttachmentsService` itself, save where one test makes the reading fail.
 */
import { TestBed } from '@angular/core/testing';
import { OVERTAKEN } from '../../core/faults/faults';
import { UserService } from '../../core/session/user-service';
import { NotificationRequest, NotificationService } from '../notifications/notification-service';
import { AttachmentsService } from './attachments-service';
import { PickedFile } from './held-document';
import { Upload } from './upload';
import { UploadRoad } from './upload-road';

/**
 * `Upload` calls `inject` in its field initialisers, so it can only be built inside an injection
 * context, and after `beforeEach` has set the providers.
 */
const create = () => TestBed.runInInjectionContext(() => new Upload());
const MIB = 1024 * 1024;
/**
 * Only claims its size and holds no bytes, which is enough for the limits but not for sending.
 */
const sized = (name: string, size: number) => ({ name, size, type: 'text/plain' }) as PickedFile;
/**
 * One letter is one byte here, so `letters` is also the file's size.
 */
const file = (name: string, letters: number) => new File(['a'.repeat(letters)], name) as PickedFile;

describe('the files of a form', () => {
  let upload: Upload;
  let told: NotificationRequest[];

  beforeEach(() => {
    told = [];
    const notificationService = { showErrorNotification: (request: NotificationRequest) => told.push(request) };
    // 1,000 letters of base64 carry 750 bytes.
    const userService = { user: { miscellaneous: { upload: { chunksize: 1 } } } };
    TestBed.configureTestingModule({
      providers: [
        { provide: NotificationService, useValue: notificationService },
        { provide: UserService, useValue: userService },
      ],
    });
    upload = create();
  });

  const heldNames = () => upload.documents.map(({ name, filename }) => name ?? filename);

  describe('picking', () => {
    // With 10 allowed, 4 + 4 fits and the third file would make 12, which ends the pick with one
    // notice. A file of 12 is refused by itself, and the 4 after it is still taken. Exactly 10
    // fits, null and undefined set no limit, and 0 is a real limit that refuses the file.
    it.each([
      { sizes: [4, 4, 4], limit: 10, kept: ['0', '1'], texts: ['FILES_TOO_LARGE'] },
      { sizes: [12, 4], limit: 10, kept: ['1'], texts: ['FILE_TOO_LARGE'] },
      { sizes: [5, 5], limit: 10, kept: ['0', '1'], texts: [] },
      { sizes: [900], limit: undefined, kept: ['0'], texts: [] },
      { sizes: [900], limit: null, kept: ['0'], texts: [] },
      { sizes: [1], limit: 0, kept: [], texts: ['FILE_TOO_LARGE'] },
    ])('takes $kept of files of $sizes MiB when $limit are allowed', ({ sizes, limit, kept, texts }) => {
      upload.documents = [{ id: 1, filename: 'held without a size' }];
      const documents = sizes.map((size, index) => sized(String(index), size * MIB));
      upload.onPicked({ documents, maxFileSize: limit && limit * MIB });
      expect(heldNames()).toEqual(['held without a size', ...kept]);
      expect(told.map(({ text }) => text)).toEqual(texts.map((text) => `ERROR_NOTIFICATION.${text}`));
      if (texts.length) expect(told[0].params).toMatchObject({ SIZE: limit });
    });

    it('takes one pick whole or not at all where the form says so', () => {
      upload.documents = [sized('held', 8 * MIB)];
      const picks = (size: number) => ({ documents: [sized('new', size * MIB)], maxFileSize: 10 * MIB });
      // The 8 held and these 4 would pass the limit of 10, yet the pick is taken, since
      // `addPicked` counts the pick alone.
      upload.addPicked(picks(4));
      upload.addPicked(picks(12));
      upload.addPicked({ documents: [sized('other', 1)], maxFileSize: 0 });
      expect(heldNames()).toEqual(['held', 'new']);
      expect(told).toHaveLength(2);
    });

    it('takes away the file that was meant, not another of the same name', () => {
      const [one, other] = [sized('a.txt', 1), sized('a.txt', 1)];
      upload.documents = [one, other, { id: 3, filename: 'b' }];
      // Neither file has an id, so two missing ids must not count as the same, or both files would
      // go.
      upload.deleteDocument(other);
      upload.deleteDocument({ id: '3' });
      expect(upload.documents).toEqual([one]);
      expect(upload.documents[0]).toBe(one);
    });
  });

  describe('uploading', () => {
    let calls: string[];
    let broken: string | null;

    beforeEach(() => {
      calls = [];
      broken = null;
    });

    const road = (id: number, more: Partial<UploadRoad> = {}): UploadRoad => {
      // `loaderWidth` is read as the call is made; 0 and null leave the entry bare. `broken` is
      // compared with the bare call, so it names a chunk without its progress.
      const answer = <R>(call: string, reply: R) => {
        const progress = upload.sending?.loaderWidth;
        calls.push(progress ? `${call} at ${progress}` : call);
        return call === broken ? Promise.reject(new Error('No answer')) : Promise.resolve(reply);
      };
      return {
        target: { message_id: id },
        create: ({ message_id, filename, content }) =>
          answer(`${message_id}: ${filename} ${content?.length ?? 'long'}`, { attachment_id: `of ${filename}` }),
        addChunk: ({ attachment_id, content }) => answer(`${attachment_id} ${content.length}`, {}),
        ...more,
      };
    };

    it('sends a file whole as long as it fits, else in chunks, the last picked first', async () => {
      upload.documents = [file('A', 750), file('B', 751), file('C', 1876)];
      await upload.send(road(1));
      // C is cut into 750, 750 and 376 bytes; the last gives 126 groups of 4 letters, so 504.
      // Progress is the share of parts before the current one: 1 of 3, then 2 of 3. B is one byte
      // over, which costs a second chunk of 4 letters.
      expect(calls).toEqual([
        ...['1: C long', 'of C 1000', 'of C 1000 at 33.333333333333336', 'of C 504 at 66.66666666666667'],
        ...['1: B long', 'of B 1000', 'of B 4 at 50'],
        '1: A 1000',
      ]);
      expect(heldNames()).toEqual(['A', 'B', 'C']);
    });

    it('can send the first chunk with the call that opens the attachment', async () => {
      upload.documents = [file('A', 1500), file('B', 3)];
      await upload.send(road(1, { opensWithFirstChunk: true, isFirstPickedFirst: true }));
      expect(calls).toEqual(['1: A 1000', 'of A 1000 at 50', '1: B 4']);
    });

    it('keeps everything when a chunk fails, and then sends only what is missing', async () => {
      const discard = vi.fn(async () => {});
      upload.documents = [{ id: 9, filename: 'old' }, file('A', 3), file('B', 751), file('C', 3)];
      broken = 'of B 1000';
      await expect(upload.send(road(1, { discard }))).rejects.toThrow('No answer');
      // C went first and arrived, B broke at its first chunk, A was never begun, and `old` has an
      // id and is not sent.
      expect(upload.documents.map(({ uploaded }) => uploaded)).toEqual([undefined, undefined, false, true]);
      expect(upload.sending).toBeNull();

      broken = null;
      calls = [];
      await upload.send(road(1, { discard }));
      expect(discard).toHaveBeenCalledExactlyOnceWith({ message_id: 1 }, upload.documents[2]);
      expect(calls).toEqual(['1: B long', 'of B 1000', 'of B 4 at 50', '1: A 4']);

      calls = [];
      // The marks count for one target only: for another record C, B and A go again, in 1 + 3 + 1
      // calls.
      await upload.send(road(2));
      expect(calls).toHaveLength(5);
    });

    it('takes along a file picked meanwhile, and says so when one comes too late', async () => {
      upload.documents = [file('A', 3)];
      const finish = async () => {
        calls.push('finished');
        // `finish` runs when the stage is already `finishing`, so this file is refused rather than
        // listed.
        upload.onPicked({ documents: [file('C', 3)] });
      };
      // Not awaited: `send` runs up to its first wait and returns, so B joins the list while A is
      // under way.
      const sent = upload.send(road(1, { finish }));
      upload.onPicked({ documents: [file('B', 3)] });
      await sent;
      expect(calls).toEqual(['1: A 4', '1: B 4', 'finished']);
      expect(upload.documents.map(({ uploaded }) => uploaded)).toEqual([true, true]);
      expect(told).toMatchObject([{ text: 'ERROR_NOTIFICATION.FILE_TOO_LATE', params: { DOCUMENT_NAME: 'C' } }]);
    });

    it('goes on to its end when the form is emptied, and leaves other forms alone', async () => {
      const other = create();
      upload.documents = [file('A', 3), file('B', 3)];
      const sent = upload.send(road(1));
      // This puts a new array in place, while the running `send` keeps the old one with both
      // files.
      upload.clearDocuments();
      other.onPicked({ documents: [file('C', 3)] });
      expect([upload.isRunning, other.isRunning]).toEqual([true, false]);
      await sent;
      expect(calls).toEqual(['1: B 4', '1: A 4']);
    });

    // In the first try B reaches record 1 and A breaks. The same text keeps record 1, where only A
    // is missing; other text makes record 2, which lacks both. Deleting B, which record 1 has
    // already, drops that record, so A goes to record 2.
    it.each([
      ['the same record', 'Hello', false, ['1: A 4']],
      ['a new record for other fields', 'Goodbye', false, ['2: B 4', '2: A 4']],
      ['a new record without a file that had arrived', 'Hello', true, ['2: A 4']],
    ])('goes on after a break with %s', async (_what, text, removesArrived, expected) => {
      let records = 0;
      const send = async (text: string) => {
        const target = await upload.recordFor({ text }, async () => ({ message_id: ++records }));
        await upload.send(road(0, { target }));
      };
      upload.documents = [file('A', 3), file('B', 3)];
      broken = '1: A 4';
      await expect(send('Hello')).rejects.toThrow('No answer');
      [broken, calls] = [null, []];
      if (removesArrived) upload.deleteDocument(upload.documents[1]);
      await send(text);
      expect(calls).toEqual(expected);

      const finished = records;
      await send(text);
      expect(records).toBe(finished + 1);
    });

    // These roads have no `discard`. A failed chunk leaves an `attachment_id` on the file, and a
    // `create` without an answer leaves it open whether the file arrived; either makes `send`
    // forget the record.
    it.each([
      ['of which half has arrived', 'addChunk', new Error('No')],
      ['that may have arrived', 'create', { status: -1 }],
    ])('makes the record anew for a file %s, as it would stay there', async (_which, call, failure) => {
      let records = 0;
      const fail = vi.fn().mockRejectedValueOnce(failure).mockResolvedValue({ attachment_id: 1 });
      const send = async () => {
        const target = await upload.recordFor({}, async () => ({ message_id: ++records }));
        await upload.send(road(0, { target, [call]: fail }));
      };
      upload.documents = [file('A', 751)];
      await expect(send()).rejects.toBe(failure);
      await send();
      expect(records).toBe(2);
    });

    // Both files have arrived when the first `finish` gets no answer, so the record is kept and a
    // plain retry only calls `finish` again. Adding C drops the record because it may be released
    // already, and deleting A drops it because it holds that file.
    it.each([
      ['finishes the same record again', () => undefined, 1],
      ['makes a new one for one more file', () => upload.onPicked({ documents: [file('C', 3)] }), 2],
      ['makes a new one for one file less', () => upload.deleteDocument(upload.documents[0]), 2],
    ])('after a lost last answer %s', async (_what, change, expected) => {
      let records = 0;
      const finish = vi.fn().mockRejectedValueOnce({ status: -1 }).mockResolvedValue({});
      // Of a file that arrives whole a school may tell no id.
      const create = async () => ({}) as never;
      const send = async () => {
        const target = await upload.recordFor({}, async () => ({ message_id: ++records }));
        await upload.send(road(0, { target, create, finish }));
      };
      upload.documents = [file('A', 3), file('B', 3)];
      await expect(send()).rejects.toEqual({ status: -1 });
      change();
      await send();
      expect(records).toBe(expected);
    });

    // A stop takes effect at the next `goOn`: before the first file is read, or once the second
    // chunk is read but not yet sent. When `finish` runs the save is already settled, so `stop`
    // does nothing and the save ends normally.
    it.each([
      ['while the record is made', 'record', ['record']],
      ['between two chunks', 'of A 1000', ['record', '1: A long', 'of A 1000']],
      [
        'too late, when it is being released',
        'released',
        ['record', '1: A long', 'of A 1000', 'of A 4 at 50', 'released'],
      ],
    ])('ends a save in steps that is cancelled %s', async (_when, last, expected) => {
      const note = async (call: string) => {
        calls.push(call);
        if (call === last) upload.stop();
      };
      upload.documents = [file('A', 751)];
      const { addChunk, ...rest } = road(1, { finish: () => note('released') });
      const save = async () => {
        await note('record');
        await upload.send({
          ...rest,
          addChunk: async (part) => {
            await addChunk(part);
            if (calls.at(-1) === last) upload.stop();
          },
        });
      };
      const saved = upload.saveInSteps(save);
      if (last === 'released') await saved;
      else await expect(saved).rejects.toBe(OVERTAKEN);
      expect(calls).toEqual(expected);
      expect(upload.canStop).toBe(false);
    });

    // The usual size is 500,000 letters, which carry 375,000 bytes; the 3 bytes over make a second
    // chunk of 4 letters.
    it.each([undefined, 0])('cuts into chunks of the usual size where the school says %s', async (chunksize) => {
      Object.assign(TestBed.inject(UserService).user!.miscellaneous.upload!, { chunksize });
      upload.documents = [file('A', 375_003)];
      await upload.send(road(1));
      expect(calls).toEqual(['1: A long', 'of A 500000', 'of A 4 at 50']);
    });

    it('tells when a picked file can no longer be read', async () => {
      vi.spyOn(TestBed.inject(AttachmentsService), 'uploadFileFromLocalDisk').mockRejectedValue(new Error('gone'));
      upload.documents = [file('A', 3)];
      await expect(upload.send(road(1))).rejects.toThrow('gone');
      expect(told).toMatchObject([{ text: 'ERROR_NOTIFICATION.FILE_UNREADABLE', params: { DOCUMENT_NAME: 'A' } }]);
      // A file of one part is read before `create`, so no attachment has been opened when the
      // reading fails.
      expect(calls).toEqual([]);
    });
  });
});
