/** What runs once the document is ready, in this order; the page services run it. */
const onDocumentReadyCallbacks: (() => void)[] = [];

function addDocumentReadyCallback(callback: () => void): void {
  onDocumentReadyCallbacks.push(callback);
}

export const names = { onDocumentReadyCallbacks, addDocumentReadyCallback };

Object.assign(window, names);
