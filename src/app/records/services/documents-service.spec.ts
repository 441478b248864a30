import { TestBed } from '@angular/core/testing';
import { FakeServer } from '../../../testing/fake-server';
import { RequestService } from '../../core/request/request-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DocumentsService } from './documents-service';

it.each([
  ['Plan.docx', 'Plan.docx'],
  [undefined, 'document'],
])('hands over the file %s under its own name', async (name, filename) => {
  const server = new FakeServer().on('Quorvel.Document', { result: { content: 'QQ==', filename: 'x-17' } });
  const downloadDocument = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: AttachmentsService, useValue: { downloadDocument } }] });
  TestBed.inject(RequestService).authtoken = 'token';
  await TestBed.inject(DocumentsService).downloadDocument(4, { identifier: 'b', name });
  expect(server.calls[0].params).toMatchObject({ document_id: 4, attachment_identifier: 'b', format: 2 });
  expect(downloadDocument).toHaveBeenCalledExactlyOnceWith({ content: 'QQ==', filename });
});
