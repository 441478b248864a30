/*
 * Draws the questionnaire's polar chart, and places the panel that describes a strength beside its
 * clicked tile. The two share nothing; the chart's library is fetched only when a chart is wanted.
 */
import { byId } from '../shared/dom.ts';
import { library } from '../shared/libraries.ts';

/**
 * A fixed maximum keeps the rings comparable from one set of scores to another.
 */
const SCALE = {
  max: 100,
  border: { dash: [12, 10] },
  grid: { color: '#bbb', lineWidth: 1 },
  ticks: { font: { size: 16, weight: 'bold' }, color: '#666', showLabelBackdrop: false, z: 1 },
} as const;

/** The scores of the Strengths and Difficulties Questionnaire. */
export async function updateSDQPolarChart(labels: string[], values: number[]): Promise<void> {
  const canvas = byId<HTMLCanvasElement>('sdq-chart');
  if (!canvas) return;
  const { Chart } = await library('polar-chart');
  const backgroundColor = ['#ffbf71cc', '#72ca86cc', '#6597decc', '#666d88cc', '#ffe87dcc'];
  // The library refuses a canvas that still has a chart. Destroying after the wait also covers a
  // chart drawn by another call meanwhile.
  Chart.getChart(canvas)?.destroy();
  canvas.style.maxWidth = '400px';
  new Chart(canvas, {
    type: 'polarArea',
    data: { labels, datasets: [{ label: 'Score', data: values, borderWidth: 1, backgroundColor }] },
    options: { maintainAspectRatio: false, scales: { r: SCALE } },
  });
}

/** Pixels that a strength's description keeps from the page's right edge. */
const MARGIN = 50;

export function showVIAStrengthDescription(tile: HTMLElement): void {
  const panel = byId('via-strength-desc-panel');
  if (!panel) return;
  // Copies the content, so the tile keeps its own.
  panel.replaceChildren(...tile.cloneNode(true).childNodes);
  panel.classList.add('displayed');
  // Measured once filled and displayed, as the width depends on both. On a page 1000 wide, a tile
  // at 800 and a panel of 200 pass 950, so the panel moves 50 to the left.
  const isNearEdge = tile.getBoundingClientRect().left + panel.offsetWidth > document.body.clientWidth - MARGIN;
  panel.style.top = `${tile.offsetTop}px`;
  panel.style.left = `${tile.offsetLeft - (isNearEdge ? MARGIN : 0)}px`;
}

export function hideVIAStrengthDescription(): void {
  byId('via-strength-desc-panel')?.classList.remove('displayed');
}
