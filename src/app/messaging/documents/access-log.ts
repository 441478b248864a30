import { DestroyRef, inject } from '@angular/core';
import { DocumentAttachment, DocumentsService, LearnerDocument } from '../../records/services/documents-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';

/** Gives the function that shows who has opened a file, unless the component has gone before the log comes. */
export function injectAccessLog(): (document: LearnerDocument, file: DocumentAttachment) => Promise<void> {
  const documentsService = inject(DocumentsService);
  const modalDefaultService = inject(ModalDefaultService);
  const destroyRef = inject(DestroyRef);
  const own = ownDialogs();
  return async ({ id }, { identifier }) => {
    const { log } = await documentsService.documentAccessLog(id, identifier);
    if (destroyRef.destroyed) return;
    own(
      modalDefaultService.showModalWithTemplates(
        'modal-access-log',
        { data: log ?? [] },
        { title: 'DOCUMENT.INFORMATION' },
      ),
    );
  };
}
