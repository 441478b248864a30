/*
 * Checks how answers become chart data and how the values at one label are gathered for the
 * details.
 */
import { chartDataOf, detailsOf } from './chart-data';

const titles = { axisTitle: 'Behaviour, points', unit: 'ANALYTICS.POINTS' };

describe("an overview's chart", () => {
  it('has a bar for each group, in the order of the answer', () => {
    const groups = [
      { label: '8A', count: 3 },
      { label: '7A', count: 9 },
    ];
    expect(chartDataOf(groups, titles)).toMatchObject({
      type: 'bar',
      data: { labels: ['8A', '7A'], datasets: [{ data: [3, 9] }] },
      ...titles,
    });
  });

  it.each([
    [undefined, []],
    [1, [2]],
  ])('gathers the lines by their values, and opens the one that was hit (%s)', (line, opened) => {
    // At June, index 1, L0 and L1 share the value 2 and L2 has 10. L3 ends after one value and L4
    // has no data, so neither appears.
    const datasets = [[0, 2], [1, 2], [0, 10], [4], null].map((data, index) => ({ label: `L${index}`, data }));
    const chart = chartDataOf({ labels: ['May', 'June'], datasets }, titles);
    const { xLabel, dataMapEntries } = detailsOf(chart, 1, line);
    expect(xLabel).toBe('June');
    expect(dataMapEntries.map(({ value, labels }) => [value, labels])).toEqual([
      [10, ['L2']],
      [2, ['L0', 'L1']],
    ]);
    expect(dataMapEntries.filter(({ active, visible }) => active && visible).map(({ value }) => value)).toEqual(opened);
  });
});
