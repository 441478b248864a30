import {
  Component,
  ElementRef,
  EnvironmentInjector,
  NgZone,
  OnDestroy,
  OnInit,
  Type,
  inject,
  input,
  output,
  runInInjectionContext,
  viewChild,
} from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ConfigService } from '../../../core/session/config-service';
import { PressGuard } from '../../forms/press-guard';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { BLoader } from '../../layout/b-loader/b-loader';
import { ModalDefinition, ModalEntry } from '../modal-catalogue';
import { ModalDefaultService } from '../modal-default-service';
import { ModalFinder } from '../modal-finder';
import { ModalHandle } from '../modal-handle';
import { ModalOutlet } from '../modal-outlet/modal-outlet';
import { scrollClearOfBars } from './clear-of-bars';
import { EnteredWork } from './entered-work';

let frames = 0;

/** The frame of one open dialog: title, close button, and the content that the dialog's id stands for. */
@Component({
  selector: 'modal-frame',
  imports: [BLoader, I18nPipe, ModalOutlet, SvgUse],
  templateUrl: './modal-frame.html',
  styleUrl: './modal-frame.scss',
})
export class ModalFrame implements OnInit, OnDestroy {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _configService = inject(ConfigService);
  private readonly _pressGuard = inject(PressGuard);
  private readonly _modalFinder = inject(ModalFinder);
  private readonly _injector = inject(EnvironmentInjector);
  private readonly _zone = inject(NgZone);
  private readonly _panel = viewChild.required<ElementRef<HTMLElement>>('panel');
  /** Who gets the focus back: the opener or, when that has gone as with a row that was deleted, what lay around it. */
  private _openers = withSurroundings(openerOf(this._pressGuard.pressed));
  private _releaseFocus: (() => void) | undefined;

  readonly entry = input.required<ModalEntry>();
  readonly hide = output<void>();

  protected readonly titleId = `modal-title-${++frames}`;
  protected readonly aboutId = `modal-about-${frames}`;
  protected definition: Partial<ModalDefinition> = {};
  protected content: Type<unknown> | undefined;
  protected titleRow: Type<unknown> | undefined;
  protected isLoading = true;

  ngOnInit(): void {
    void this._load();
    void this._trapFocus();
    // A key in a long text redraws nothing.
    const entered = this._zone.runOutsideAngular(() => new EnteredWork(this._panel().nativeElement));
    this._handle.entered = entered;
    setTimeout(() => {
      const panel = this._panel().nativeElement;
      const focused = document.activeElement;
      // Whoever was typing may have gone on to the next field by now.
      if (focused !== document.body && !panel.contains(focused)) {
        this._openers = withSurroundings(openerOf(this._pressGuard.pressed));
      }
      if (!panel.contains(focused)) panel.focus({ preventScroll: true });
      this._pressGuard.release(this.entry());
    });
  }

  ngOnDestroy(): void {
    this._releaseFocus?.();
    const { onClose } = this.definition;
    if (onClose) runInInjectionContext(this._injector, onClose);
    const panel = this._panel().nativeElement;
    // The opener may stand in the dialog beneath, which takes the focus again only after this redraw.
    setTimeout(() => {
      const focused = document.activeElement;
      const isFocusFree = !focused || focused === document.body || panel.contains(focused);
      const next = this._openers.find((opener) => opener.isConnected);
      if (isFocusFree && next instanceof HTMLElement) next.focus({ preventScroll: true });
    });
  }

  getInnerWrapperClasses(id: string): string[] {
    const hasGaps = this._configService.isPhoneShellEnv && this.isIphone() && this.isEdgelessIPhone();
    return hasGaps ? [`${id}__inner`, '_iphone-gaps'] : [`${id}__inner`];
  }

  isIphone(): boolean {
    return /iphone/i.test(navigator.userAgent);
  }

  isEdgelessIPhone(): boolean {
    return screen.width >= 375 && screen.height >= 812;
  }

  protected showFocused({ target }: FocusEvent): void {
    const panel = this._panel().nativeElement;
    const control = target as Element;
    if (control !== panel && control.matches(':focus-visible'))
      requestAnimationFrame(() => scrollClearOfBars(control, panel));
  }

  protected get description(): string | null {
    const isQuestion = this.definition.size === 'question';
    return (
      [this.entry().about && this.aboutId, isQuestion && this._handle.sentenceId].filter(Boolean).join(' ') || null
    );
  }

  protected get gradient(): { from: string; to: string } | undefined {
    return this.definition.gradient?.(this.entry().scope);
  }

  /** Without a network Tab may leave for the browser's own buttons; the page is out of reach all the same. */
  private async _trapFocus(): Promise<void> {
    const file = await import('./trap-focus').catch(() => null);
    if (!this._handle.isClosed) this._releaseFocus = file?.trapFocus(this._panel().nativeElement, this._injector);
  }

  private get _handle(): ModalHandle {
    return this._modalDefaultService.handleOf(this.entry());
  }

  private async _load(): Promise<void> {
    try {
      let loaded = this._modalFinder.atHand(this.entry());
      // The frame takes its size while the content is still coming.
      this.definition = loaded?.definition ?? (await this._modalFinder.find(this.entry()));
      loaded ??= await this._modalFinder.load(this.entry());
      this.content = loaded.content;
      this.titleRow = loaded.titleRow;
    } catch (error) {
      reportFault(error);
      this._handle.cancel();
    } finally {
      this.isLoading = false;
    }
  }
}

/** What has the focus or, where a press gives it to something around the button at most, the button. */
function openerOf(pressed: Element | null): Element | null {
  const focused = document.activeElement ?? document.body;
  if (pressed && focused.contains(pressed)) return pressed;
  return focused === document.body ? null : focused;
}

/** An element, and from the inside out all around it that can take the focus. */
function withSurroundings(element?: Element | null): Element[] {
  return element ? [element, ...withSurroundings(element.parentElement?.closest('[tabindex]'))] : [];
}
