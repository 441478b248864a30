import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { FakeServer } from '../../../testing/fake-server';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { RequestService } from '../request/request-service';
import { ConfigService } from '../session/config-service';
import { LoginContext } from '../session/login-context';
import { PHONE_SHELL } from '../shell/phone-shell';
import { EducationalRecord, EducationalsService, SignedInSchool } from './educationals-service';

const server = 'https://larkfield.quorvel.example/api/';
const toast = vi.fn();
let fake: FakeServer;
let credentials: Map<string, string>;

beforeEach(() => {
  toast.mockReset();
  fake = new FakeServer().on('Quorvel.SchoolDetails', { establishment: { id: 12, name: 'Larkfield' } });
  credentials = new Map();
});

afterEach(() => vi.unstubAllGlobals());

function createService({ onPhone = false } = {}): EducationalsService {
  const store = {
    get: async (key: string) => credentials.get(key) ?? null,
    set: async (key: string, secret: string) => void credentials.set(key, secret),
    remove: async (key: string) => void credentials.delete(key),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: toast } },
      { provide: UIRouter, useValue: { stateService: { go: () => undefined } } },
      { provide: PHONE_SHELL, useValue: onPhone ? { platformId: 'android', credentials: store } : null },
    ],
  });
  TestBed.inject(ConfigService).isPhoneShellEnv = onPhone;
  return TestBed.inject(EducationalsService);
}

interface Differences {
  username?: string;
  schoolId?: string | number | null;
  server?: string;
}

function signedIn(more: Differences = {}): SignedInSchool {
  const { username = 'ada', schoolId = 12 } = more;
  return {
    username,
    password: 'secret',
    schoolCodeDetails: { school: { server: more.server ?? server, school_id: schoolId } },
    userData: {
      user: { forename: 'Ada', surname: 'Okafor', username, remember_password_permitted: true },
      establishment: { name: 'Larkfield' },
    } as LoginContext,
  };
}

const stored = () => JSON.parse(localStorage.getItem('educationals') ?? '[]') as EducationalRecord[];

describe('a school code', () => {
  it('leads to the school and its details', async () => {
    const service = createService();
    fake.on('School.FromCode', { school: { server, school_id: '12' } });
    const lookup = await service.initSchoolByCode('ABC');
    expect(lookup?.schoolResponse?.school.school_id).toBe('12');
    expect(TestBed.inject(RequestService).APIUrl).toBe(server);
    expect(TestBed.inject(ConfigService).schoolEnv?.name).toBe('Larkfield');
    expect(fake.callsOf('Quorvel.SchoolDetails')[0].params).toMatchObject({ establishment_id: 12, from_app: false });
  });

  it('that leads to an unsafe address is refused, and says so', async () => {
    const service = createService();
    fake.on('School.FromCode', { school: { server: 'http://larkfield.quorvel.example/api/', school_id: 12 } });
    await expect(service.initSchoolByCode('ABC')).rejects.toThrow();
    expect(toast).toHaveBeenCalledWith({ text: 'ERROR_NOTIFICATION.UNSAFE_SCHOOL_ADDRESS' });
    expect(fake.callsOf('Quorvel.SchoolDetails')).toEqual([]);
  });

  it.each([
    { onPhone: false, asks: true },
    { onPhone: true, asks: false },
  ])('that leads elsewhere asks first: $asks, on a phone: $onPhone', async ({ onPhone, asks }) => {
    const service = createService({ onPhone });
    const modals = TestBed.inject(ModalDefaultService);
    fake.on('School.FromCode', { school: { server: 'https://evil-quorvel.example/api/', school_id: 12 } });
    const lookup = service.initSchoolByCode('ABC');
    if (asks) {
      await vi.waitFor(() => expect(modals.id).toBe('modal-confirm'));
      expect(fake.callsOf('Quorvel.SchoolDetails')).toEqual([]);
      modals.scope.cancel();
    }
    expect((await lookup)?.detailsResponse.establishment.id).toBe(12);
    expect(modals.length).toBe(0);
  });
});

it('takes a server without details for one of several schools, until it answers', async () => {
  const service = createService();
  fake.refuse('Quorvel.SchoolDetails', 'Which school?');
  expect(await service.getSchoolDetails({})).toBeUndefined();
  expect(TestBed.inject(ConfigService).isMultiSchoolServer).toBe(true);
  expect(toast).not.toHaveBeenCalled();

  fake.on('Quorvel.SchoolDetails', { establishment: { id: 12, name: 'Larkfield' } });
  await service.getSchoolDetails({ establishment_id: 12 });
  expect(TestBed.inject(ConfigService).isMultiSchoolServer).toBe(true);
  await service.getSchoolDetails({});
  expect(TestBed.inject(ConfigService).isMultiSchoolServer).toBe(false);
});

it('does not take a device without a network for a server of several schools', async () => {
  const service = createService();
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  fake.on('Quorvel.SchoolDetails', () => Promise.reject(new TypeError('Failed to fetch')));
  await service.getSchoolDetails({});
  expect(service.isSilent).toBe(true);
  onLine.mockRestore();
});

const record = {
  username: 'ada',
  serverUrl: server,
  schoolId: '1',
  name: 'First',
  user: { forename: '', surname: '' },
};

