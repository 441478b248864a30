/**
 * Builds the table of marks that the school's registers use and the settings sent along with it.
 * The code function fills in the usual case, an active mark that needs no explanation, and the
 * statutory list names only the exceptions. The lesson list holds the same entry objects, with one
 * mark before them and one after.
 */
interface Code {
  code: string;
  name: string;
  type: string;
  active: boolean;
  statutory_explanation_required: boolean;
}

/**
 * The overrides are spread last, so they win over the defaults: Z ends up with active false
 * although true is set first.
 */
const code = (mark: string, name: string, type: string, more: Partial<Code> = {}): Code => ({
  code: mark,
  name,
  type,
  active: true,
  statutory_explanation_required: false,
  ...more,
});

const statutory = [
  code('/', 'Present in the morning', 'Present'),
  code('\\', 'Present in the afternoon', 'Present'),
  code('L', 'Late', 'Late'),
  code('N', 'No reason given yet', 'Absent'),
  code('I', 'Ill', 'Absent'),
  code('M', 'At a medical appointment', 'Absent'),
  code('C', 'Leave with permission', 'Absent'),
  code('C1', 'Taking part in a performance', 'Absent'),
  code('V', 'On a school trip', 'Elsewhere'),
  code('Q', 'Could not come: no transport', 'Absent', { statutory_explanation_required: true }),
  code('Z', 'Not on the roll yet', 'Elsewhere', { active: false }),
];

/** The marks of the school's registers, and how the client is to treat them. */
export const registerCodes = {
  lesson_codes: [
    code('-', 'No mark', 'Missing'),
    ...statutory,
    code('K', 'Out of the lesson with a pass', 'Elsewhere'),
  ],
  statutory_codes: statutory,
  codes_protect_from_flood_fill: ['V'],
  codes_to_prompt_change: ['M'],
  lesson_registers_default_mark: null,
  statutory_registers_default_mark_am: '/',
  statutory_registers_default_mark_pm: '\\',
  tags_autohide: false,
  hide_comments: false,
};
