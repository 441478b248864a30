import { GridConfig } from '../config/grid-config';
import { getTooltipPosition } from '../selection/selection-geometry';
import { Translate, element, iconButton } from './dom';

export interface TooltipContent {
  /** A translation key. */
  title: string;
  text: string;
  details?: string;
  canReserve?: boolean;
  canMove?: boolean;
  canDelete?: boolean;
}

type Choice = keyof GridConfig['strings']['buttons'];

const ICONS: Record<Choice, string> = { reserve: 'book', move: 'two-arrow', delete: 'bin', close: 'cross' };
const FADE_MS = 300;

/** The panel beside a selection, with what can be done to it. */
export class StblTooltip {
  readonly panel = element('stbl-tooltip', 'group');
  private readonly _title = element('_title');
  private readonly _text = element('_text');
  private readonly _details = element('_details');
  private readonly _arrow = element('_arrow');
  private readonly _buttons: Record<string, HTMLElement> = {};
  private _fading?: ReturnType<typeof setTimeout>;
  /** What it shows; none while it is hidden. */
  content?: TooltipContent;

  constructor(
    private readonly _config: GridConfig,
    private readonly _translate: Translate,
    onChoice: (choice: Choice) => void,
  ) {
    for (const choice of Object.keys(ICONS) as Choice[]) {
      const button = iconButton(ICONS[choice], _translate(_config.strings.buttons[choice]), (event) => {
        event.preventDefault();
        event.stopPropagation();
        onChoice(choice);
      });
      button.classList.add(`_${choice}`);
      this._buttons[choice] = button;
    }
    const words = element('_words', 'status');
    this._text.dir = this._details.dir = this._title.dir = 'auto';
    words.append(this._title, this._text, this._details);
    this.panel.append(words, ...Object.values(this._buttons), this._arrow);
    this.panel.hidden = true;
  }

  show(content: TooltipContent): void {
    clearTimeout(this._fading);
    this._text.textContent = content.text;
    this._details.textContent = content.details ?? '';
    if (content.title !== this.content?.title) {
      this._title.textContent = this._translate(content.title);
      this.panel.setAttribute('aria-label', this._translate(content.title));
    }
    this._buttons['reserve'].toggleAttribute('hidden', !content.canReserve);
    this._buttons['move'].toggleAttribute('hidden', !content.canMove);
    this._buttons['delete'].toggleAttribute('hidden', !content.canDelete);
    this.panel.hidden = this.panel.inert = false;
    this.panel.classList.toggle('_visible', true);
    this.content = content;
  }

  /** It keeps its buttons while it fades, but they can't be pressed. */
  hide(): void {
    if (!this.content) return;
    this.content = undefined;
    this.panel.classList.remove('_visible');
    this.panel.inert = true;
    this._fading = setTimeout(() => (this.panel.hidden = true), FADE_MS);
  }

  placeBeside(box: Element, container: Element, base: Element): void {
    if (!this.content) return;
    const { x, y, arrowX, arrowY } = getTooltipPosition({
      selectionRect: box.getBoundingClientRect(),
      tooltipRect: this.panel.getBoundingClientRect(),
      arrowRect: this._arrow.getBoundingClientRect(),
      containerRect: container.getBoundingClientRect(),
      baseRect: base.getBoundingClientRect(),
      margin: this._config.thresholds.tooltipMargin,
    });
    this.panel.style.transform = `translate3d(${Math.round(x)}px, ${Math.round(y)}px, 0)`;
    this._arrow.style.transform = `translate3d(${arrowX}px, ${arrowY ? `${arrowY}px` : '-100%'}, 0)`;
    this._arrow.classList.toggle('_top', !arrowY);
  }
}