it('drops the details of a school that another choice has overtaken', async () => {
  const service = createService();
  let answer!: (details: object) => void;
  fake.on('Quorvel.SchoolDetails', ({ establishment_id: id }) =>
    id === 1 ? new Promise((resolve) => (answer = resolve)) : { establishment: { id, name: 'Second' } },
  );
  const first = service.selectEducational(record);
  await vi.waitUntil(() => answer);
  await service.selectEducational({ ...record, schoolId: '2', name: 'Second' });
  answer({ establishment: { id: 1, name: 'First' } });
  expect(await first).toBe(false);
  expect(service.currentEducational?.name).toBe('Second');
  expect(TestBed.inject(ConfigService).schoolEnv?.name).toBe('Second');
});

it('sends no password to a school whose code is answered after another one was chosen', async () => {
  const service = createService({ onPhone: true });
  let answer!: (found: object) => void;
  fake.on('School.FromCode', () => new Promise((resolve) => (answer = resolve)));
  const byCode = service.initSchoolByCode('ABC');
  await vi.waitUntil(() => answer);
  await service.selectEducational(record);
  answer({ school: { server: 'https://late.quorvel.example/api/', school_id: 12 } });
  expect(await byCode).toBeUndefined();
  expect(TestBed.inject(RequestService).APIUrl).toBe(server);
});

it("goes back to the page's own school when a saved one is given up, answered or not", async () => {
  const service = createService();
  const own = 'https://own.quorvel.example/api/';
  const requestService = TestBed.inject(RequestService);
  const configService = TestBed.inject(ConfigService);
  requestService.setUrlForMainApi(own);
  configService.schoolEnv = { id: 3, name: 'Own' };
  for (const isAnswered of [true, false]) {
    const chosen = service.selectEducational(record);
    if (isAnswered) await chosen;
    expect(requestService.APIUrl).toBe(server);
    service.deselectEducational();
    await chosen;
    expect([requestService.APIUrl, configService.schoolEnv?.name]).toEqual([own, 'Own']);
  }

  fake.refuse('Quorvel.SchoolDetails', 'Closed.');
  await service.selectEducational(record);
  expect(configService.schoolEnv).toBeNull();
  service.deselectEducational();
  expect(configService.isMultiSchoolServer).toBeFalsy();
});

describe('saved schools', () => {
  it.each<[string, Differences, number]>([
    ['the same user at the same school', {}, 1],
    ['the id as text', { schoolId: '12' }, 1],
    ['a record without an id, by name', { schoolId: null }, 1],
    ['another user', { username: 'ben' }, 2],
    ['another school on the server', { schoolId: 13 }, 2],
    ['another server', { server: 'https://other.quorvel.example/api/' }, 2],
  ])('keep one of %s', async (_name, second, count) => {
    const service = createService();
    await service.saveEducational(signedIn(), true);
    await service.saveEducational(signedIn(second), true);
    expect(stored()).toHaveLength(count);
    expect(stored()[0].username).toBe(second.username ?? 'ada');
  });

  it('lend their id to a record of the same name without one', async () => {
    const service = createService();
    await service.saveEducational(signedIn(), true);
    await service.saveEducational(signedIn({ username: 'ben', schoolId: null }), true);
    expect(stored().map(({ schoolId }) => schoolId)).toEqual([12, 12]);
  });

  it('keep what another tab has saved or removed meanwhile', async () => {
    const service = createService();
    const names = () => stored().map(({ username }) => username);
    await service.saveEducational(signedIn(), true);
    localStorage.setItem('educationals', JSON.stringify([...stored(), { ...record, username: 'cleo' }]));
    await service.saveEducational(signedIn({ username: 'ben' }), true);
    expect(names()).toEqual(['ben', 'ada', 'cleo']);
    localStorage.setItem('educationals', JSON.stringify(stored().slice(0, 2)));
    await service.removeEducational(service.educationals[0]);
    expect(names()).toEqual(['ada']);
  });

  it('grow only when the user wants it, once for each flag', async () => {
    const service = createService();
    await service.saveEducational(signedIn());
    expect(stored()).toEqual([]);
    service.setIDPEducationalFlag();
    await service.saveEducational(signedIn());
    await service.saveEducational(signedIn({ username: 'ben' }));
    expect(stored().map(({ username }) => username)).toEqual(['ada']);
  });

  it('never hold the password, which only the phone remembers', async () => {
    const service = createService({ onPhone: true });
    await service.saveEducational(signedIn(), true);
    expect(localStorage.getItem('educationals')).not.toContain('secret');
    expect(await service.getRememberedPassword(service.educationals[0])).toBe('secret');

    await service.replaceRememberedPasswords('ada', '12', 'changed');
    await service.replaceRememberedPasswords('ada', '13', 'elsewhere');
    expect([...credentials.values()]).toEqual(['changed']);

    await service.removeEducational(service.educationals[0]);
    expect([stored(), credentials.size]).toEqual([[], 0]);
  });

  it('give up the passwords that an earlier version left in them', async () => {
    const old = { username: 'ada', serverUrl: server, schoolId: 12, name: 'Larkfield', user: {}, password: 'secret' };
    localStorage.setItem('educationals', JSON.stringify([old]));
    const service = createService({ onPhone: true });
    expect(localStorage.getItem('educationals')).not.toContain('secret');
    expect(await service.getRememberedPassword(service.educationals[0])).toBe('secret');
  });

  it.each(['{"username":', '{"username":"ada"}', '[null, {"username":"ada"}]', '[{"username":"ada","serverUrl":"x"}]'])(
    'survive %s in their place',
    (text) => {
      localStorage.setItem('educationals', text);
      expect(createService().educationals).toEqual([]);
    },
  );
});
