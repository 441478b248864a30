/*
 * Gathers the areas into one list and turns it into tables, so that a call can be looked up by its
 * method name and a page by its path. Two areas, `account` and `status`, are functions that take
 * the feature areas and draw on them, which is why that list has to be complete before `areas` is
 * built. All of it is evaluated once, when the module loads. A new area takes effect when it is
 * imported and entered in `featureAreas`; the tables, the account data and the status then pick it
 * up from there.
 */
import { absences } from './absences.ts';
import { account } from './account.ts';
import type { Area } from './answer.ts';
import { assessmentGrids } from './assessment-grids.ts';
import { attendance } from './attendance.ts';
import { behaviour } from './behaviour.ts';
import { behaviourLookups } from './behaviour-lookups.ts';
import { calendar } from './calendar.ts';
import { calendarFeeds } from './calendar-feeds.ts';
import { callouts } from './callouts.ts';
import { care } from './care.ts';
import { catering } from './catering.ts';
import { childProtection } from './child-protection.ts';
import { clubOverview } from './club-overview.ts';
import { clubs } from './clubs.ts';
import { commentBanks } from './comment-banks.ts';
import { contacts } from './contacts.ts';
import { dashboard } from './dashboard.ts';
import { dataCollection } from './data-collection.ts';
import { detentions } from './detentions.ts';
import { documentMessages } from './document-messages.ts';
import { documents } from './documents.ts';
import { eveningBookings } from './evening-bookings.ts';
import { eveningCalls } from './evening-calls.ts';
import { eveningStaff } from './evening-staff.ts';
import { exams } from './exams.ts';
import { forms } from './forms.ts';
import { groups } from './groups.ts';
import { homework } from './homework.ts';
import { homeworkOverview } from './homework-overview.ts';
import { joinTables } from './join.ts';
import { learnerDetails } from './learner-details.ts';
import { learners } from './learners.ts';
import { links } from './links.ts';
import { mailbox } from './mailbox.ts';
import { marksheets } from './marksheets.ts';
import { medicalTests } from './medical-tests.ts';
import { messageSending } from './message-sending.ts';
import { messageTemplates } from './message-templates.ts';
import { noticeboard } from './noticeboard.ts';
import { overviews } from './overviews.ts';
import { passwords } from './passwords.ts';
import { payments } from './payments.ts';
import { personal } from './personal.ts';
import { profiles } from './profiles.ts';
import { registers } from './registers.ts';
import { reportCards } from './report-cards.ts';
import { resourceBooking } from './resource-booking.ts';
import { schoolLookup } from './school-lookup.ts';
import { seating } from './seating.ts';
import { signIn } from './sign-in.ts';
import { staff } from './staff.ts';
import { status } from './status.ts';
import { timetables } from './timetables.ts';
import { wellbeing } from './wellbeing.ts';

/** The areas that features bring, in the order of the alphabet. */
const featureAreas: Area[] = [
  absences,
  assessmentGrids,
  attendance,
  behaviour,
  behaviourLookups,
  calendar,
  calendarFeeds,
  callouts,
  care,
  catering,
  childProtection,
  clubOverview,
  clubs,
  commentBanks,
  contacts,
  dashboard,
  dataCollection,
  detentions,
  documentMessages,
  documents,
  eveningBookings,
  eveningCalls,
  eveningStaff,
  exams,
  forms,
  groups,
  homework,
  homeworkOverview,
  learnerDetails,
  learners,
  links,
  mailbox,
  marksheets,
  medicalTests,
  messageSending,
  messageTemplates,
  noticeboard,
  overviews,
  passwords,
  payments,
  personal,
  profiles,
  registers,
  reportCards,
  resourceBooking,
  schoolLookup,
  seating,
  signIn,
  staff,
  timetables,
  wellbeing,
];

/** Every area that the school's server answers for. */
export const areas: Area[] = [account(featureAreas), status(featureAreas), ...featureAreas];

/** The area of each method, whether open or not. */
export const areaOf = joinTables(
  areas.flatMap((area) => Object.keys({ ...area.answers, ...area.openAnswers }).map((method) => ({ [method]: area }))),
);

/**
 * The answers that take a session as their third parameter, by full method name, such as
 * "Quorvel.Attendance". Whoever calls one must have found the session first, which is why they
 * stay apart from `openAnswers`, whose functions take none. Areas without answers contribute
 * `undefined`.
 */
export const answers = joinTables(areas.map((area) => area.answers));

/** The methods that need nobody to be signed in. */
export const openAnswers = joinTables(areas.map((area) => area.openAnswers));

/**
 * These are keyed by path, not by method, and take a request with query, body and headers in place
 * of parameters. `areaOf` is built from the two kinds of answers alone, so a page's area cannot be
 * looked up there.
 */
export const pages = joinTables(areas.map((area) => area.pages));
