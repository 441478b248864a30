import { TestBed } from '@angular/core/testing';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { OVERTAKEN, markTold } from '../faults/faults';
import { Creation } from './creation';

interface Club {
  id: number;
  name: string;
  places?: number;
}

const confirm = vi.fn(async () => true);
const showErrorNotification = vi.fn();
let school: Club[];

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  vi.setTimerTickMode('nextTimerAsync');
  school = [{ id: 1, name: 'Chess' }];
  const providers = [
    { provide: ModalDefaultService, useValue: { confirm } },
    { provide: NotificationService, useValue: { showErrorNotification } },
  ];
  TestBed.configureTestingModule({ providers });
});

afterEach(() => vi.useRealTimers());

const create = (isKnown = true) =>
  TestBed.runInInjectionContext(
    () =>
      new Creation<Omit<Club, 'id'>>({
        known: () => (isKnown ? [...school] : null),
        read: async ({ name }) => school.filter((club) => club.name === name),
      }),
  );

/** The school does what it is asked for, or does not, and its answer is lost. */
const lose = (club: Omit<Club, 'id'>, isMade: boolean) => async () => {
  if (isMade) school.push({ ...club, id: school.length + 1 });
  throw markTold({ message: '', status: -1 });
};
const save = (club: Omit<Club, 'id'>) => vi.fn(async () => void school.push({ ...club, id: school.length + 1 }));

it.each([true, false])(
  'makes a record once whose answer was lost, be the others known (%s) or not',
  async (isKnown) => {
    const [creation, club, again] = [create(isKnown), { name: 'Chess' }, save({ name: 'Chess' })];
    expect(await creation.make(club, lose(club, true))).toBe(false);
    expect(await creation.make(club, again)).toBe(true);
    expect(again).not.toHaveBeenCalled();
    expect(await creation.make(club, again)).toBe(true);
    expect(again).toHaveBeenCalledOnce();
  },
);

it('sends again what has not arrived, whatever else is new', async () => {
  const [creation, club, again] = [create(), { name: 'Drama' }, save({ name: 'Drama' })];
  await creation.make(club, lose(club, false));
  school.push({ id: 7, name: 'Choir' });
  expect(await creation.make(club, again)).toBe(true);
  expect(again).toHaveBeenCalledOnce();
});

it('waits for a school that is still at work on the first try', async () => {
  const [creation, club, again] = [create(), { name: 'Drama' }, save({ name: 'Drama' })];
  await creation.make(club, lose(club, false));
  setTimeout(() => school.push({ ...club, id: 8 }), 1_000);
  expect(await creation.make(club, again)).toBe(true);
  expect(again).not.toHaveBeenCalled();
});

it('says that the first version is there when the form has changed since, and then makes a second one', async () => {
  const [creation, club, other] = [create(), { name: 'Drama' }, { name: 'Drama', places: 20 }];
  const again = save(other);
  await creation.make(club, lose(club, true));
  expect(await creation.make(other, again)).toBe(false);
  expect(showErrorNotification).toHaveBeenCalledExactlyOnceWith({ text: 'ERROR_NOTIFICATION.FIRST_VERSION_SAVED' });
  expect(again).not.toHaveBeenCalled();
  expect(await creation.make(other, again)).toBe(true);
  expect(again).toHaveBeenCalledOnce();
});

it.each([true, false])('asks before another try where nobody can look (%s)', async (isYes) => {
  const [creation, again] = [TestBed.runInInjectionContext(() => new Creation()), vi.fn()];
  confirm.mockResolvedValue(isYes);
  await creation.make({}, lose({ name: '' }, true));
  expect(await creation.make({}, again)).toBe(isYes);
  expect(again).toHaveBeenCalledTimes(isYes ? 1 : 0);
});

it('makes nothing in the next user’s name, when its own has gone while it was looking', async () => {
  const read = vi.fn().mockRejectedValue(OVERTAKEN);
  const [creation, again] = [TestBed.runInInjectionContext(() => new Creation({ read })), vi.fn()];
  expect(await creation.make({}, again)).toBe(false);
  expect(again).not.toHaveBeenCalled();
});
