/**
 * Lays an opaque sheet over the page. Whatever lies beneath, open dialogs too, stays as it is: nobody sees or reaches it
 * until the returned function takes the sheet away, and then the focus is back where it was.
 */
export function coverPage(label: string): { sheet: HTMLElement; uncover: () => void } {
  const sheet = document.createElement('dialog');
  sheet.className = 'page-cover squared';
  sheet.setAttribute('aria-label', label);
  // The page's own keys mean nothing here.
  for (const type of ['keydown', 'keyup', 'input', 'change', 'paste', 'click']) {
    sheet.addEventListener(type, (event) => event.stopPropagation());
  }
  sheet.addEventListener('keydown', (event) => event.key === 'Escape' && event.preventDefault());
  sheet.addEventListener('cancel', (event) => event.preventDefault());
  // A phone's Back closes such a sheet all the same when it is pressed twice.
  const stay = () => sheet.showModal();
  sheet.addEventListener('close', stay);
  document.body.append(sheet);
  sheet.showModal();
  return {
    sheet,
    uncover: () => {
      sheet.removeEventListener('close', stay);
      sheet.close();
      sheet.remove();
    },
  };
}
