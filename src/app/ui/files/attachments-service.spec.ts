/*
 * Runs `AttachmentsService` with a fake phone shell and checks what reaches the shell and what the
 * user is told. Before each test the notifications get a new list, `told`, and the shell new spies
 * whose arguments are read back. The failure tests replace `shell.documents` after the service has
 * been made; that works because the service holds the same `shell` object and looks up `documents`
 * at each call.
 */
import { TestBed } from '@angular/core/testing';
import { isTold } from '../../core/faults/faults';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL, PhoneShell } from '../../core/shell/phone-shell';
import { NotificationRequest, NotificationService } from '../notifications/notification-service';
import { AttachmentsService } from './attachments-service';
import { base64OfText } from './save-file';

describe('attachments', () => {
  let service: AttachmentsService;
  let told: NotificationRequest[];
  let shell: Partial<PhoneShell>;

  beforeEach(() => {
    told = [];
    shell = { documents: { preview: vi.fn(async () => {}), saveAndOpen: vi.fn(async () => {}) } };
    const notificationService = { showErrorNotification: (request: NotificationRequest) => told.push(request) };
    TestBed.configureTestingModule({
      providers: [
        { provide: NotificationService, useValue: notificationService },
        { provide: UserService, useValue: {} },
        { provide: PHONE_SHELL, useFactory: () => shell },
      ],
    });
    service = TestBed.inject(AttachmentsService);
  });

  describe('downloading in the phone shell', () => {
    // `ignoreBOM` keeps the mark in the decoded text. Without it the decoder would swallow a
    // leading U+FEFF, and the tests could not tell a marked file from an unmarked one.
    const text = (base64: string) =>
      new TextDecoder('utf-8', { ignoreBOM: true }).decode(Uint8Array.from(atob(base64), (c) => c.charCodeAt(0)));

    it('previews an address, and saves and opens anything else as base64', async () => {
      await service.downloadDocument({ filename: 'a.doc', url: 'https://school.example/a' });
      await service.downloadExport({ filename: 'marks.csv', mime_type: 'csv', content: 'Zoë' }, false);
      await service.downloadCSV([['Łódź', null]], 'Year 8: list');
      // No type was given, so the document counts as a PDF and "a.doc" becomes "a.pdf".
      expect(shell.documents!.preview).toHaveBeenCalledWith('https://school.example/a', 'a.pdf');
      const saved = vi.mocked(shell.documents!.saveAndOpen).mock.calls.map(([each]) => each);
      expect(saved.map(({ name }) => name)).toEqual(['marks.csv', 'Year 8- list.csv']);
      expect(saved.map(({ content }) => text(content))).toEqual(['\uFEFFZoë', '\uFEFF"Łódź",""\r\n']);
    });

    it.each([
      ['log.csv', 'Zoë', '\uFEFFZoë'],
      ['log.csv', '\uFEFFZoë', '\uFEFFZoë'],
      ['log.txt', 'Zoë', 'Zoë'],
    ])('marks the export %s with "%s" as UTF-8 once, if it is a spreadsheet', async (filename, content, saved) => {
      const document = { filename, mime_type: 'text/csv', content: base64OfText(content) };
      await service.downloadExport(document);
      expect(text(vi.mocked(shell.documents!.saveAndOpen).mock.lastCall![0].content)).toBe(saved);
      // The same object goes through a second time, as a plain download. It comes out without an
      // added mark, which also shows that the export changed only its own copy.
      await service.downloadDocument(document);
      expect(text(vi.mocked(shell.documents!.saveAndOpen).mock.lastCall![0].content)).toBe(content);
    });

    it('leaves a spreadsheet in another encoding as it is', async () => {
      // A lone byte EB at the end is not valid UTF-8, so the strict decoder throws and the content
      // passes unchanged.
      const content = btoa('Zo\xEB');
      await service.downloadExport({ filename: 'log.csv', mime_type: 'text/csv', content });
      expect(vi.mocked(shell.documents!.saveAndOpen).mock.lastCall![0].content).toBe(content);
    });

    // The shell may reject with an object that has a `code` or with the bare value; 53 is
    // recognised both ways. For other failures the path picks the text: an address goes to
    // `preview`, content to `saveAndOpen`.
    it.each([
      [{ code: 53 }, { url: 'https://school.example/a' }, 'NO_APP_INSTALLED'],
      [53, { content: '' }, 'NO_APP_INSTALLED'],
      [{ code: 9 }, { url: 'https://school.example/a' }, 'DOWNLOAD_DOCUMENT2'],
      ['full', { content: '' }, 'DOWNLOAD_DOCUMENT'],
    ])('tells of the failure %j once and rejects as told', async (failure, document, told1) => {
      const fail = () => Promise.reject(failure);
      shell.documents = { preview: fail, saveAndOpen: fail };
      await expect(service.downloadDocument(document)).rejects.toSatisfy(isTold);
      expect(told.map((request) => request.text)).toEqual([`ERROR_NOTIFICATION.${told1}`]);
    });

    it('tells in words that an answer holds no document', async () => {
      // A missing answer is treated as an empty document, so `readyDocument` throws before the
      // shell is asked.
      await expect(service.downloadDocument(undefined)).rejects.toSatisfy(isTold);
      expect(told[0].params).toEqual({ ERROR_MESSAGE: 'The document came without its content.' });
    });

    it('opens nothing that could run', async () => {
      await expect(service.downloadDocument({ url: 'javascript:alert(1)' })).rejects.toThrow();
      expect(told.map((request) => request.text)).toEqual(['ERROR_NOTIFICATION.ERROR_WITH_MESSAGE']);
    });
  });
});
