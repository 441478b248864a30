export interface GroupCount {
  label: string;
  count: number;
}

export interface LineGraph {
  labels?: string[] | null;
  datasets?: { label?: string; data?: (number | null)[] | null }[] | null;
}

export interface AnalyticsChartData {
  type: 'bar' | 'line';
  data: { labels: string[]; datasets: { label?: string; data: (number | null)[] }[] };
  axisTitle: string;
  /** The text that counts points or records. */
  unit: string;
}

/** The lines that have one value at a place of the chart. */
export interface DataMapEntry {
  value: number;
  labels: string[];
  /** The value that was tapped. */
  active: boolean;
  visible: boolean;
}

export interface SelectedChartData {
  xLabel: string;
  dataMapEntries: DataMapEntry[];
}

/** Groups become bars, and series become lines. */
export function chartDataOf(
  analytics: GroupCount[] | LineGraph,
  titles: Pick<AnalyticsChartData, 'axisTitle' | 'unit'>,
): AnalyticsChartData {
  if (Array.isArray(analytics)) {
    const labels = analytics.map(({ label }) => label ?? '');
    return { type: 'bar', data: { labels, datasets: [{ data: analytics.map(({ count }) => count) }] }, ...titles };
  }
  const datasets = (analytics.datasets ?? []).map(({ label, data }) => ({ label: label ?? '', data: data ?? [] }));
  return { type: 'line', data: { labels: analytics.labels ?? [], datasets }, ...titles };
}

/** Which lines have which value at one label, the highest first; a line that does not reach it is left out. */
export function detailsOf({ data }: AnalyticsChartData, index: number, tappedLine?: number): SelectedChartData {
  const lines = new Map<number, string[]>();
  for (const { label = '', data: values } of data.datasets) {
    if (values[index] == null) continue;
    const value = Number(values[index]);
    lines.set(value, [...(lines.get(value) ?? []), label]);
  }
  const tapped = tappedLine === undefined ? null : Number(data.datasets[tappedLine].data[index]);
  const dataMapEntries = [...lines]
    .sort(([a], [b]) => b - a)
    .map(([value, labels]) => {
      const active = value === tapped;
      return { value, labels, active, visible: active };
    });
  return { xLabel: data.labels[index], dataMapEntries };
}
