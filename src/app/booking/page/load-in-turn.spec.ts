import { TestBed } from '@angular/core/testing';
import { markTold } from '../../core/faults/faults';
import { loadInTurn } from './load-in-turn';

describe('loadInTurn', () => {
  it('sends only the latest choice once the present load has ended, even in a failure', async () => {
    const sent: [string, boolean][] = [];
    const loads: ReturnType<typeof loadInTurn<string>> = TestBed.runInInjectionContext(() =>
      loadInTurn(async (day: string) => {
        await Promise.resolve();
        sent.push([day, loads.isRunning]);
        if (day === 'Monday') throw markTold(new Error('Refused'));
      }),
    );
    await Promise.all(['Monday', 'Tuesday', 'Wednesday'].map((day) => loads.ask(day)));
    expect(sent).toEqual([
      ['Monday', true],
      ['Wednesday', true],
    ]);
    expect(loads.isRunning).toBe(false);
  });
});
