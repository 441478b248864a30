import { prefersStillness } from '../shared/dom.ts';
import { degreesOf, firstReadingOf, getArcColour, percentAt, readingOf } from './gauge-values.ts';

export { getArcColour };

type Canvas = HTMLCanvasElement;
type Context = CanvasRenderingContext2D;

const CENTRE = 120;
const MILLISECONDS_A_DEGREE = 5;
const FONT = '16px Hind, Helvetica, Arial, sans-serif';

/** From the top of the circle down its left side. */
function strokeRing(canvas: Canvas, context: Context, radius: number, lineWidth: number, degrees: number): void {
  Object.assign(context, { lineWidth, lineCap: 'round' });
  context.beginPath();
  context.arc(CENTRE, canvas.height / 2, radius, -Math.PI / 2, (-(90 + degrees) * Math.PI) / 180, true);
  context.stroke();
}

export function drawBaseArc(canvas: Canvas, context: Context, radius: number, lineWidth: number): void {
  context.save();
  Object.assign(context, { strokeStyle: '#f0efed', shadowColor: 'rgba(0,0,0,0.15)', shadowBlur: 3, shadowOffsetY: 3 });
  strokeRing(canvas, context, radius, lineWidth, 180);
  context.restore();
}

export function writeArcText({ width, height }: Canvas, context: Context, label: string, value: string): void {
  // Where a wider font stands in, both are narrowed to their places; "Unknown" starts earlier, beside its short label.
  Object.assign(context, { font: `bold ${FONT}`, fillStyle: '#246bd1' });
  context.fillText(`${label}:`, width / 2 + 10, height - 10, 84);
  Object.assign(context, { font: FONT, fillStyle: '#252f56' });
  const start = width / 2 + (value === 'Unknown' ? 68 : 100);
  context.fillText(value, start, height - 10, width - start);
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
  drawBaseArc(canvas, context, radius, lineWidth);
  writeArcText(canvas, context, label, firstReading);
  canvas.ariaLabel = `${label}: ${percent ? readingOf(label, percentAt(end)) : 'Unknown'}`;
  if (!percent) return;

  const started = prefersStillness() ? -Infinity : performance.now();
  const grow = () => {
    const degrees = Math.min(end, Math.floor((performance.now() - started) / MILLISECONDS_A_DEGREE));
    context.clearRect(0, 0, canvas.width, canvas.height);
    drawBaseArc(canvas, context, radius, lineWidth);
    context.strokeStyle = getArcColour(percentAt(degrees));
    strokeRing(canvas, context, radius, lineWidth, degrees);
    writeArcText(canvas, context, label, readingOf(label, percentAt(degrees)));
    if (degrees < end) requestAnimationFrame(grow);
  };
  grow();
}
