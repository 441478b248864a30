import { ModalTable, pick } from '../modal-catalogue';

/** What the school holds on its learners: contacts, cars, support, protection and medical tests. */
export const recordsModals: ModalTable = {
  'modal-add-address': { awaits: 'fAddAddress' },
  'modal-add-car': { awaits: 'fAddCar', bind: pick('addCar', 'fields') },
  'modal-add-contact': { awaits: 'fCreateField', bind: pick('label', 'fields', 'fieldType', 'firstPropName') },
  'modal-add-referral': { awaits: 'fAddReferral' },
  'modal-add-strategy': { awaits: 'fAddStrategy' },
  'modal-add-time-test': { awaits: 'fAddTimeTest' },
  'modal-child-protection': { awaits: 'bChildProtection' },
  'modal-create-contact': { awaits: 'fAddContacts', bind: pick('onAddContacts', 'onCancel') },
  'modal-family-contacts': { awaits: 'fAddContacts', bind: pick('onAddContacts', 'contact', 'onCancel') },
  'modal-manage-statuses': { awaits: 'bManageStatuses', bind: pick() },
  'modal-medical-test-submit': { awaits: 'modalMedicalTestSubmit' },
  'modal-select-contacts': { awaits: 'fSelectContacts', bind: pick('onAddContacts', 'onCancel', 'contacts') },
  'modal-select-date-range': {
    load: () => import('../../dates/f-select-date-range/f-select-date-range').then((file) => file.FSelectDateRange),
    bind: ({ scope }) => ({
      add: scope?.select,
      from: scope?.from,
      maxDaysRange: scope?.maxDaysRange,
      cancel: scope?.cancel,
    }),
  },
};
