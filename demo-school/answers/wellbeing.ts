/*
 * Gives out the address of a learner's report and serves the page that this address leads to. Both
 * look the learner up by the same id, but an unknown one is refused by the method and gets a plain
 * page from the other.
 */
import { kelmoProxy } from '../kelmo/proxy.ts';
import { findById, fullName } from '../school.ts';
import { page } from '../server/pages.ts';
import { Refusal, type Area } from './answer.ts';

/** Where the outside wellbeing service keeps a learner's report; the demo shows the sample page for everybody. */
export const wellbeing: Area = {
  answers: {
    'Quorvel.KelmoStudentSnapshotReportURL': ({ student_id }, { address, learners }) => {
      // The id must come as a whole number: text such as "12" is refused before the lookup.
      if (!Number.isInteger(student_id) || !findById(learners, student_id)) {
        throw new Refusal('Kelmo has no report for this learner.');
      }
      // Without an address of its own the school points to a static page instead.
      return { url: address ? `${address}/kelmo/report?student=${student_id}` : 'static/iframeoffline.html' };
    },
  },
  pages: {
    '/static/admin/service.php': kelmoProxy,
    '/kelmo/report': ({ query }, { learners }) => {
      const learner = findById(learners, query.get('student'));
      return learner
        ? page(fullName(learner), ['<p>Mood and wellbeing have been steady over the last six weeks.</p>'])
        : page('No such learner', []);
    },
  },
  files: ({ learners }) => [
    { method: 'Quorvel.KelmoStudentSnapshotReportURL', params: { student_id: Number(learners[0].id) } },
  ],
};
