import { MenuTimeline } from '../../services/menu-config';

type Property = 'opacity' | 'rotate' | 'scale' | 'translate';

/** A change of some elements, in seconds from the start; without times it says where the run begins. */
export interface Tween {
  targets: readonly HTMLElement[];
  at?: number;
  over?: number;
  ease?: string;
  to: Partial<Record<Property, string>>;
}

/** One property of one element, from its first value through each change. */
interface Track {
  element: HTMLElement;
  property: Property;
  first: string;
  changes: { at: number; over: number; ease: string; value: string }[];
}

const FRAME = 0.016;

export const EASE = {
  default: 'cubic-bezier(0.5, 1, 0.89, 1)',
  cubic: 'cubic-bezier(0.65, 0, 0.35, 1)',
  quintic: 'cubic-bezier(0.83, 0, 0.17, 1)',
  elastic: (period: number) => linear((t) => 1 + 2 ** (-10 * t) * Math.sin(((t - period / 4) * 2 * Math.PI) / period)),
};

/** Browsers that can't follow a curve of points slow down smoothly. */
function linear(curve: (time: number) => number): string {
  const points = Array.from({ length: 41 }, (_point, index) => curve(index / 40).toFixed(4));
  const ease = `linear(0, ${points.slice(1, -1).join(', ')}, 1)`;
  return globalThis.CSS?.supports?.('animation-timing-function', ease) ? ease : 'cubic-bezier(0.2, 0.7, 0.2, 1)';
}

/**
 * Runs changes as animations of the browser's own, which keep their pace while a page loads beside them. Between two
 * runs nothing is left but plain styles.
 */
export class Timeline implements MenuTimeline {
  private readonly _tracks: Track[];
  private readonly _length: number;
  private _animations: Animation[] = [];
  private _end: (() => void) | null = null;
  private _isAtStart = true;

  duration = 0;
  onComplete?: () => void;
  onReverseComplete?: () => void;

  constructor(tweens: readonly Tween[]) {
    this._tracks = toTracks(tweens);
    const ends = this._tracks.flatMap(({ changes }) => changes.map(({ at, over }) => at + over));
    this._length = Math.max(0, ...ends);
  }

  play(speed = 1): this {
    return this._run(speed, false);
  }

  reverse(speed: number): this {
    return this._run(speed, true);
  }

  finish(): void {
    this._end?.();
  }

  private _run(speed: number, isReversed: boolean): this {
    this.finish();
    const duration = isReversed === this._isAtStart || !this._canMove() ? 0 : this._length / speed;
    this.duration = duration < FRAME ? 0 : duration;
    this._end = () => {
      this._end = null;
      this._isAtStart = isReversed;
      for (const { element, property, first, changes } of this._tracks) {
        element.style[property] = isReversed ? first : changes.at(-1)!.value;
      }
      for (const animation of this._animations) animation.cancel();
      this._animations = [];
      (isReversed ? this.onReverseComplete : this.onComplete)?.();
    };
    if (this.duration) this._animate(isReversed);
    // Whoever waits for the end gives its callback after this call.
    else void Promise.resolve().then(this._end);
    return this;
  }

  /** Who wants little motion sees the end at once; so does nobody, of a menu that has gone. */
  private _canMove(): boolean {
    const isSeen = this._tracks.some(({ element }) => element.isConnected);
    const isCalm = window.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
    return isSeen && !isCalm && 'animate' in Element.prototype;
  }

  /** All take the whole run: the browser moves them without the page's help only as long as none has ended. */
  private _animate(isReversed: boolean): void {
    const timing: KeyframeAnimationOptions = {
      duration: this.duration * 1000,
      direction: isReversed ? 'reverse' : 'normal',
      fill: 'both',
    };
    this._animations = this._groups().map(([element, frames]) => element.animate(frames, timing));
    this._animations[0].onfinish = () => this.finish();
  }

  /** Properties of an element that change at the same times share an animation: the fewer there are, the smoother. */
  private _groups(): [HTMLElement, Keyframe[]][] {
    const groups = new Map<HTMLElement, Map<string, Keyframe[]>>();
    for (const track of this._tracks) {
      const frames = this._keyframes(track);
      const rhythm = frames.map(({ offset, easing }) => `${offset} ${easing}`).join();
      const own = groups.get(track.element) ?? new Map<string, Keyframe[]>();
      groups.set(track.element, own);
      own.set(rhythm, own.get(rhythm)?.map((frame, index) => ({ ...frame, ...frames[index] })) ?? frames);
    }
    return [...groups].flatMap(([element, own]) =>
      [...own.values()].map((frames): [HTMLElement, Keyframe[]] => [element, frames]),
    );
  }

  private _keyframes({ property, first, changes }: Track): Keyframe[] {
    // Rounded, because the browser refuses what lies a hair beyond the end.
    const offset = (time: number) => Number((time / this._length).toFixed(4));
    const moves = changes.flatMap(({ at, over, ease, value }, index) => [
      { offset: offset(at), [property]: changes[index - 1]?.value ?? first, easing: ease },
      { offset: offset(at + over), [property]: value },
    ]);
    return [{ offset: 0, [property]: first }, ...moves, { offset: 1, [property]: changes.at(-1)!.value }];
  }
}

const untouched: Record<Property, string> = { opacity: '1', rotate: '0deg', scale: '1', translate: '0px' };

function valueNow(element: HTMLElement, property: Property): string {
  // Between two runs the element's own style says it, and spares the browser working out the page's styles.
  const value = element.style[property] || getComputedStyle(element)[property];
  return !value || value === 'none' ? untouched[property] : value;
}

/** Gathers the changes by element and property, in order of time. */
function toTracks(tweens: readonly Tween[]): Track[] {
  const tracks = new Map<HTMLElement, Partial<Record<Property, Track>>>();
  for (const { targets, at = 0, over = 0, ease = EASE.default, to } of tweens) {
    for (const element of targets) {
      const own = tracks.get(element) ?? {};
      tracks.set(element, own);
      for (const [property, value] of Object.entries(to) as [Property, string][]) {
        own[property] ??= { element, property, first: over ? valueNow(element, property) : value, changes: [] };
        if (over) own[property].changes.push({ at, over, ease, value });
      }
    }
  }
  const all = [...tracks.values()].flatMap((own) => Object.values(own));
  for (const { changes } of all) changes.sort((one, other) => one.at - other.at);
  // What is already as it shall be takes no time.
  return all.filter(({ first, changes }) => changes.some(({ value }) => value !== first));
}
