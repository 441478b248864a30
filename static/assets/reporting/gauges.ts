import { prefersStillness } from '../shared/dom.ts';
import { degreesOf, firstReadingOf, getArcColour, percentAt, readingOf } from './gauge-values.ts';

export { getArcColour };

type Canvas = HTMLCanvasElement;
type Context = CanvasRenderingContext2D;

const CENTRE = 120;
const MILLISECONDS_A_DEGREE = 5;

/** Its size on the page, whatever the screen's dots. */
function sizeOf({ width, height }: Canvas, context: Context): { width: number; height: number } {
  const { a: scale } = context.getTransform();
  return { width: width / scale, height: height / scale };
}

/** Gives a canvas a dot for each of the screen's. */
function sharpen(canvas: Canvas, context: Context): void {
  if (context.getTransform().a === devicePixelRatio) return;
  const { width, height } = sizeOf(canvas, context);
  Object.assign(canvas.style, { width: `${width}px`, height: `${height}px` });
  Object.assign(canvas, { width: width * devicePixelRatio, height: height * devicePixelRatio });
  context.setTransform(devicePixelRatio, 0, 0, devicePixelRatio, 0, 0);
}

/** From the top of the circle down its left side. */
function strokeRing(canvas: Canvas, context: Context, radius: number, lineWidth: number, degrees: number): void {
  Object.assign(context, { lineWidth, lineCap: 'round' });
  context.beginPath();
  context.arc(
    CENTRE,
    sizeOf(canvas, context).height / 2,
    radius,
    -Math.PI / 2,
    (-(90 + degrees) * Math.PI) / 180,
    true,
  );
  context.stroke();
}

export function drawBaseArc(canvas: Canvas, context: Context, radius: number, lineWidth: number): void {
  context.save();
  Object.assign(context, { strokeStyle: '#f0efed', shadowColor: 'rgba(0,0,0,0.15)', shadowBlur: 3, shadowOffsetY: 3 });
  strokeRing(canvas, context, radius, lineWidth, 180);
  context.restore();
}

export function writeArcText(canvas: Canvas, context: Context, label: string, value: string): void {
  const { width, height } = sizeOf(canvas, context);
  const font = `16px Hind, ${getComputedStyle(canvas).fontFamily || 'sans-serif'}`;
  Object.assign(context, { font: `bold ${font}`, fillStyle: '#246bd1' });
  context.fillText(`${label}:`, width / 2 + 10, height - 10, 84);
  Object.assign(context, { font, fillStyle: '#252f56' });
  // What is too long for its place starts earlier, beside the short label.
  const start = Math.min(width / 2 + 100, width - context.measureText(value).width);
  context.fillText(value, start, height - 10);
}

/** Draws a gauge and lets its ring grow to the percent; 0 or none means unknown. */
export function updateArc(
  canvas: Canvas,
  context: Context,
  radius: number,
  lineWidth: number,
  label: string,
  value?: number | null,
): void {
  const percent = Math.min(100, Math.max(0, Number(value) || 0));
  const end = degreesOf(percent);
  const firstReading = firstReadingOf(label, percent);
  const draw = (degrees: number | null) => {
    context.clearRect(0, 0, canvas.width, canvas.height);
    drawBaseArc(canvas, context, radius, lineWidth);
    if (degrees === null) return writeArcText(canvas, context, label, firstReading);
    context.strokeStyle = getArcColour(percentAt(degrees));
    strokeRing(canvas, context, radius, lineWidth, degrees);
    writeArcText(canvas, context, label, readingOf(label, percentAt(degrees)));
  };
  let shown: number | null = null;
  sharpen(canvas, context);
  draw(shown);
  canvas.ariaLabel = `${label}: ${percent ? readingOf(label, percentAt(end)) : 'Unknown'}`;
  // The page's font may come later, and what is drawn does not take it by itself.
  void document.fonts.ready.then(() => draw(shown));
  if (!percent) return;

  const started = prefersStillness() ? -Infinity : performance.now();
  const grow = () => {
    shown = Math.min(end, Math.floor((performance.now() - started) / MILLISECONDS_A_DEGREE));
    draw(shown);
    if (shown < end) requestAnimationFrame(grow);
  };
  grow();
}
