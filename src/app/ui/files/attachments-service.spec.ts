import { TestBed } from '@angular/core/testing';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL, PhoneShell } from '../../core/shell/phone-shell';
import { NotificationRequest, NotificationService } from '../notifications/notification-service';
import { AttachmentsService } from './attachments-service';
import { PickedFile } from './held-document';
import { UploadRoad } from './upload-road';

const MIB = 1024 * 1024;
const sized = (name: string, size: number) => ({ name, size, type: 'text/plain' }) as PickedFile;
const file = (name: string, letters: number) => new File(['a'.repeat(letters)], name) as PickedFile;

describe('attachments', () => {
  let service: AttachmentsService;
  let told: NotificationRequest[];
  let shell: Partial<PhoneShell>;

  beforeEach(() => {
    told = [];
    shell = { documents: { preview: vi.fn(async () => {}), saveAndOpen: vi.fn(async () => {}) } };
    const notificationService = { showErrorNotification: (request: NotificationRequest) => told.push(request) };
    // 1,000 letters of base64 carry 750 bytes.
    const userService = { user: { miscellaneous: { upload: { chunksize: 1 } } } };
    TestBed.configureTestingModule({
      providers: [
        { provide: NotificationService, useValue: notificationService },
        { provide: UserService, useValue: userService },
        { provide: PHONE_SHELL, useFactory: () => shell },
      ],
    });
    service = TestBed.inject(AttachmentsService);
  });

  const heldNames = () => service.documents.map(({ name, filename }) => name ?? filename);

  describe('picking', () => {
    it.each([
      { sizes: [4, 4, 4], limit: 10, kept: ['0', '1'], texts: ['FILES_TOO_LARGE'] },
      { sizes: [12, 4], limit: 10, kept: ['1'], texts: ['FILE_TOO_LARGE'] },
      { sizes: [5, 5], limit: 10, kept: ['0', '1'], texts: [] },
      { sizes: [900], limit: undefined, kept: ['0'], texts: [] },
    ])('takes $kept of files of $sizes MiB when $limit are allowed', ({ sizes, limit, kept, texts }) => {
      service.documents = [{ id: 1, filename: 'held without a size' }];
      const documents = sizes.map((size, index) => sized(String(index), size * MIB));
      service.onPicked({ documents, maxFileSize: limit && limit * MIB });
      expect(heldNames()).toEqual(['held without a size', ...kept]);
      expect(told.map(({ text }) => text)).toEqual(texts.map((text) => `ERROR_NOTIFICATION.${text}`));
      if (texts.length) expect(told[0].params).toMatchObject({ SIZE: limit });
    });

    it('takes one pick whole or not at all where a form keeps its own list', () => {
      const held = [sized('held', 8 * MIB)];
      const picks = (size: number) => ({ documents: [sized('new', size * MIB)], maxFileSize: 10 * MIB });
      expect(service.addPicked(held, picks(4))).toHaveLength(2);
      expect(service.addPicked(held, picks(12))).toEqual(held);
      expect(told).toHaveLength(1);
    });

    it('takes away the file that was meant, not another of the same name', () => {
      const [one, other] = [sized('a.txt', 1), sized('a.txt', 1)];
      service.documents = [one, other, { id: 3, filename: 'b' }];
      service.deleteDocument(other);
      service.deleteDocument({ id: '3' });
      expect(service.documents).toEqual([one]);
      expect(service.documents[0]).toBe(one);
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
      const answer = <R>(call: string, reply: R) => {
        const progress = service.sending?.loaderWidth;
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
      service.documents = [file('A', 750), file('B', 751), file('C', 1876)];
      await service.uploadDocuments(road(1));
      expect(calls).toEqual([
        ...['1: C long', 'of C 1000', 'of C 1000 at 33.333333333333336', 'of C 504 at 66.66666666666667'],
        ...['1: B long', 'of B 1000', 'of B 4 at 50'],
        '1: A 1000',
      ]);
      expect(heldNames()).toEqual(['A', 'B', 'C']);
    });

    it('can send the first chunk with the call that opens the attachment', async () => {
      await service.uploadFiles([file('A', 1500), file('B', 3)], road(1, { opensWithFirstChunk: true }));
      expect(calls).toEqual(['1: A 1000', 'of A 1000 at 50', '1: B 4']);
    });

    it('keeps everything when a chunk fails, and then sends only what is missing', async () => {
      const discard = vi.fn(async () => {});
      service.documents = [{ id: 9, filename: 'old' }, file('A', 3), file('B', 751), file('C', 3)];
      broken = 'of B 1000';
      await expect(service.uploadDocuments(road(1, { discard }))).rejects.toThrow('No answer');
      expect(service.documents.map(({ uploaded }) => uploaded)).toEqual([undefined, undefined, false, true]);
      expect(service.sending).toBeNull();

      broken = null;
      calls = [];
      await service.uploadDocuments(road(1, { discard }));
      expect(discard).toHaveBeenCalledExactlyOnceWith({ message_id: 1, attachment_id: 'of B' });
      expect(calls).toEqual(['1: B long', 'of B 1000', 'of B 4 at 50', '1: A 4']);

      calls = [];
      await service.uploadDocuments(road(2));
      expect(calls).toHaveLength(5);
    });

    it('tells when a picked file can no longer be read', async () => {
      vi.spyOn(service, 'uploadFileFromLocalDisk').mockRejectedValue(new Error('gone'));
      await expect(service.uploadFiles([file('A', 3)], road(1))).rejects.toThrow('gone');
      expect(told).toMatchObject([{ text: 'ERROR_NOTIFICATION.FILE_UNREADABLE', params: { DOCUMENT_NAME: 'A' } }]);
      expect(calls).toEqual([]);
    });
  });

  describe('downloading in the phone shell', () => {
    const text = (base64: string) => new TextDecoder().decode(Uint8Array.from(atob(base64), (c) => c.charCodeAt(0)));

    it('previews an address, and saves and opens anything else as base64', async () => {
      await service.downloadDocument({ filename: 'a.doc', url: 'https://school.example/a' });
      await service.downloadDocument({ filename: 'marks.csv', mime_type: 'csv', content: 'Zoë' }, false);
      await service.downloadCSV([['Łódź', null]], 'Year 8: list');
      expect(shell.documents!.preview).toHaveBeenCalledWith('https://school.example/a', 'a.pdf');
      const saved = vi.mocked(shell.documents!.saveAndOpen).mock.calls.map(([each]) => each);
      expect(saved.map(({ name }) => name)).toEqual(['marks.csv', 'Year 8- list.csv']);
      expect(saved.map(({ content }) => text(content))).toEqual(['Zoë', '"Łódź",""\r\n']);
    });

    it.each([
      [{ code: 53 }, { url: 'https://school.example/a' }, 'NO_APP_INSTALLED'],
      [53, { content: '' }, 'NO_APP_INSTALLED'],
      [{ code: 9 }, { url: 'https://school.example/a' }, 'DOWNLOAD_DOCUMENT2'],
      ['full', { content: '' }, 'DOWNLOAD_DOCUMENT'],
    ])('tells of the failure %j once and rejects without a reason', async (failure, document, told1) => {
      const fail = () => Promise.reject(failure);
      shell.documents = { preview: fail, saveAndOpen: fail };
      await expect(service.downloadDocument(document)).rejects.toBeUndefined();
      expect(told.map((request) => request.text)).toEqual([`ERROR_NOTIFICATION.${told1}`]);
    });

    it('opens nothing that could run', async () => {
      await expect(service.downloadDocument({ url: 'javascript:alert(1)' })).rejects.toThrow();
      expect(told.map((request) => request.text)).toEqual(['ERROR_NOTIFICATION.ERROR_WITH_MESSAGE']);
    });
  });
});
