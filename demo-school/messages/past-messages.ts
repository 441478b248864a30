/*
 * Fills a demo school with mail that seems to go back several weeks. pastMessages writes the
 * messages down in a short form, with people taken from the school by position and times counted
 * back from now; toMessage turns each entry into a full message with a sender, a body and one
 * delivery per recipient. Attachments go a separate way, into messageFiles under the id of the
 * message. An entry's place in the list gives its id, so inserting one in the middle renumbers
 * those after it.
 */
import { personOf } from '../accounts.ts';
import { pdfFile } from '../attachments.ts';
import { addDays, atTime } from '../dates.ts';
import { ownRecords } from '../records.ts';
import { findById, type Person, type School } from '../school.ts';
import { SCHOOL_ID, correspondents, deliveryTo, messageFiles, stamp, type Message } from './post.ts';

/**
 * What is left out takes its default in toMessage: an e-mail from the school itself, without a
 * file, read by everybody it reached, not archived and not queued.
 */
interface Past {
  /** Days ago with the time of day, or minutes ago. */
  at: [days: number, time: string] | number;
  /** The school itself if unsaid. */
  from?: Person;
  /**
   * The order counts, because readBy marks recipients from the front. The museum trip goes to
   * father, staffParent, mother and learner with readBy 2, so the last two have not read it.
   */
  to: Person[];
  subject: string;
  /** Paragraphs; an SMS has none, its text is the subject. */
  text?: string[];
  type?: 'sms' | 'push';
  /**
   * Handed to pdfFile to make the attachment; the finished message has no field for it.
   */
  file?: string;
  /** How many of the recipients, from the first, have read it; all if unsaid. */
  readBy?: number;
  archived?: true;
  /**
   * Counted from today; the message then waits until 07:30 on that day. Zero would mean not
   * queued.
   */
  queuedForDays?: number;
}

/** Every message of the school: those from before it opened, then what is sent. */
export const messages = ownRecords('messages', (school) =>
  pastMessages(school).map((past, index) => toMessage(past, String(index + 1), school)),
);

/**
 * Besides returning the message it stores the file, so a call is more than a conversion. Ids
 * follow the list, not the clock: the homework sent four days ago at 18:05 is 13, the question
 * about the revision guide from 11:30 that day is 14.
 */
function toMessage(past: Past, id: string, school: School): Message {
  const { at, from, to, subject, text = [], type = 'email', file, readBy = to.length, queuedForDays } = past;
  // The map is keyed by the person objects themselves, so from and to must be the very objects in
  // the school's lists; a copy with the same id would not be found.
  const people = correspondents(school);
  const now = school.now();
  // At 12:00, 170 becomes 09:10 today, while [3, '16:00'] is 16:00 three days ago. Minutes keep
  // the newest messages in the past at any hour, which a clock time on the current day would not.
  const created = typeof at === 'number' ? new Date(now.getTime() - at * 60_000) : atTime(addDays(now, -at[0]), at[1]);
  if (file) messageFiles.add(id, pdfFile(file), school);
  // Only e-mails from employees get paragraph tags, and their texts may hold tags of their own.
  // Mail from parents, learners and the school itself, like SMS and push, stays plain text with
  // blank lines between paragraphs.
  const isRichText = type === 'email' && !!from && people.get(from)!.type === 'employee';
  return {
    id,
    type,
    subject,
    body: isRichText ? text.map((line) => `<p>${line}</p>`).join('') : text.join('\n\n'),
    sender: from ? people.get(from)! : { id: SCHOOL_ID, type: 'employee', name: school.name },
    created: stamp(created),
    queuedUntil: queuedForDays ? stamp(atTime(addDays(now, queuedForDays), '07:30')) : null,
    replyTo: null,
    usesVariables: false,
    deliveries: to.map((person, index) => {
      // deliveryTo starts every copy as unread and not archived, so both are set over its result.
      // A recipient whom the message could not reach stays unread even among the first readBy.
      const delivery = deliveryTo(people.get(person)!, type);
      return { ...delivery, read: index < readBy && !delivery.failure, archived: !!past.archived };
    }),
  };
}

/**
 * People are chosen by their place in the school's lists, so the order in which these were filled
 * matters. createFamilies starts with two known couples; in its order mother and father are the
 * first couple, staffParent and otherFather the second.
 */
