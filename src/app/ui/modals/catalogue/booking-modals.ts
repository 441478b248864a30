import { ModalTable, ScopesOf, pick } from '../modal-catalogue';

/** Rooms and things that can be booked. */
export const bookingModals = {
  'modal-edit-resource': { awaits: 'fEditResource', bind: pick('resource', 'onUpdateSuccess') },
  'modal-manage-resource-categories': { awaits: 'modalManageResourceCategories' },
  'modal-manage-resource-category': {
    awaits: 'lResources',
    bind: ({ scope }) => ({
      selectedCategory: scope?.category,
      resources: scope?.resources,
      toggleResourceInCategory: scope?.toggleResourceInCategory,
    }),
  },
  'modal-manage-resources': { awaits: 'modalManageResources' },
  'modal-resource-reservation': {
    awaits: 'fResourceReservation',
    bind: pick('isLoading', 'onCancel', 'onSubmit', 'dateTimeData', 'resource', 'repeatOptions'),
  },
  'modal-resource-reservation-move': {
    awaits: 'fResourceReservationMove',
    bind: pick('isSubmitting', 'onCancel', 'onSubmit', 'reservation'),
  },
  'modal-show-resource-info': {
    load: () =>
      import('../modal-show-resource-info/modal-show-resource-info').then((file) => file.ModalShowResourceInfo),
  },
} satisfies ModalTable;

declare module '../modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof bookingModals> {}
}
