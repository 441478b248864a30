/*
 * Opens and closes the service's dialog boxes and prepares what some of them contain. The
 * functions for single boxes go through showModal and hideModal, which do nothing when no element
 * matches. The frame box also has one shared timer, which holds the address that is still waiting
 * to load.
 */
import { all, byId, one, setDisabled, setHidden } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';
import { hideAllTooltips } from './tooltips.ts';

/** The service's boxes are `dialog` elements: the one opened last lies above everything else. */
export function showModal(selector: string): void {
  // Closing first brings a box that is already open back to the top, and avoids the error
  // showModal throws for a dialog opened without being modal.
  hideModal(selector);
  one<HTMLDialogElement>(selector)?.showModal();
}

export function hideModal(selector: string): void {
  one<HTMLDialogElement>(selector)?.close();
}

export function confirmDeleteRecord(address: string, noun: string): void {
  const form = byId<HTMLFormElement>('delete-record-form');
  if (!form || !confirm(`Are you sure you wish to delete this ${noun}?`)) return;
  form.action = address;
  form.submit();
}

let framing: ReturnType<typeof setTimeout> | undefined;

function showInFrame(address: string): void {
  // Any new address cancels the waiting one; otherwise a box closed within the half second would
  // still load its page afterwards.
  clearTimeout(framing);
  one('#iFrameModal iframe')?.setAttribute('src', address);
}

export function openInNewWindow(address: string, extraClass = ''): void {
  const box = byId('iFrameModal');
  if (!box) return;
  showInFrame('/kelmo/api/admin/loading.php');
  // Splitting an empty string gives one empty entry, and classList.add throws on that, so empty
  // entries are dropped.
  box.classList.add(...extraClass.split(' ').filter(Boolean));
  showModal('#iFrameModal');
  framing = setTimeout(() => {
    showInFrame(address);
    hideAllTooltips();
  }, 500);
}

export function hideiFrameModal(): void {
  hideModal('#iFrameModal');
  // This also drops the extra classes that openInNewWindow added.
  byId('iFrameModal')?.setAttribute('class', 'modal fade');
  showInFrame('about:blank');
}

/**
 * Copies the ids of the ticked table rows into hidden fields of the box's form, afresh at each
 * opening.
 */
function showWithTickedUsers(box: string, container: string): void {
  const fields = all<HTMLInputElement>('#dataTable .user-id:checked').map(
    ({ value }) => markup`<input type="hidden" name="user_ids[]" value="${value}">`,
  );
  fill(byId(container), fields);
  showModal(box);
}

export function showUserGroupsModal(): void {
  showWithTickedUsers('#userGroupsModal', 'user-group-users-container');
}

export function showUserGroupsRemoveModal(): void {
  showWithTickedUsers('#userGroupsRemoveModal', 'user-group-remove-users-container');
}

export function showReportConcernModal(name: string, form: string, id: number, upn: string, misId: string): void {
  const box = '#reportConcernModal';
  if (!one(box)) return;
  // The same box serves every report, so the last one's message, entries and disabled button are
  // reset before it opens.
  fill(one(`${box} .success-message`), '');
  setHidden(`${box} .success-message`, true);
  setHidden(`${box} form`, false);
  one<HTMLFormElement>(`${box} form`)?.reset();
  setDisabled('#concern-submit-btn', false);
  window.concernObject?.init({ name, class: form, id, upn, mis_id: misId });
  showModal(box);
}

export function hideReportConcernModal(): void {
  hideModal('#reportConcernModal');
}
