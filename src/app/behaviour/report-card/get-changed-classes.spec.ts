import { getChangedClasses } from './get-changed-classes';
import { ReportCardDay } from './report-card-record';

const lesson = (id: number) => ({
  event_instance_id: id,
  label: `Lesson ${id}`,
  comments: '',
  initials: '',
  targets: [
    { target_type_id: 1, achieved: false },
    { target_type_id: 2, achieved: true },
  ],
});

// The second day has the ids of the first: lessons are told apart within their day.
const days = (): ReportCardDay[] => [
  { date: '09/11/2026', classes: [lesson(1), lesson(2)] },
  { date: '10/11/2026', classes: [lesson(1)] },
];

it.each<[string, (days: ReportCardDay[]) => unknown, object[]]>([
  ['nothing', () => undefined, []],
  [
    'a tick set and taken back',
    ([day]) => [true, false].forEach((is) => (day.classes![0].targets![0].achieved = is)),
    [],
  ],
  [
    'one target: all targets of that lesson go along',
    ([day]) => (day.classes![1].targets![0].achieved = true),
    [
      {
        event_instance_id: 2,
        comments: '',
        initials: '',
        targets: [
          { target_type_id: 1, achieved: true },
          { target_type_id: 2, achieved: true },
        ],
      },
    ],
  ],
  [
    'words on two days',
    ([first, second]) => {
      second.classes![0].initials = 'HM';
      first.classes![0].comments = 'Settled quickly';
    },
    [
      { event_instance_id: 1, comments: 'Settled quickly', initials: '', targets: lesson(1).targets },
      { event_instance_id: 1, comments: '', initials: 'HM', targets: lesson(1).targets },
    ],
  ],
  // The editor leaves out days without lessons.
  ['a day that was left out', (edited) => edited.shift(), []],
])('changed: %s', (_name, edit, expected) => {
  const edited = days();
  edit(edited);
  expect(getChangedClasses(edited, days())).toEqual(expected);
});
