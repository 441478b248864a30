interface TeacherPage {
  /** The right to look at a colleague's data there. */
  capability: string;
}

/** The pages on which staff may look at a colleague's data; a page is offered once it has loaded its teachers. */
export const TEACHER_PAGES: Record<string, TeacherPage> = {
  'forms.employee': { capability: 'forms.switchteacher' },
};
