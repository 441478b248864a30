import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  ElementRef,
  Injector,
  NgZone,
  OnChanges,
  OnDestroy,
  SimpleChanges,
  TemplateRef,
  afterNextRender,
  contentChild,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import Swiper from 'swiper';
import { Autoplay } from 'swiper/modules';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { WindowWidthService } from '../../../ui/layout/window-width-service';
import { CarouselSettings } from './carousel-settings';

const SPEED = 500;
/** Of a step that was asked for while the strip still moved. */
const QUICK_SPEED = 150;
/** So few slides can't be laid out in a ring; the strip runs back to its start instead. */
const RING_FROM = 4;

/** Shows one item at a time, moved by swipe or arrow; the template inside it draws an item. */
@Component({
  selector: 'b-carousel',
  imports: [Busy, I18nPipe, NgTemplateOutlet, SvgUse],
  templateUrl: './b-carousel.html',
  styleUrl: './b-carousel.scss',
})
export class BCarousel implements OnChanges, OnDestroy {
  private readonly _injector = inject(Injector);
  private readonly _zone = inject(NgZone);
  private readonly _windowWidthService = inject(WindowWidthService);
  private readonly _strip = viewChild.required<ElementRef<HTMLElement>>('strip');
  protected readonly slide = contentChild.required<TemplateRef<{ $implicit: unknown }>>(TemplateRef);
  private _swiper: Swiper | null = null;
  private _timer?: ReturnType<typeof setTimeout>;

  readonly items = input.required<readonly unknown[]>();
  readonly settings = input.required<CarouselSettings>();
  /** The slide to show; the carousel moves there when it changes, and back to it from one that is not taken up. */
  readonly index = input<number>();
  readonly afterChange = output<number>();
  protected shown = 0;
  /** The slide that was told and is not taken up yet. By then the next press may have left it. */
  private _told?: number;
  /** The steps that were asked for while the strip moved; those back are negative. */
  private _ahead = 0;
  /** A slide is on its way, and not told yet. */
  private _isMoving = false;
  private _isResizing = false;

  constructor() {
    // A mouse holds the slide that it rests on; a finger or a key has no such way, so after it the slides stay.
    const stop = () => void this._swiper?.autoplay.stop();
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    this._zone.runOutsideAngular(() => {
      element.addEventListener('pointerdown', ({ pointerType }) => pointerType !== 'mouse' && stop());
      element.addEventListener('focusin', ({ target }) => (target as Element).matches(':focus-visible') && stop());
    });
  }

  ngOnChanges(changes: SimpleChanges): void {
    if (changes['items'] || changes['settings']) this._build();
    else {
      if (this.index() !== this._told) this._follow();
      this._told = undefined;
    }
  }

  ngOnDestroy(): void {
    this._takeDown();
  }

  protected get sideStrip(): number {
    const { sideStrip, narrower = [] } = this.settings();
    return narrower.findLast(({ below }) => this._windowWidthService.windowWidth < below)?.sideStrip ?? sideStrip;
  }

  protected get hasPrevious(): boolean {
    return this._goesRound || this.shown > 0;
  }

  protected get hasNext(): boolean {
    return this._goesRound || this.shown < this.items().length - 1;
  }

  private get _goesRound(): boolean {
    return !!this.settings().isEndless && this.items().length > 1;
  }

  protected step(by: 1 | -1): void {
    // A ring takes no step before it stands, or while it moves.
    if (!this._swiper || this._swiper.animating || this._isResizing) this._ahead += by;
    else this._move(by);
  }

  private _move(by: number, speed?: number): void {
    if (by > 0) this._swiper?.slideNext(speed);
    else this._swiper?.slidePrev(speed);
  }

  private _follow(): void {
    const index = this.index();
    if (index !== undefined && index !== this.shown) this._swiper?.slideToLoop(index);
  }

  /** An endless strip moves its slides about, so it is taken down before others are drawn, and built after. */
  private _build(): void {
    const { initialSlide = 0 } = this.settings();
    this._told = undefined;
    this._ahead = 0;
    this._isMoving = false;
    this.shown = Math.min(this.index() ?? initialSlide, Math.max(this.items().length - 1, 0));
    this._takeDown();
    this._zone.runOutsideAngular(() => (this._timer = setTimeout(() => this._start())));
  }

  /** It would still tell of moves while it goes. */
  private _takeDown(): void {
    clearTimeout(this._timer);
    this._swiper?.off('slideChangeTransitionStart');
    this._swiper?.off('slideChangeTransitionEnd');
    this._swiper?.destroy(true, true);
    this._swiper = null;
  }

  private _start(): void {
    const { isEndless = false, autoplay, speed = SPEED } = this.settings();
    const isRing = isEndless && this.items().length >= RING_FROM;
    const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
    this._swiper = new Swiper(this._strip().nativeElement, {
      modules: [Autoplay],
      slidesPerView: 'auto',
      centeredSlides: true,
      loop: isRing,
      rewind: isEndless && !isRing,
      speed: isStill ? 0 : speed,
      initialSlide: this.shown,
      runCallbacksOnInit: false,
      autoplay:
        autoplay && !isStill ? { delay: autoplay, disableOnInteraction: false, pauseOnMouseEnter: true } : false,
      on: {
        init: (swiper) => this._resize(swiper),
        resize: (swiper) => this._resize(swiper),
        slideChangeTransitionStart: ({ realIndex }) => this._zone.run(() => this._tellBefore(realIndex)),
        slideChangeTransitionEnd: ({ realIndex }) => this._zone.run(() => this._tellAfter(realIndex)),
        // It springs back from a swipe that was too short.
        slideResetTransitionEnd: () => this._ahead && this._zone.run(() => this._tellAfter(this.shown)),
      },
    });
  }

  /**
   * With another size, as soon after its start, the strip goes back with the next picture to where it stood, and ends a
   * move without a word.
   */
  private _resize(swiper: Swiper): void {
    clearTimeout(this._timer);
    this._isResizing = true;
    const end = () => {
      this._isResizing = false;
      if ((this._ahead || this._isMoving) && !swiper.animating) this._zone.run(() => this._tellAfter(this.shown));
    };
    requestAnimationFrame(() => swiper.destroyed || (this._timer = setTimeout(end)));
  }

  private _tellBefore(to: number): void {
    this._isMoving = true;
    const from = this.shown;
    this.shown = to;
    this.settings().beforeChange?.({ slides: this.items().length, from, to });
  }

  private _tellAfter(index: number): void {
    this._isMoving = false;
    const by = Math.sign(this._ahead);
    if (by > 0 ? this.hasNext : by && this.hasPrevious) {
      this._ahead -= by;
      this._move(by, QUICK_SPEED);
      return;
    }
    this._ahead = 0;
    this._told = index;
    this.settings().afterChange?.(index);
    this.afterChange.emit(index);
    // Whoever gives the slide to show may refuse another at once. By then the next swipe may have begun.
    afterNextRender(() => this.shown === index && this._follow(), { injector: this._injector });
  }
}
