import {
  boardAgainstWall,
  boardSize,
  countOfTables,
  covers,
  nearestWall,
  partRect,
  placeInRoom,
  quarterTurn,
  scaleOf,
} from './plan-geometry';

const room = { width: 10, height: 8 };

describe('the geometry of a seating plan', () => {
  it.each([
    [820, 620, 10, 8, 75],
    [820, 620, 10, 7, 80],
    [200, 600, 12, 12, 15],
  ])('draws in a frame of %i by %i pixels a room of %i by %i metres at %i pixels a metre', (...figures) => {
    const [width, height, across, down, scale] = figures;
    expect(scaleOf({ width, height }, { width: across, height: down })).toBe(scale);
  });

  it.each([
    [10, [278, 139, 33]],
    [2, [12, 6, 2]],
  ])('has tables enough for a room of %i metres a side', (side, counts) => {
    const square = { width: side, height: side };
    expect((['table1', 'table2', 'table3'] as const).map((type) => countOfTables(square, type))).toEqual(counts);
  });

  it.each([
    ['on the nearest lines', { x: 1.29, y: 2.31 }, { x: 1.2, y: 2.4 }],
    ['halves go up', { x: 0.3, y: 0.5 }, { x: 0.4, y: 0.6 }],
    ['against the far walls', { x: 9.6, y: 9 }, { x: 8.8, y: 7.4 }],
    ['inside the near ones', { x: -0.5, y: -0.1 }, { x: 0, y: 0 }],
  ])('puts a table down %s', (_name, at, place) => {
    expect(placeInRoom({ ...at, width: 1.2, height: 0.6 }, 0, room)).toEqual({ ...place, angle: 0 });
  });

  it.each([
    [0, { x: 0.6, y: 0 }],
    [90, { x: 0, y: 0.6 }],
    [180, { x: 0, y: 0 }],
    [270, { x: 0, y: 0 }],
  ])('finds the right seat of a double table turned by %i degrees', (angle, corner) => {
    const table = { x: 0, y: 0, ...(angle % 180 ? { width: 0.6, height: 1.2 } : { width: 1.2, height: 0.6 }) };
    expect(partRect(table, angle, [0.5, 0, 0.5, 1])).toEqual({ ...corner, width: 0.6, height: 0.6 });
  });

  it('counts a share of the smaller of two things', () => {
    const card = { x: 0, y: 0, width: 0.5, height: 0.5 };
    expect(covers(card, { x: 0.375, y: 0, width: 2, height: 2 }, 0.25)).toBe(true);
    expect(covers(card, { x: 0.38, y: 0, width: 2, height: 2 }, 0.25)).toBe(false);
  });

  it.each([
    [{ x: 0.5, y: 3 }, 270],
    [{ x: 9.5, y: 3 }, 90],
    [{ x: 5, y: 0.5 }, 0],
    [{ x: 5, y: 7.5 }, 180],
    [{ x: 1, y: 1 }, 42],
  ])('turns a board at %o to its wall', (centre, angle) => {
    expect(nearestWall(centre, room, 42)).toBe(angle);
  });

  it.each([
    [
      { x: 9, y: 3, angle: 0 },
      { x: 7.5, y: 0 },
    ],
    [
      { x: 2, y: 7, angle: 90 },
      { x: 9.8, y: 5.5 },
    ],
    [
      { x: 2, y: 3, angle: 180 },
      { x: 2, y: 7.8 },
    ],
    [
      { x: 2, y: -1, angle: 270 },
      { x: 0, y: 0 },
    ],
  ])('puts a board let go at %o flat against the wall', (place, at) => {
    expect(boardAgainstWall(place, room)).toEqual({ ...at, angle: place.angle });
  });

  it('has shorter and thinner boards in small rooms', () => {
    expect(boardSize({ width: 2.9, height: 8 })).toEqual({ width: 2, height: 0.2 });
    expect(boardSize({ width: 3, height: 5 })).toEqual({ width: 2.5, height: 0.1 });
  });

  it.each([
    [-90, 270],
    [360, 0],
    [89, 90],
    [450, 90],
  ])('reads an angle of %i degrees as %i', (angle, turn) => {
    expect(quarterTurn(angle)).toBe(turn);
  });
});
