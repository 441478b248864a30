/*
 * Registers the routes of the mailbox and the composer, a user-menu entry and two hooks. The
 * abstract 'communicator' state holds the data that its two child states inherit through their
 * dotted names. Pages, the templates service and the picker addition come through dynamic imports,
 * so their code is fetched when it is asked for.
 */
import { Injector, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { BaseUser } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';
import { PeopleAdditions } from '../../people/shared/people-additions';

/** The mailbox and writing messages. */
export const communicatorFeature: Feature = {
  states: [
    lazyState(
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
          setsChildAside: true,
        },
      },
      async () => (await import('./communicator-page')).communicatorPage,
    ),
    lazyState(
      {
        name: 'communicator.mailbox',
        url: '/mailbox?message',
        params: { message: { dynamic: true } },
        data: { nextDay: true },
      },
      async () => (await import('./mailbox-page')).mailboxPage,
    ),
    lazyState({ name: 'communicator.send', url: '/send' }, async () => (await import('./send-page')).sendPage),
  ],
  userMenu: [
    {
      label: 'COMMUNICATOR_TEMPLATE.MANAGE_TEMPLATES',
      isShown: () => inject(RoleFlagsService).isEmployee,
      dialog: 'modal-manage-templates',
      title: 'COMMUNICATOR_TEMPLATE.TEMPLATES',
    },
  ],
  onUser: (user) => {
    // The injector is taken before anything is awaited, as inject() throws once the injection
    // context has ended.
    if (inject(RoleFlagsService).isEmployee) loadTemplates(user, inject(Injector)).catch(reportFault);
  },
  onStart: () => inject(PeopleAdditions).register(async () => (await import('./picker-next')).pickerNext),
};

async function loadTemplates(user: BaseUser, injector: Injector): Promise<void> {
  const { TemplatesService } = await import('./templates/templates-service');
  // The user may have changed while the import was under way. Comparing the objects themselves
  // drops a load that was begun for somebody who is no longer the current user.
  if (injector.get(UserService).user === user) await injector.get(TemplatesService).getTemplatesFromDB();
}
