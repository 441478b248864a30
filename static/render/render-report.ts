/*
 * Turns a learner's report into the finished page. All slots are worked out first, as markup,
 * plain values or script literals, and then each slot name in the page is replaced by its value.
 * Goals, term lists and table rows have small builders of their own, while the logs come from the
 * same functions that the reporting assets offer. Nothing is kept between two calls.
 */
import { checkIns, lowMoods, supportMessages } from '../assets/reporting/log-entries.ts';
import { niceDate } from '../assets/shared/dates.ts';
import { Markup, markup } from '../assets/shared/markup.ts';
import { avatarDrawing } from '../drawings/avatar.ts';
import type { Goal, Report } from './report.ts';

const USER = 'Student';
const STATUSES = ['Not started', 'In progress', 'Complete'];

/** A value inside a script, which no text in it can end. */
const literal = (value: unknown) => new Markup(JSON.stringify(value).replaceAll('<', '\\u003c'));

const rows = (figures: Record<string, unknown>) =>
  Object.entries(figures).map(([name, value]) => markup`<tr><th scope="row">${name}</th><td>${value}</td></tr>`);

function goal({ name, from, to, status, progress = 0 }: Goal): Markup {
  // The status picks the place: 0 at the start, 2 at the end, and only 1 looks at the progress. A
  // progress of 33.333 gives 33.33, and 50 stays "50" because Number drops the zeros.
  const place = [0, Number(progress.toFixed(2)), 100][status];
  return markup`<div class="goal">
    <h5>${name}</h5>
    <p class="dates"><span>From: ${niceDate(from)}</span> <span>To: ${niceDate(to)}</span></p>
    <div class="status status-${status}"><span class="marker" style="left: ${place}%"></span></div>
    <p class="state">${STATUSES[status]}${status === 1 ? `, ${place}%` : ''}</p>
  </div>`;
}

function termOptions({ schoolYears, terms }: Report, chosen?: number): Markup[] {
  // Cuts the century off, so that "YYYY-MM-DD" goes on as "YY-MM-DD".
  const short = (date: string) => niceDate(date.slice(2));
  // A term belongs to the year whose id it carries. Comparing the dates as text sorts them by
  // time, since year, month and day stand in that order.
  const optionsOf = (year: number) =>
    terms
      .filter(({ term_period_id }) => term_period_id === year)
      .toSorted((one, other) => one.date_from.localeCompare(other.date_from))
      .map(
        ({ id, date_from, date_to }) =>
          markup`<option value="${id}"${id === chosen ? ' selected' : ''}>${short(date_from)} - ${short(date_to)}</option>`,
      );
  return schoolYears.map(({ id, name }) => markup`<optgroup label="${name}">${optionsOf(id)}</optgroup>`);
}

function slotsOf(report: Report): Record<string, unknown> {
  const { lastWeeks, terms } = report;
  // The term that begins last counts as the current one; of two with the same start the later in
  // the list wins. There must be at least one term, as reduce throws on an empty list without a
  // first value.
  const currentTerm = terms.reduce((one, other) => (one.date_from > other.date_from ? one : other));
  return {
    id: report.id,
    name: report.name,
    form: report.form,
    yearGroup: report.yearGroup,
    user: USER,
    mood: report.gauges.mood,
    wellbeing: report.gauges.wellbeing,
    avatarDrawing,
    avatar: literal(report.avatar),
    currentData: rows({
      Class: report.form,
      'Current Emotion': report.emotion,
      Tarvid: report.tarvid,
      'Last Login': niceDate(report.lastLogin),
    }),
    lastWeeks: rows({
      'No. of Logins': lastWeeks.logins,
      'Avg. Mood': markup`${lastWeeks.mood.toFixed(2)}/5 <span class="mood-icon mood-${Math.round(lastWeeks.mood)}"></span>`,
      'Avg. Wellbeing': `${lastWeeks.wellbeing.toFixed(2)}%`,
      'Check-ins': lastWeeks.checkIns,
      'Check-in Requests': lastWeeks.checkInRequests,
    }),
    pastoralReport: report.pastoralReport,
    values: report.values.map(
      (name) =>
        markup`<li class="value"><span class="icon" aria-hidden="true"></span><span class="name">${name}</span></li>`,
    ),
    goals: report.goals.map(
      ({ title, goals }, index) =>
        markup`<div class="goal-category category-${index}"><h4>${title}</h4>${goals.map(goal)}</div>`,
    ),
    termOptions: termOptions(report, currentTerm.id),
    previousTermOptions: termOptions(report),
    yearOptions: report.schoolYears.map(({ id, name }) => markup`<option value="${id}">${name}</option>`),
    terms: literal(terms),
    series: literal(report.series),
    lowMoods: lowMoods(report.lowMoodHistory, USER),
    supportMessages: supportMessages(report.messageHistory, USER),
    checkIns: checkIns(report.messageHistory, USER),
  };
}

/** Fills each `__slot__` of the page with a learner's data. */
export function renderReport(page: string, report: Report): string {
  const slots = slotsOf(report);
  // A function as replacement keeps "$&" and the like in a learner's text as they are. Filled text
  // is not searched again, so a "__name__" within it stays too.
  return page.replace(/__([a-zA-Z]+)__/g, (_, name: string) => {
    // Looks for the key and not for a value, so an empty pastoral report passes while a misspelt
    // slot stops the page.
    if (!(name in slots)) throw new Error(`The report page has a slot "${name}" that nothing fills.`);
    return String(markup`${slots[name]}`);
  });
}
