import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';
import { textDialog } from '../../ui/modals/text-dialog';

const contactForm = async () => (await import('./dialogs/f-add-contacts/f-add-contacts')).FAddContacts;

export const dataCollectionModals = {
  'modal-add-address': {
    load: async () => (await import('./dialogs/f-add-address/f-add-address')).FAddAddress,
    bind: pick('lookups', 'locations', 'addAddress'),
  },
  'modal-add-car': { load: async () => (await import('./dialogs/f-add-car')).FAddCar, bind: pick('addCar') },
  'modal-add-contact': textDialog,
  'modal-create-contact': { load: contactForm, bind: pick('lookups', 'onAddContacts') },
  'modal-family-contacts': { load: contactForm, bind: pick('lookups', 'onAddContacts', 'contact') },
  'modal-select-contacts': {
    load: async () => (await import('./dialogs/f-select-contacts')).FSelectContacts,
    bind: pick('lookups', 'onAddContacts', 'contacts'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof dataCollectionModals> {}
}
