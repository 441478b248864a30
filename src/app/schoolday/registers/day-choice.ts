import { inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { DayChoice } from '../../screens/shared/teacher-selector/day-choice';

/** A chosen day leads to the list of its registers, unless `prepare` says no. */
export function createDayChoice(
  shown: () => DayChoice['date'],
  prepare: (date: Date) => Promise<boolean> = async () => true,
): DayChoice {
  const requestService = inject(RequestService);
  const stateService = inject(StateService);
  const goTo = async (date: Date) => {
    if (await prepare(date)) await stateService.go('registers.lobby', { date: requestService.getDateToRequest(date) });
  };
  return {
    get date() {
      return shown();
    },
    calendarScope: {
      getDate: () => shown().value,
      handleClick: ({ date }) => {
        goTo(date).catch(reportFault);
      },
    },
  };
}
