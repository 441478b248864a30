/**
 * Rests everything around a button, up to its dialog or form, until the returned function is called. The button keeps
 * the focus meanwhile, which then goes back to the field that had it.
 */
export function restAround(button: HTMLElement, whole: Element): () => void {
  const focused = document.activeElement;
  const rested: Element[] = [];
  for (let part: Element = button; part !== whole; part = part.parentElement!)
    for (const other of part.parentElement!.children)
      if (other !== part && !other.matches('[inert], ._stays')) rested.push(other);
  const hadFocus = rested.some((part) => part.contains(focused));
  if (hadFocus) button.focus({ preventScroll: true });
  for (const part of rested) part.toggleAttribute('inert', true);
  return () => {
    for (const part of rested) part.toggleAttribute('inert', false);
    if (hadFocus && document.activeElement === button) (focused as HTMLElement).focus({ preventScroll: true });
  };
}
