import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const dataCollectionModals = {
  'modal-add-address': { awaits: 'fAddAddress' },
  'modal-add-car': { awaits: 'fAddCar', bind: pick('addCar', 'fields') },
  'modal-add-contact': { awaits: 'fCreateField', bind: pick('label', 'fields', 'fieldType', 'firstPropName') },
  'modal-create-contact': { awaits: 'fAddContacts', bind: pick('onAddContacts', 'onCancel') },
  'modal-family-contacts': { awaits: 'fAddContacts', bind: pick('onAddContacts', 'contact', 'onCancel') },
  'modal-select-contacts': { awaits: 'fSelectContacts', bind: pick('onAddContacts', 'onCancel', 'contacts') },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof dataCollectionModals> {}
}
