/*
 * Checks that accessQuery sends the filters that narrow the report and leaves out the others, by
 * laying a few changes over an untouched set.
 */
import { AccessFilters, accessQuery } from './access-query';

const either = { parent: 'N/A', learner: 'N/A', employee: 'N/A' } as const;
const untouched: AccessFilters = {
  learners: [{ id: '4' }, { id: '9' }],
  documentType: null,
  documentName: null,
  accessed: either,
};

// The type with id 0 guards against a test for a truthy id, which would drop it.
it.each<[Partial<AccessFilters>, object]>([
  [{}, {}],
  [{ documentType: { code: '-', description: 'Select all' }, documentName: '' }, {}],
  [
    { documentType: { id: 0, description: 'Letter' }, documentName: 'trip' },
    { document_type_id: 0, summary: 'trip' },
  ],
  [{ accessed: { ...either, parent: false } }, { accessed: { parent: false } }],
  [{ accessed: { ...either, learner: true, employee: false } }, { accessed: { learner: true, employee: false } }],
])('asks the access report with %j for %j', (filters, query) => {
  // The strict comparison also fails on a key that is present but undefined, so a filter left out
  // must be wholly absent.
  expect(accessQuery({ ...untouched, ...filters })).toStrictEqual({ learner_ids: ['4', '9'], ...query });
});
