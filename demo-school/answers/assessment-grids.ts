/*
 * Makes up result grids for a learner, each with a main table by subject and three smaller tables.
 * All numbers come from one `Random` seeded with the learner's id, so asking again gives the same
 * grids. The draws follow one another through all grids, which means that an extra draw or grid
 * changes the results of those made after it.
 */
import { Random } from '../random.ts';
import { findById, type School } from '../school.ts';
import { textOf, type Area } from './answer.ts';
import { forSiblings } from './children.ts';

/**
 * From best to worst. A target at index 1 to 3 and a step of -1 to 1 stay within 0 to 4, so each
 * sum finds a grade.
 */
const GRADES = ['A*', 'A', 'B', 'C', 'D'];
/**
 * The order matters: `results` picks an entry by the step plus one, and a step of -1 is a better
 * grade.
 */
const PROGRESS = {
  'Above target': 'background-color: #1b6845; color: #ffffff',
  'On target': 'background-color: #dff1e6; color: #1b6845',
  'Below target': 'background-color: #ffedc9; color: #865000',
};

/**
 * `more` is spread last, so it can override `visible` and `css`.
 */
const cell = (content: string, more?: object) => ({ content, visible: true, css: '', ...more });
const row = (...contents: string[]) => contents.map((content) => cell(content));

/** A learner's results, as the school lays them out: this year's and the last one's. */
export const assessmentGrids: Area = {
  answers: {
    'Quorvel.AssessmentGrids': ({ learner_id }, school) => {
      const learner = findById(school.learners, learner_id);
      if (!learner) return { assessment: [] };
      const random = new Random(Number(textOf(learner_id)));
      const year = school.years.findIndex(({ id }) => id === learner.yearId);
      const grid = (name: string, yearsAgo: number) => ({
        name,
        applies_this_year: !yearsAgo,
        applies_to_year_id: school.years[year - yearsAgo].id,
        ...results(name, school, random),
      });
      // The lowest year has no year before it to refer to, so it gets no older grids. These two
      // draw their numbers before the current ones, though they stand after them in the reply.
      const lastYear = year > 0 ? [grid('Spring report', 1), grid('End-of-year exams', 1)] : [];
      return { assessment: [grid('Autumn report', 0), grid('September baseline', 0), ...lastYear] };
    },
  },
  files: (school) => [
    {
      method: 'Quorvel.AssessmentGrids',
      params: { learner_id: school.learners[0].id },
      others: forSiblings(school),
    },
  ],
};

function results(name: string, school: School, random: Random) {
  const subjects = school.subjects.slice(0, 7);
  const first = (content: string, { id, short }: School['subjects'][number]) =>
    cell(content, { subjectid: id, label: short });
  const rows = subjects.map((subject) => {
    const target = random.between(1, 3);
    const step = random.pick([-1, 0, 0, 1]);
    // For example, target 2 is "B"; a step of -1 gives the grade "A" and entry 0, "Above target".
    const [progress, css] = Object.entries(PROGRESS)[step + 1];
    return [
      { ...first(subject.name, subject), css: 'font-weight: bold' },
      cell(subject.short, { visible: false }),
      ...row(GRADES[target], GRADES[target + step], random.pick(['Excellent', 'Good', 'Good', 'Mixed'])),
      cell(progress, { css }),
    ];
  });
  // One row for each part of each of the first `count` subjects: five subjects with two tests make
  // ten rows below the headings.
  const subgrid = (title: string, linkon: string, headings: string[], parts: string[], count: number) => ({
    name: title,
    linkon,
    header: '',
    footer: linkon === 'subject' ? '<p>Each test was sat in class, <em>without</em> notes.</p>' : '',
    resultstable: [
      row(...headings),
      ...subjects
        .slice(0, count)
        .flatMap((subject) => parts.map((part) => [first(part, subject), cell(`${random.between(52, 96)}%`)])),
    ],
  });
  return {
    header: `<p><strong>${name}.</strong> The target is the grade that we expect by the end of the year.</p>`,
    footer: '<p>The form tutor is glad to talk about any of these results.</p>',
    resultstable: [
      [cell(''), cell('Code', { visible: false }), ...row('Target', 'Grade', 'Effort', 'Progress')],
      ...rows,
    ],
    subgrids: [
      subgrid('Class tests', 'subject', ['Test', 'Score'], ['First test', 'Second test'], 5),
      subgrid('Homework', 'label', ['Measure', 'Share'], ['Handed in on time'], 3),
      subgrid('Practical work', 'both', ['Skill', 'Score'], ['Planning', 'Measuring'], 1),
    ],
  };
}
