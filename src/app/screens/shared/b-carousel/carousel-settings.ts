/** How a carousel looks and moves. */
export interface CarouselSettings {
  /** Pixels of the neighbours that show on each side. */
  sideStrip: number;
  /** Other widths of the side strip, from the widest window down; each holds below its own width in pixels. */
  narrower?: readonly { below: number; sideStrip: number }[];
  hasDots?: boolean;
  /** After the last slide comes the first. */
  isEndless?: boolean;
  initialSlide?: number;
  /** Milliseconds of a move. */
  speed?: number;
  /** Milliseconds after which the next slide comes by itself. */
  autoplay?: number;
  beforeChange?: (change: { slides: number; from: number; to: number }) => void;
  afterChange?: (index: number) => void;
}
