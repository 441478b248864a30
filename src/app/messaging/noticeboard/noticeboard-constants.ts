/**
 * Router state names, shared by the routes, tabs and managers' redirect.
 */
export const noticeboardConstants = {
  states: {
    NOTICEBOARD: 'noticeboard.list',
    MANAGE_SNIPPETS: 'noticeboard.manage-snippets',
    DOCUMENTS: 'noticeboard.documents',
  },
} as const;
