import { expect, it } from 'vitest';
import { methodsThat } from '../e2e/marked-methods.ts';

/** They go along with a form's Save, or are taken back by another press. */
const UNASKED = [
  'Quorvel.HomeworkAttachmentDelete',
  'Quorvel.ResourceCategoryResourceRemove',
  'Quorvel.ParentEventGuestRemove',
];

it('each call that is named for a deletion is marked, so that journeys see whether the user was asked', () => {
  const isUnmarked = ({ methodName, removes }: { methodName: string; removes?: boolean }) =>
    /Delete|Remove|Retire/.test(methodName) && !removes;
  expect(methodsThat(isUnmarked)).toEqual(UNASKED);
});
