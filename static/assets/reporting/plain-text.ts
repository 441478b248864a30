/** What is pasted or dropped into an editable text arrives as plain text: its looks would be printed for a parent. */
export function takePlainText(event: InputEvent): void {
  const { dataTransfer } = event;
  if (!dataTransfer) return;
  event.preventDefault();
  const [place] = event.getTargetRanges();
  if (place) {
    const { startContainer, startOffset, endContainer, endOffset } = place;
    getSelection()?.setBaseAndExtent(startContainer, startOffset, endContainer, endOffset);
  }
  document.execCommand('insertText', false, dataTransfer.getData('text/plain'));
}
