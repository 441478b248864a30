import { Interpolation, fixedScaleAxis, lineChart } from 'chartist';
import { all, byId } from '../shared/dom.ts';
import type { Series } from '../shared/replies.ts';
import { linesOf } from './chart-lines.ts';

/** Pixels that the print styles give the chart; a browser tells of printing before it has laid the page out for it. */
const PRINTED_WIDTH = 600;
const LABEL_WIDTH = 44;

let lines: ReturnType<typeof linesOf> = null;
let chart: { destroy(): void } | undefined;

function draw(width?: number): void {
  const element = byId('mood-wellbeing-graph');
  if (!element || !lines) return;
  const weeks = lines.labels.length;
  // A school year has more weeks than there is room for labels.
  const labelEvery = () => Math.ceil((weeks * LABEL_WIDTH) / Math.max((width ?? element.clientWidth) - 60, 100));
  chart?.destroy();
  element.replaceChildren();
  // A line through one point has no length, so a single week is told by its points.
  element.classList.toggle('single-week', weeks === 1);
  chart = lineChart(element, lines, {
    width,
    height: 260,
    fullWidth: weeks > 1,
    chartPadding: { top: 15, right: 22, bottom: 5, left: 0 },
    showArea: true,
    on: { mount: () => layAreasBelow(element) },
    lineSmooth: Interpolation.none({ fillHoles: true }),
    axisX: { showGrid: false, labelInterpolationFnc: (label, week) => (week % labelEvery() ? null : label) },
    axisY: {
      type: fixedScaleAxis(),
      low: 1,
      high: 5,
      ticks: [1, 2, 3, 4, 5],
      offset: 30,
      labelOffset: { x: -10, y: 7 },
      scaleMinSpace: 20,
    },
  });
}

/** All areas first, or the next one greys the line before. Gives what puts them back, for the next drawing. */
function layAreasBelow(element: HTMLElement): () => void {
  const undos = all<SVGElement>('.ct-area', element).map((area) => {
    const series = area.parentElement!;
    const ground = series.cloneNode() as Element;
    series.parentElement!.prepend(ground);
    ground.append(area);
    return () => {
      series.prepend(area);
      ground.remove();
    };
  });
  return () => undos.forEach((undo) => undo());
}

/** Draws a reply's series and says whether it did: half a reply leaves the chart as it is. */
export function drawWellbeingChart(reply: Series[] | null): boolean {
  const fresh = linesOf(reply);
  if (!fresh) return false;
  lines = fresh;
  draw();
  return true;
}

addEventListener('beforeprint', () => draw(PRINTED_WIDTH));
addEventListener('afterprint', () => draw());
