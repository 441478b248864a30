import { DestroyRef, effect, inject } from '@angular/core';
import { DocumentAttachment, DocumentsService, LearnerDocument } from '../../records/services/documents-service';
import { sameId } from '../../core/utilities/same-id';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ownDialogs } from '../../ui/modals/own-dialogs';

/**
 * Gives the function that shows who has opened a file. The log goes once its document is no longer among those listed:
 * over another learner's nobody would know whose it is.
 */
export function injectAccessLog(
  listed: () => readonly LearnerDocument[] | null | undefined,
): (document: LearnerDocument, file: DocumentAttachment) => Promise<void> {
  const documentsService = inject(DocumentsService);
  const modalDefaultService = inject(ModalDefaultService);
  const destroyRef = inject(DestroyRef);
  const own = ownDialogs();
  const isListed = ({ id }: LearnerDocument) => !!listed()?.some((document) => sameId(document.id, id));
  let shown: { document: LearnerDocument; dialog: ModalHandle } | undefined;
  effect(() => {
    listed();
    if (shown && !isListed(shown.document)) shown.dialog.close();
  });
  return async (document, { identifier, name }) => {
    const { log } = await documentsService.documentAccessLog(document.id, identifier);
    if (destroyRef.destroyed || !isListed(document)) return;
    const dialog = modalDefaultService.showModalWithTemplates(
      'modal-access-log',
      { data: log ?? [] },
      { title: 'DOCUMENT.INFORMATION', about: name || document.summary || undefined },
    );
    shown = { document, dialog };
    own(dialog);
  };
}
