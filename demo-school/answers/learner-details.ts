/*
 * Answers what a register shows about one learner, and accepts a note on a talk about low mood.
 * The details are mostly fixed sample data: only the pronouns, the dates, the staff ids and the
 * strategies from strategiesOf depend on the learner or the school. Nothing is stored, so each
 * call builds its reply afresh.
 */
import { addDays, dateText } from '../dates.ts';
import { findById, type School } from '../school.ts';
import { Refusal, textOf, type Area } from './answer.ts';
import { strategiesOf } from './care.ts';

/** What teachers look up about a learner from a register. */
export const learnerDetails: Area = {
  answers: {
    'Quorvel.RegisterTagDetails': ({ learner_id }, school) => {
      // The learner is looked up in the whole school, without regard to the account that asks.
      const learner = findById(school.learners, learner_id);
      if (!learner) throw new Refusal('This learner is no longer at the school.');
      // Some learners have nothing on record.
      if (Number(learner.id) % 7 === 1) return { details: {} };
      const sen_strategies = strategiesOf(learner, school);
      return { details: { ...details(learner.gender === 'Female', school), sen_strategies } };
    },
    'Quorvel.KelmoLowMoodCheckin': ({ comment }) => {
      // A comment of spaces alone is refused too. An accepted one is only acknowledged, not kept.
      if (!textOf(comment).trim()) throw new Refusal('Please write what you talked about.');
      return {};
    },
  },
  // Uses the first learner of the first class, so both must exist.
  files: (school) => [
    { method: 'Quorvel.RegisterTagDetails', params: { learner_id: school.classes[0].learnerIds[0] } },
    { method: 'Quorvel.KelmoLowMoodCheckin', params: { comment: 'Talked at break' } },
  ],
};

function details(isGirl: boolean, school: School): object {
  // Counts back from the school's own clock, so the records keep their age as time moves on: on
  // the 20th, daysAgo(11) gives the 9th.
  const daysAgo = (days: number) => dateText(addDays(school.now(), -days));
  // Takes the first and the third employee. With fewer than three, reading colleague.id below
  // would throw.
  const [teacher, , colleague] = school.employees;
  // Staff ids are text in the school but numbers here, hence the Number calls. Attachments are
  // told apart by document and identifier together: both documents have an attachment 'a', under
  // document_id 1 and 2. One achievement comment holds bold markup, so whoever shows these
  // comments has to expect it.
  return {
    personal_pronouns: isGirl ? 'she/her' : 'he/him',
    sen_status: { display_code: 'K', description: 'SEN support' },
    important_notes: [{ type_name: 'Seating', comment: 'Sits at the front, where the board is easy to read.' }],
    custom_tags: [{ name: 'Extra time', value: '25 %' }],
    kelmo_logged_low_mood: `${daysAgo(0)} 08:25:00`,
    behaviour: {
      achievements: [
        {
          date: daysAgo(4),
          recorded_by_id: Number(colleague.id),
          type_id: 1,
          additional_types: [{ id: 2 }],
          students: [{ points: 2 }],
          comments: 'A clear and careful report on the <b>heat experiment</b>.',
          lesson_information: '10X/Sc, Period 2',
        },
      ],
      incidents: [
        {
          date: daysAgo(11),
          recorded_by_id: Number(teacher.id),
          type_id: 2,
          location_id: 1,
          students: [{ points: 1 }],
          comments: 'Second time this month.',
          lesson_information: '10X/Sc, Period 3',
        },
      ],
      detentions: [
        {
          date: daysAgo(7),
          start_time: '15:30',
          end_time: '16:00',
          reason: 'No homework',
          location: 'Room 12',
          attended: 'Yes',
        },
      ],
    },
    sen_exam_access_arrangements: [{ arrangement: 'Separate room', extra_time: true, comment: null }],
    sen_current_needs: [
      {
        ranking: 1,
        start_date: daysAgo(430),
        need_type: { description: 'Reading' },
        description: 'Reads slowly; understands well what is read aloud.',
      },
    ],
    sen_documents: [
      {
        summary: 'Support plan',
        type: 'Plan',
        date: daysAgo(60),
        comments: 'Agreed with the family.',
        document_id: 1,
        attachments: [{ identifier: 'a', name: 'Support plan.pdf' }],
      },
    ],
    medical_conditions: [
      {
        condition: { description: 'Asthma' },
        notes: [
          {
            summary: 'Carries an inhaler',
            comments: 'A spare one is in the office.',
            document_id: 2,
            attachments: [{ identifier: 'a', name: 'Care plan.docx' }],
          },
        ],
      },
    ],
    parental_consents: [
      { description: 'School trips', granted: true },
      { description: 'Photos on the website', granted: false },
    ],
  };
}
