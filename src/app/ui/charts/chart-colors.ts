import type { ChartType, ScriptableContext } from 'chart.js';

/** "#" and six hex digits, "rgb(…)" without blanks, or the three numbers themselves. */
export type Color = string | number[];

/** What the parts of a chart are filled with, in order; a chart that needs more adds random ones, which then stay. */
const chartPalette: Color[] = ['#00ADF9', '#c23531', '#FDB45C', '#46BFBD', '#803690', '#949FB1', '#d48265'];

const randomRgbColor = (): number[] => Array.from({ length: 3 }, () => Math.floor(Math.random() * 256));

/** What can't be read as a colour gives a random one. */
export function toRgbaColor(color: Color | null | undefined, alpha: number): string {
  return `rgba(${[...readColor(color).slice(0, 3), alpha].join(',')})`;
}

function readColor(color: Color | null | undefined): (number | string)[] {
  if (Array.isArray(color)) return color;
  const [, digits] = /^#([\da-f]{6})$/i.exec(color ?? '') ?? [];
  if (digits) return [0, 2, 4].map((start) => parseInt(digits.slice(start, start + 2), 16));
  const [, numbers] = /^rgba?\(([\d,.]+)\)$/.exec(color ?? '') ?? [];
  return numbers?.split(',') ?? randomRgbColor();
}

function colorAt(palette: Color[], index = 0): Color {
  while (palette.length <= index) palette.push(randomRgbColor());
  return palette[index];
}

type Context = ScriptableContext<ChartType>;
type Paint = string | ((context: Context) => string);

const ofDataset = ({ datasetIndex }: Context) => datasetIndex;
const ofPoint = ({ dataIndex }: Context) => dataIndex;
const ofBar = (context: Context) => (context.chart.data.datasets.length > 1 ? ofDataset : ofPoint)(context);

/** How the data sets of a chart type are coloured when they bring no colours of their own. */
export function buildChartColorDefaults(type: ChartType, palette: Color[] = chartPalette): Record<string, Paint> {
  const paint = (indexOf: (context: Context) => number | undefined, alpha: number) => (context: Context) =>
    toRgbaColor(colorAt(palette, indexOf(context)), alpha);

  if (type === 'line' || type === 'radar') {
    const strong = paint(ofDataset, 1);
    const points = { pointBackgroundColor: strong, pointBorderColor: '#fff' };
    return { backgroundColor: paint(ofDataset, 0.4), borderColor: strong, ...points };
  }
  if (type === 'bar') return { backgroundColor: paint(ofBar, 0.8), borderColor: paint(ofBar, 1) };
  return { backgroundColor: paint(ofPoint, 0.8), borderColor: type === 'polarArea' ? paint(ofPoint, 1) : '#fff' };
}
