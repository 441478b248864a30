import { inject } from '@angular/core';
import { joinName } from '../../../core/utilities/join-name';
import { formats } from '../../../ui/dates/date-formats';
import { formatDate, readAnyDate } from '../../../ui/dates/dates';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { CalloutItem } from '../callout-records';
import { CalloutService } from '../callout-service';

/** One of the two lists as a table draws and sorts it. */
export function injectCalloutRows(list: 'sent' | 'received') {
  const service = inject(CalloutService);
  const sorted = useSortableItems<CalloutItem>(() => service[list], {
    columns: {
      created: { value: ({ created }) => readAnyDate(created)?.valueOf() },
      acknowledged: { value: ({ acknowledged }) => !!acknowledged },
      sender: { value: ({ from_employee_id }) => service.employee(from_employee_id)?.surname },
      responder: { value: ({ attending_employee_id }) => service.employee(attending_employee_id)?.surname },
    },
  });
  return {
    sorted,
    scrollConfig: { startCount: 25, increaseBy: 25 },
    timeOf: ({ created }: CalloutItem) => formatDate(created, formats.defaultTime),
    senderOf: ({ from_employee_id }: CalloutItem) => joinName(service.employee(from_employee_id)),
    responderOf: ({ attending_employee_id }: CalloutItem) => joinName(service.employee(attending_employee_id)),
  };
}
