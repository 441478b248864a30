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

  constructor() {
    // A mouse holds the slide that it rests on; a finger has no such way, so after it the slides stay.
    const hold = ({ pointerType }: PointerEvent) => pointerType !== 'mouse' && this._swiper?.autoplay.stop();
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    this._zone.runOutsideAngular(() => element.addEventListener('pointerdown', hold));
  }

  ngOnChanges(changes: SimpleChanges): void {
    if (changes['items'] || changes['settings']) this._build();
    else this._follow();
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
    if (by > 0) this._swiper?.slideNext();
    else this._swiper?.slidePrev();
  }

  private _follow(): void {
    const index = this.index();
    if (index !== undefined && index !== this.shown) this._swiper?.slideToLoop(index);
  }

  /** An endless strip moves its slides about, so it is taken down before others are drawn, and built after. */
  private _build(): void {
    const { initialSlide = 0 } = this.settings();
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
        slideChangeTransitionStart: ({ realIndex }) => this._zone.run(() => this._tellBefore(realIndex)),
        slideChangeTransitionEnd: ({ realIndex }) => this._zone.run(() => this._tellAfter(realIndex)),
      },
    });
  }

  private _tellBefore(to: number): void {
    const from = this.shown;
    this.shown = to;
    this.settings().beforeChange?.({ slides: this.items().length, from, to });
  }

  private _tellAfter(index: number): void {
    this.settings().afterChange?.(index);
    this.afterChange.emit(index);
    // Whoever gives the slide to show may refuse another at once. By then the next swipe may have begun.
    afterNextRender(() => this.shown === index && this._follow(), { injector: this._injector });
  }
}
