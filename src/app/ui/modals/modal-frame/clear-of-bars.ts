const GAP = 8;

/**
 * Scrolls a control from under the dialog's title or foot, where the browser takes it for being in view, and with it
 * what its field says is wrong.
 */
export function scrollClearOfBars(control: Element, panel: HTMLElement): void {
  const bars = [...panel.querySelectorAll(':scope > .head, .modal__foot')];
  if (bars.some((bar) => bar.contains(control))) return;
  const [head, ...feet] = bars.map((bar) => bar.getBoundingClientRect());
  const { top } = control.getBoundingClientRect();
  const { bottom } = (control.closest('.field') ?? control).getBoundingClientRect();
  const end = Math.min(
    panel.getBoundingClientRect().bottom,
    ...feet.filter((foot) => foot.height).map((foot) => foot.top),
  );
  const roomAbove = top - head.bottom - GAP;
  // Of a control that is too tall for the room between the two, the beginning shows.
  panel.scrollTop += Math.min(roomAbove, Math.max(0, bottom - end + GAP));
}