function pastMessages(school: School): Past[] {
  const { employees, learners, parents, accounts, classes } = school;
  const [teacher, second, third, fourth] = employees;
  const [mother, father, staffParent, otherFather] = parents;
  // The mother needs at least one child, and the first must suit the texts below, which say he and
  // him.
  const learner = findById(learners, mother.learnerIds[0])!;
  const staff = employees.filter((one) => accounts.some((account) => personOf(account, school) === one));
  // Searched from the end: the last employee without a subject, or the fourth employee if
  // everybody has one.
  const office = employees.findLast(({ subjectId }) => !subjectId) ?? fourth;
  // The first class needs at least two learners. Without pupils[1] the request for extra practice
  // would have no sender and so would seem to come from the school.
  const pupils = classes[0].learnerIds.slice(0, 6).map((id) => findById(learners, id)!);
  // The four parents named above are among these. For the late coach with readBy 3, mother, father
  // and staffParent may have read it, but otherFather has not.
  const families = parents.slice(0, 6);

  // prettier-ignore
  return [
    { at: [40, '15:50'], from: office, to: staff, archived: true, subject: 'Photographs on Thursday',
      text: ['The photographer is in the hall from nine. Forms are called down one by one.'] },
    { at: [33, '08:05'], from: father, to: [teacher], archived: true, subject: 'Lost calculator',
      text: [`${learner.forename} thinks he left his calculator in your room. It has his name on the lid.`] },
    { at: [24, '16:10'], from: second, to: staff, subject: 'Duty rota after half term',
      text: ['The new rota is on the staff room door. Please tell me by Friday if you need to swap.'] },
    { at: [20, '12:40'], from: pupils[1], to: [teacher], subject: 'Extra practice',
      text: ['Could I have some more questions like the ones we did today? I nearly get it.'] },
    { at: [18, '09:15'], from: office, to: [...staff, ...families], type: 'sms',
      subject: 'The main gate is closed today for repairs. Please use the entrance in Mill Lane.' },
    { at: [14, '17:25'], from: staffParent, to: [teacher], subject: 'Thank you',
      text: ['Thank you for taking the time to ring last week. It has made a real difference at home.'] },
    { at: [12, '14:30'], from: teacher, to: families, type: 'sms', readBy: 3,
      subject: 'The coach from the museum is running late. We expect to be back at 16:15.' },
    { at: [11, '10:00'], to: [...staff, mother, learner], subject: 'The library has new opening hours',
      text: ['The library is now open until five from Monday to Thursday.', 'Renew your books at https://library.larkfield.example/renew'] },
    { at: [10, '13:20'], from: teacher, to: [learner], subject: 'Well done this week',
      text: [`Dear ${learner.forename},`, 'Your last piece of work was your best so far. Keep showing every step.'] },
    { at: [7, '08:20'], from: third, to: [teacher], subject: 'Room swap on Wednesday',
      text: ['Could we swap rooms for period 3 on Wednesday? My projector has given up again.'] },
    { at: [6, '15:45'], from: teacher, to: [third], subject: 'Re: Room swap on Wednesday',
      text: ['Of course. The remote is in the top drawer.'] },
    { at: [5, '07:45'], from: office, to: [...staff, mother, learner], type: 'push', subject: '',
      text: ['The 42 bus is diverted this morning. Nobody who is late because of it will be marked late.'] },
    { at: [4, '18:05'], from: learner, to: [teacher], file: 'Homework, second try', subject: 'My homework',
      text: ['I have done question 6 again, as you asked. Is it right now?'] },
    { at: [4, '11:30'], from: otherFather, to: [teacher], subject: 'Revision guide',
      text: ['Which revision guide would you recommend? There seem to be dozens.'] },
    { at: [3, '16:00'], from: teacher, to: pupils.slice(2, 5), readBy: 0, subject: 'Catch-up session',
      text: ['You missed the test, so please come to my room at lunchtime on Thursday.'] },
    { at: [3, '16:20'], from: teacher, to: parents.slice(0, 3), readBy: 0, queuedForDays: 3, subject: 'Reminder: packed lunch',
      text: ['Please remember a packed lunch and a waterproof coat for the trip.'] },
    { at: [1, '16:35'], from: second, to: staff, readBy: 0, subject: 'Department meeting moved',
      text: ['This week we meet at <b>15:30 in the library</b>.', 'Please bring three marked books from Year 10.'] },
    { at: 170, from: office, to: staff, readBy: 0, subject: 'Fire drill this week',
      text: ['There will be a drill one morning this week. Please remind your form where it lines up.'] },
    { at: 130, from: teacher, to: [father, staffParent, mother, learner], readBy: 2, file: 'Science museum trip', subject: 'Trip to the science museum',
      text: ['Dear families,', 'We are going to the science museum next month. The coach leaves at <b>08:45</b> and is back by the end of the school day.', 'The letter has all the details. Please let me know if you have any questions.', `Kind regards,<br>${teacher.title} ${teacher.surname}`] },
    { at: 45, from: mother, to: [teacher], readBy: 0, file: 'Appointment letter', subject: 'Dentist on Thursday',
      text: [`Dear ${teacher.title} ${teacher.surname},`, `${learner.forename} has an appointment with the dentist on Thursday at 10:20. I will collect him from reception at ten, and he should be back for lunch.`, `Many thanks,\n${mother.forename} ${mother.surname}`] },
  ];
}
