import { ComponentFixture, TestBed } from '@angular/core/testing';
import { markTold } from '../../../core/faults/faults';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { EditedReportCard, ReportCardDay } from '../report-card-record';
import { BReportCard } from './b-report-card';

const day = (date: string, ...lessons: string[]): ReportCardDay => ({
  date,
  classes: lessons.map((label, index) => ({
    event_instance_id: index,
    label,
    targets: [{ target_type_id: 1, achieved: false }],
  })),
});

describe('BReportCard', () => {
  let fixture: ComponentFixture<BReportCard>;
  const save = vi.fn<(edited: EditedReportCard) => Promise<unknown>>();

  function open(days: ReportCardDay[], inputs: object = {}): HTMLElement {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 10, 11, 9) });
    TestBed.inject(BehaviourDataService).behaviourAchievementLookups = {
      behaviour_types: [{ id: 3, description: 'Loud' }],
    };
    fixture = TestBed.createComponent(BReportCard);
    const card = { id: 7, start_date: '', end_date: '', behaviour_incident_type_id: '3', days };
    const all = { reportCard: { learner: { forename: 'Amara', surname: 'Obi' }, card }, save, ...inputs };
    for (const [name, value] of Object.entries(all)) fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
    return fixture.nativeElement;
  }

  afterEach(() => vi.useRealTimers());

  const steps = () => [...fixture.nativeElement.querySelectorAll('.icon-button')] as HTMLButtonElement[];
  const shown = () => [
    fixture.nativeElement.querySelector('strong').textContent,
    ...steps().map(({ ariaDisabled }) => ariaDisabled !== 'true'),
  ];
  function press(button: HTMLElement): void {
    button.click();
    fixture.detectChanges();
  }

  it.each<[ReportCardDay[], (string | boolean)[]]>([
    [
      [day('09/11/2026'), day('10/11/2026', 'Art'), day('11/11/2026', 'Art')],
      ['11/11/2026', true, false],
    ],
    [
      [day('02/11/2026', 'Art'), day('03/11/2026', 'Art')],
      ['02/11/2026', false, true],
    ],
    [[day('11/11/2026', 'Art')], ['11/11/2026', false, false]],
    [[day('11/11/2026')], ['', false, false]],
  ])('opens on today, or on the first day with lessons: %#', (days, expected) => {
    const element = open(days);
    expect(shown()).toEqual(expected);
    expect(element.textContent).toContain('Loud');
    expect(element.querySelector('t-report-card') !== null).toBe(expected[0] !== '');
  });

  it('keeps what was ticked while the days change, and lets go of the button when saving fails', async () => {
    const days = [day('10/11/2026', 'Art'), day('11/11/2026', 'Art')];
    const element = open(days);
    press(element.querySelector('input')!);
    press(steps()[0]);
    expect(element.querySelector('input')!.checked).toBe(false);
    press(steps()[1]);
    expect(element.querySelector('input')!.checked).toBe(true);
    expect(days[1].classes![0].targets![0].achieved).toBe(false);

    let refuse!: () => void;
    save.mockReturnValueOnce(new Promise((_resolve, reject) => (refuse = () => reject(markTold({})))));
    const main = element.querySelector<HTMLButtonElement>('._main')!;
    press(main);
    expect(main.getAttribute('aria-disabled')).toBe('true');
    refuse();
    await fixture.whenStable();
    fixture.detectChanges();
    expect(main.getAttribute('aria-disabled')).toBeNull();
    const edited = save.mock.lastCall![0];
    expect(edited.reportCardId).toBe(7);
    expect(edited.days[1].classes![0].targets![0].achieved).toBe(true);
  });

  it('ticks the target of its column, in whichever order a lesson names them', () => {
    const [first, second, third] = [[1, 2], [2, 1], [3]].map((ids, id) => ({
      event_instance_id: id,
      label: `Lesson ${id}`,
      targets: ids.map((target_type_id) => ({ target_type_id })),
    }));
    const element = open([{ date: '11/11/2026', classes: [first, second, third] }]);
    const boxes = [...element.querySelectorAll('tbody tr')].map((row) =>
      [...row.querySelectorAll('td.target')].map((cell) => cell.querySelector('input')),
    );
    expect(boxes.map((row) => row.map(Boolean))).toEqual([
      [true, true, false],
      [true, true, false],
      [false, false, true],
    ]);
    press(boxes[1][0]!);
    press(element.querySelector<HTMLButtonElement>('._main')!);
    expect(save.mock.lastCall![0].days[0].classes![1].targets).toEqual([
      { target_type_id: 2 },
      { target_type_id: 1, achieved: true },
    ]);
  });

  it('offers nothing to change to those who may only read', () => {
    const element = open([day('11/11/2026', 'Art')], { readonly: true });
    expect(element.querySelector('._main')).toBeNull();
    expect(element.querySelector<HTMLInputElement>('[type=checkbox]')!.disabled).toBe(true);
    expect(element.querySelector('textarea, [type=text]')).toBeNull();
  });
});
