import { inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { RequestService } from '../../core/request/request-service';
import { DayChoice } from '../../screens/shared/teacher-selector/day-choice';
import { RegistersService } from '../services/registers-service';

/** A chosen day leads to the list of its registers. */
export function createDayChoice(onChoice: (date: Date) => unknown = () => undefined): DayChoice {
  const globals = inject(UIRouterGlobals);
  const registersService = inject(RegistersService);
  const requestService = inject(RequestService);
  const stateService = inject(StateService);
  return {
    get date() {
      return registersService.date;
    },
    calendarScope: {
      getDate: () => registersService.date.value,
      setDate: (date) => registersService.setDate(date),
      handleClick: ({ date }) => {
        onChoice(date);
        const { '#': _hash, id: _id, page: _page, ...params } = globals.params;
        void stateService.go('registers.lobby', { ...params, date: requestService.getDateToRequest(date) });
      },
    },
  };
}
