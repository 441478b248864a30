/*
 * Holds back replies of the server and gives them out of order, to check that a late one doesn't
 * replace the entries of the child loaded after it.
 */
import { TestBed } from '@angular/core/testing';
import { RequestService } from '../../core/request/request-service';
import { CalendarService } from './calendar-service';

it('keeps no entries that come late, when another child is shown already', async () => {
  const replies: ((reply: object) => void)[] = [];
  const getData = () => new Promise((resolve) => replies.push(resolve));
  TestBed.configureTestingModule({ providers: [{ provide: RequestService, useValue: { getData } }] });
  const service = TestBed.inject(CalendarService);
  const load = (learner_id: string) => service.getEventsFromDB({ learner_id }, () => true);
  // Replies are numbered in the order of the requests: 0 is the first load, 1 the second reading,
  // 2 the other child.
  const answer = (place: number, event_id: number) => replies[place]({ calendar: [{ event_id }] });

  const first = load('1');
  answer(0, 10);
  await first;
  const late = service.readAgain();
  const second = load('2');
  // Reply 2 comes before 1, so the owner has changed by the time the late one is judged.
  answer(2, 20);
  await second;
  answer(1, 11);
  await late;
  expect(service.currentEvents).toMatchObject([{ event_id: 20 }]);
  expect(service.entriesOf({ learner_id: '1' })).toBeNull();
});
