/*
 * Checks `wallBetween` with pairs of paths relative to `src/app/`, first those that may import,
 * then those that may not. It works on the text of the paths alone, so the files need not exist.
 */
import { describe, expect, it } from 'vitest';
import { wallBetween } from './walls.ts';

describe('wallBetween', () => {
  it.each([
    ['core/boot/start-app.ts', 'ui/notifications/notification-service.ts'],
    ['core/session/user-service.ts', 'people/services/students-service.ts'],
    ['ui/modals/modal-default-service.ts', 'core/events/app-events.ts'],
    ['screens/header/s-header.ts', 'messaging/services/mailbox-service.ts'],
    ['people/profiles/profile.ts', 'screens/services/menu-service.ts'],
    ['behaviour/points/f-points.ts', 'homework/shared/b-homework/b-homework.ts'],
    ['behaviour/behaviour-pages.ts', 'behaviour/points/f-points.ts'],
    ['features.ts', 'behaviour/behaviour-feature.ts'],
    ['app.ts', 'screens/header/s-header.ts'],
  ])('lets %s import %s', (from, to) => {
    expect(wallBetween(from, to)).toBeNull();
  });

  // The order of the rules matters here: an index is refused even within its own room, and a
  // feature file even to `app.config.ts`, which may otherwise import from the rooms.
  it.each([
    ['core/boot/start-app.ts', 'ui/charts/chart.ts'],
    ['core/boot/start-app.ts', 'behaviour/services/behaviour-data-service.ts'],
    ['ui/forms/f-confirm/f-confirm.ts', 'people/shared/b-photo/b-photo.ts'],
    ['ui/photos/lazy-photo.ts', 'people/services/students-service.ts'],
    ['screens/header/s-header.ts', 'messaging/shared/b-message/b-message.ts'],
    ['behaviour/points/f-points.ts', 'homework/board/f-board.ts'],
    ['behaviour/services/points-service.ts', 'people/directory/directory.ts'],
    ['app.config.ts', 'behaviour/behaviour-feature.ts'],
    ['core/boot/start-app.ts', 'features.ts'],
    ['behaviour/points/f-points.ts', 'behaviour/services/index.ts'],
  ])('keeps %s from importing %s', (from, to) => {
    // Any reason will do, so a pair that comes to be refused by a different rule still passes.
    expect(wallBetween(from, to)).toBeTypeOf('string');
  });
});
