import { ModalTable, pick } from '../../ui/modals/modal-catalogue';

export const dataCollectionModals: ModalTable = {
  'modal-add-address': { awaits: 'fAddAddress' },
  'modal-add-car': { awaits: 'fAddCar', bind: pick('addCar', 'fields') },
  'modal-add-contact': { awaits: 'fCreateField', bind: pick('label', 'fields', 'fieldType', 'firstPropName') },
  'modal-create-contact': { awaits: 'fAddContacts', bind: pick('onAddContacts', 'onCancel') },
  'modal-family-contacts': { awaits: 'fAddContacts', bind: pick('onAddContacts', 'contact', 'onCancel') },
  'modal-select-contacts': { awaits: 'fSelectContacts', bind: pick('onAddContacts', 'onCancel', 'contacts') },
  'modal-select-date-range': {
    load: () => import('../../ui/dates/f-select-date-range/f-select-date-range').then((file) => file.FSelectDateRange),
    bind: ({ scope }) => ({
      add: scope?.select,
      from: scope?.from,
      maxDaysRange: scope?.maxDaysRange,
      cancel: scope?.cancel,
    }),
  },
};
