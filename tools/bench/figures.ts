/** One line of the benchmark's table. */
export interface Figure {
  name: string;
  value: number;
  unit?: 'ms' | 'kB' | 'times';
  /** The most that it should be; a figure without one is only watched. */
  aim?: number;
}

export const median = (values: number[]) =>
  [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)];

export const time = (name: string, times: number[], aim?: number): Figure => ({
  name,
  value: median(times),
  unit: 'ms',
  aim,
});

/** A movement is smooth at 60 pictures a second, with no halt that the eye notices. */
export const smoothness = (name: string, frames: number[]): Figure[] => [
  time(`${name}: frame`, frames, 17),
  { name: `${name}: longest frame`, value: frames.length ? Math.max(...frames) : NaN, unit: 'ms', aim: 50 },
];

function verdictOf({ value, aim }: Figure): string {
  if (!Number.isFinite(value)) return 'NOT MEASURED';
  if (aim === undefined) return '';
  return value <= aim ? 'met' : 'MISSED';
}

export function tableOf(results: Record<string, Figure[]>): string {
  const amount = (value: number | undefined, unit = '') =>
    value === undefined ? '' : `${Number(value.toFixed(value < 10 ? 2 : value < 100 ? 1 : 0))} ${unit}`;
  const rows = [
    ['Scenario', 'What', 'Figure', 'Aim', 'Verdict'],
    ...Object.entries(results).flatMap(([scenario, figures]) =>
      figures.map((figure) => {
        const { name, value, unit, aim } = figure;
        return [scenario, name, amount(value, unit), amount(aim, unit), verdictOf(figure)];
      }),
    ),
  ];
  const widths = rows[0].map((_, column) => Math.max(...rows.map((row) => row[column].length)));
  return rows
    .map((row) =>
      row
        .map((cell, column) => cell.padEnd(widths[column]))
        .join('  ')
        .trimEnd(),
    )
    .join('\n');
}
