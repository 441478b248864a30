import { TestBed } from '@angular/core/testing';
import { Color, buildChartColorDefaults, toRgbaColor } from './chart-colors';
import { ColorService } from './color-service';
import { GraphsService } from './graphs-service';

const anyColor = expect.stringMatching(/^rgba\(\d+,\d+,\d+,1\)$/);

it.each([
  ['#00ADF9', 0.4, 'rgba(0,173,249,0.4)'],
  ['rgb(1,2,3)', 0.5, 'rgba(1,2,3,0.5)'],
  ['rgba(1,2,3,0.9)', 0.5, 'rgba(1,2,3,0.5)'],
  [[1, 2, 3], 0.5, 'rgba(1,2,3,0.5)'],
  ['rgb(0, 173, 249)', 1, anyColor],
  ['blue', 1, anyColor],
  [null, 1, anyColor],
])('the colour %s with alpha %s', (color, alpha, expected) => {
  expect(toRgbaColor(color, alpha)).toEqual(expected);
});

describe('colours of charts without their own', () => {
  const fillAt = (
    type: 'bar' | 'line',
    datasets: number,
    datasetIndex: number,
    dataIndex: number,
    palette: Color[],
  ) => {
    const { backgroundColor } = buildChartColorDefaults(type, palette);
    const chart = { data: { datasets: Array.from({ length: datasets }) } };
    return (backgroundColor as (context: unknown) => string)({ chart, datasetIndex, dataIndex });
  };

  it('go by bar in a single set, else by set, and a random one stays', () => {
    const palette: Color[] = ['#000001', '#000002'];
    expect(fillAt('bar', 1, 0, 1, palette)).toBe('rgba(0,0,2,0.8)');
    expect(fillAt('bar', 2, 0, 1, palette)).toBe('rgba(0,0,1,0.8)');
    expect(fillAt('line', 1, 0, 1, palette)).toBe('rgba(0,0,1,0.4)');
    const third = fillAt('bar', 1, 0, 2, palette);
    expect(palette).toHaveLength(3);
    expect(fillAt('bar', 1, 0, 2, palette)).toBe(third);
  });
});

describe('a chart of counts', () => {
  const chartOf = (values: Record<string, unknown>) => TestBed.inject(GraphsService).handleChartData(values, 0);

  it('shows shares, and leaves out with its label what has none', () => {
    const { data, legendData } = chartOf({ late: 'often', present: 1, absent: '3' });
    expect(data.labels).toEqual(['present', 'absent']);
    expect(data.datasets[0].data).toEqual([25, 75]);
    expect(legendData).toEqual([
      { label: 'present', value: 25, color: '#2cc991' },
      { label: 'absent', value: 75, color: '#ee543b' },
    ]);
    expect(chartOf({ present: 0 }).legendData).toEqual([]);
  });

  it('gives a word one colour in all charts of a page', () => {
    const colors = TestBed.inject(ColorService);
    const [first, , , , fifth] = ['a', 'b', 'c', 'd', 'e'].map((key) => colors.getColor(key, 0));
    expect(first).toBe('#2cc991');
    expect(fifth).toMatch(/^#[\da-f]{6}$/);
    expect(colors.getColor('e', 0)).toBe(fifth);
    expect(colors.getColor('b', 1)).toBe('#077996');
    colors.clear();
    expect(colors.getColor('e', 0)).toBe('#2cc991');
  });
});
