/*
 * Shows a popover beside its owner after a short hover or focus. Opening and hiding share one
 * timer, and each new start first clears the pending one and what is on show.
 */
import { all } from '../shared/dom.ts';

const DELAY = 500;
const GAP = 8;

/**
 * Lets a scope be initialised again without doubling listeners, and doesn't keep removed elements
 * in memory.
 */
const prepared = new WeakSet<Element>();
let opening: ReturnType<typeof setTimeout> | undefined;

function open(owner: HTMLElement): void {
  const tooltip = Object.assign(document.createElement('div'), {
    className: `popover ${owner.dataset['popoverClass'] ?? ''}`,
    role: 'tooltip',
    textContent: owner.dataset['content'] ?? owner.title,
  });
  // A modal dialog covers the body, so its tooltips go inside it. Attaching comes before
  // measuring, as a detached element has no size.
  (owner.closest('dialog') ?? document.body).append(tooltip);
  const { left, top, bottom } = owner.getBoundingClientRect();
  const { offsetWidth: width, offsetHeight: height } = tooltip;
  // In a window 800 high, an owner ending at 760 with a tooltip of 50 needs 818, so it goes above.
  const fitsBelow = bottom + GAP + height <= innerHeight;
  tooltip.style.left = `${Math.max(0, Math.min(left, document.documentElement.clientWidth - width))}px`;
  tooltip.style.top = `${Math.max(0, fitsBelow ? bottom + GAP : top - GAP - height)}px`;
}

export function initTooltips(scope: ParentNode = document): void {
  for (const owner of all('[data-toggle=popover]', scope).filter((element) => !prepared.has(element))) {
    prepared.add(owner);
    const openSoon = () => {
      hideAllTooltips();
      opening = setTimeout(() => open(owner), DELAY);
    };
    for (const event of ['mouseenter', 'focus']) owner.addEventListener(event, openSoon);
    // An owner that still has the focus keeps its tooltip.
    owner.addEventListener('mouseleave', () => owner === document.activeElement || hideAllTooltips());
    owner.addEventListener('blur', hideAllTooltips);
  }
}

export function hideAllTooltips(): void {
  clearTimeout(opening);
  for (const tooltip of all('.popover')) tooltip.remove();
}
