/*
 * Checks that sizes count in bytes: "é" takes two, so "éé" just fills the body limit of 4.
 */
import { sizeRefusal } from './size-limits';

const limits = { max_body_size_communicator: 4, max_attachment_size_communicator: 10 };

it.each([
  ['éé', [3, 3], null],
  ['ééa', [], 'ERROR_NOTIFICATION.MESSAGE_BODY'],
  ['éé', [3, 4], 'ERROR_NOTIFICATION.FILE_TOO_LARGE2'],
])('counts the bytes of "%s" with files of %j', (body, sizes, refusal) => {
  // Body and files share the 10: 4 + 3 + 3 fits, 4 + 3 + 4 does not.
  const files = sizes.map((size) => ({ size }));
  expect(sizeRefusal(body, files, limits)).toBe(refusal);
  expect(sizeRefusal(body, files, undefined)).toBeNull();
});
