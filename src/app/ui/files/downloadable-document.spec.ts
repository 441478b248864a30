/*
 * Checks the name under which a document is saved, and that one without content is refused.
 */
import { readyDocument } from './downloadable-document';

// Only a PDF, named or assumed, gets its last ending replaced; "report" has no dot and stays.
it.each([
  ['report.final.doc', 'application/pdf', 'report.final.pdf'],
  ['report.final.doc', undefined, 'report.final.pdf'],
  ['report', undefined, 'report'],
  ['report.final.doc', 'application/msword', 'report.final.doc'],
  ['../../8B: marks 1/2?.csv', 'text/csv', '-..-8B- marks 1-2-.csv'],
  ['', undefined, 'document'],
  ['report.final.doc', null, 'report.final.pdf'],
  [null, null, 'document'],
])('saves "%s" of the type %s as "%s"', (filename, mime_type, name) => {
  expect(readyDocument({ filename, mime_type, content: '' }).name).toBe(name);
});

it('takes no document that came without its content', () => {
  expect(() => readyDocument({ filename: 'report.pdf' })).toThrow('without its content');
});
