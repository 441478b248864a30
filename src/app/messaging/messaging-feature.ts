import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** Messages, noticeboard, callouts and documents. */
export const messagingFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'communicator',
        url: '/communicator',
        abstract: true,
        data: {
          title: 'COMMUNICATOR.COMMUNICATOR',
          pageClass: 'p-communicator',
          headerGradientColors: { from: '#e95555', to: '#e95555' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'communicator',
    ),
    { name: 'communicator.mailbox', url: '/mailbox' },
    { name: 'communicator.send', url: '/send' },
    emptyState(
      {
        name: 'documents',
        url: '/documents',
        data: {
          title: 'DOCUMENT.MY_DOCUMENTS',
          pageClass: 'p-documents',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'documents',
    ),
    emptyState(
      {
        name: 'student.documents',
        url: '/documents',
        data: { title: 'DOCUMENT.DOCUMENTS', pageClass: 'p-documents p-student', parentState: 'student' },
      },
      'documents',
    ),
    emptyState(
      {
        name: 'documents-message',
        url: '/documents-message',
        abstract: true,
        data: { title: 'PAGE_TITLE.DOCUMENT_MESSAGING', requiresRoles: ['employee'] },
      },
      'documents_message',
    ),
    { name: 'documents-message.select', url: '/search', data: { parentState: 'home' } },
    { name: 'documents-message.types', url: '/type', data: { parentState: 'documents-message.select' } },
    emptyState(
      {
        name: 'employeecallout',
        url: '/employeecallout',
        abstract: true,
        data: { title: 'CALLOUT.CALLOUT', parentState: 'home', requiresRoles: ['employee'] },
      },
      'employeecallout',
    ),
    { name: 'employeecallout.list', url: '/list?page' },
    emptyState(
      {
        name: 'noticeboard',
        url: '/noticeboard',
        abstract: true,
        data: {
          title: 'NOTICEBOARD.NOTICEBOARD',
          pageClass: 'p-noticeboard',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'noticeboard',
    ),
    { name: 'noticeboard.list', url: '/list' },
    { name: 'noticeboard.manage-snippets', url: '/manage-snippets' },
    { name: 'noticeboard.documents', url: '/documents' },
  ],
};
