import Squire from 'squire-rte';

/** Shift+Enter: at a paragraph's end a break shows only when another one follows it. */
export function breakLine(editor: Squire, event: KeyboardEvent, range: Range): void {
  event.preventDefault();
  editor.splitBlock(true, range);
  const caret = editor.getSelection();
  editor.forEachBlock((block) => {
    const rest = document.createRange();
    rest.selectNodeContents(block);
    rest.setStart(caret.endContainer, caret.endOffset);
    const following = rest.cloneContents();
    if (following.textContent.trim() || following.querySelector('br, img')) return;
    caret.insertNode(document.createElement('br'));
    caret.collapse(true);
    editor.setSelection(caret);
  }, false);
}
