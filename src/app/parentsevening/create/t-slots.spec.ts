import { TestBed } from '@angular/core/testing';
import { LanguageService } from '../../core/i18n/language-service';
import { TSlots } from './t-slots';

function draw(inputs: Record<string, unknown>) {
  TestBed.configureTestingModule({
    providers: [{ provide: LanguageService, useValue: { translate: (key: string) => key } }],
  });
  const fixture = TestBed.createComponent(TSlots);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  const all = (selector: string) => [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector)];
  const press = (index: number) => {
    all('button')[index].click();
    fixture.detectChanges();
  };
  return { press, slots: () => all('li').map((slot) => slot.textContent.trim()) };
}

describe('t-slots', () => {
  const start_time = new Date('2026-11-19T00:00:00Z');

  it('unfolds one session at a time', () => {
    const sessions = [['16:00', '16:10'], ['17:00']].map((slots) => ({ start_time, slots }));
    const { press, slots } = draw({ sessions, isToggle: true });
    const after = (index: number) => (press(index), slots());
    expect([slots(), after(0), after(1), after(1)]).toEqual([[], ['16:00', '16:10'], ['17:00'], []]);
  });

  it("marks booked slots while booking, and hands a slot over with its session's family", () => {
    const select = vi.fn();
    const free = { start_time: '16:10' };
    const session = {
      start_time,
      learner_id: '1',
      parent_id: '2',
      slots: [{ start_time: '16:00', learner_id: '7' }, free],
    };
    const { press, slots } = draw({ sessions: [session], isBooking: true, select });
    expect(slots()).toEqual([expect.stringMatching(/16:00\s*EVENT.BOOKED/), '16:10']);
    press(1);
    expect(select).toHaveBeenCalledExactlyOnceWith({ slot: free, learner_id: '1', parent_id: '2' });
  });
});
