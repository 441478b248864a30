import { DestroyRef, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { Id } from '../noticeboard-records';

interface Move {
  /** A translation key. */
  title: string;
  /** Where the picker starts. */
  folder_id: Id;
  disabledFolderId?: Id;
  moveTo: (folderId: Id) => Promise<unknown>;
}

/** Asks where something is to go, and moves it there; called where a component's fields are set. */
export function folderPicker(reload: () => Promise<unknown>): (move: Move) => void {
  const modalDefaultService = inject(ModalDefaultService);
  const own = ownDialogs();
  const page = inject(DestroyRef);
  return ({ title, moveTo, ...start }) => {
    const select = async (folderId: Id) => {
      await moveTo(folderId);
      handle.close();
      if (!page.destroyed) reload().catch(reportFault);
    };
    const handle: ModalHandle = modalDefaultService.showModalWithTemplates(
      'modal-manage-folders',
      { ...start, select },
      { title },
    );
    own(handle);
  };
}
