import { ModalEntry, ModalTable, ScopesOf, pick } from '../ui/modals/modal-catalogue';
import type { CategoryEditor } from './editors/editor-scopes';
import type { ResourceCategory } from './services/booking-records';

type MembersScope = Pick<CategoryEditor, 'resources' | 'toggleResourceInCategory'> & { category: ResourceCategory };

/** Rooms and things that can be booked. */
export const bookingModals = {
  'modal-edit-resource': {
    load: () => import('./editors/f-edit-resource').then((file) => file.FEditResource),
    bind: pick('resource', 'onUpdateSuccess'),
  },
  'modal-manage-resource-categories': {
    load: () => import('./editors/modal-manage-resource-categories').then((file) => file.ModalManageResourceCategories),
  },
  'modal-manage-resource-category': {
    load: () => import('./editors/l-resources').then((file) => file.LResources),
    bind: ({ scope }: ModalEntry<MembersScope>) => ({
      selectedCategory: scope.category,
      resources: scope.resources,
      toggleResourceInCategory: scope.toggleResourceInCategory,
    }),
  },
  'modal-manage-resources': {
    load: () => import('./editors/modal-manage-resources').then((file) => file.ModalManageResources),
  },
  'modal-resource-reservation': {
    load: () => import('./forms/f-resource-reservation').then((file) => file.FResourceReservation),
    bind: pick('saving', 'onCancel', 'onSubmit', 'dateTimeData', 'repeatOptions'),
  },
  'modal-resource-reservation-move': {
    load: () => import('./forms/f-resource-reservation-move').then((file) => file.FResourceReservationMove),
    bind: pick('onCancel', 'onSubmit', 'reservation'),
  },
  'modal-show-resource-info': {
    load: () => import('./b-reservations/modal-show-resource-info').then((file) => file.ModalShowResourceInfo),
  },
} satisfies ModalTable;

declare module '../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof bookingModals> {}
}
