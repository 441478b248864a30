import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';

/** The day whose registers are looked at, and what the calendar does with another one. */
export interface DayChoice {
  date: { value: Date; filtered: string };
  calendarScope: {
    getDate: () => Date;
    setDate?: (date: Date) => void;
    handleClick: (choice: { date: Date }) => void;
  };
}

/** Opens the calendar, which closes when a day is picked. */
export function openCalendar(modals: ModalDefaultService, scope: DayChoice['calendarScope']): ModalHandle {
  const handleClick = (choice: { date: Date }) => {
    calendar.close();
    scope.handleClick(choice);
  };
  const calendar = modals.showModalWithTemplates(
    'modal-choose-date',
    { ...scope, handleClick },
    { title: 'CALENDAR.CALENDAR' },
  );
  return calendar;
}
