/*
 * Checks which appointments are still offered as the clock runs, and how long the wait is after
 * each kind of disconnection.
 */
import { VideoAppointment } from '../services/evening-records';
import { ServerClock, actualAppointments, afterDisconnection } from './call-rules';

describe("a call's rules", () => {
  afterEach(() => vi.useRealTimers());

  it("offers what has time left by the server's clock, but for the one that was ended", () => {
    // The device's clock is years ahead of the server's, so only the difference that setTo stores
    // can give the right result.
    vi.useFakeTimers({ now: new Date('2031-03-30T00:59:00Z') });
    const clock = new ServerClock();
    clock.setTo('2026-11-09 17:00:00');
    const ending = (time: string, name = 'Ada') =>
      ({ end_time: `2026-11-09 ${time}`, parent: { name } }) as VideoAppointment;
    const all = [ending('17:10:00'), ending('17:10:00', 'Ben'), ending('17:00:06'), ending('16:00:00'), ending('')];
    // The members stand in another order than in `ending`, yet this must match the first entry.
    const left = { parent: { name: 'Ada' }, end_time: '2026-11-09 17:10:00' };
    expect(actualAppointments(all, undefined, clock)).toEqual(all.slice(0, 3));
    // The third entry had 6,000 ms left, above the limit of 5,500; now it has exactly 5,500 and
    // drops out.
    vi.advanceTimersByTime(500);
    expect(actualAppointments(all, left, clock)).toEqual([all[1]]);
  });

  it.each([
    [false, undefined, 5_000, 'DISCONNECTED'],
    [true, undefined, 0, 'DISCONNECTED'],
    [false, 20_104, 5_000, 'DISCONNECTED'],
    [false, 53_000, 15_000, 'DISCONNECTED'],
    [true, 53_999, 15_000, 'DISCONNECTED'],
    [false, 53_205, 30_000, 'VIDEO_DISCONNECTED_ONE_PLACE'],
  ])('waits after a disconnection (own: %s, code %s)', (isOwn, code, wait, text) => {
    expect(afterDisconnection(isOwn, code)).toEqual({ wait, text: `ERROR_NOTIFICATION.${text}` });
  });
});
