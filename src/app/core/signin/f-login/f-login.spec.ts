import { ComponentFixture, TestBed } from '@angular/core/testing';
import { StateService, UIRouter, UIRouterGlobals } from '@uirouter/core';
import { FakeServer } from '../../../../testing/fake-server';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { RequestService } from '../../request/request-service';
import { ConfigService } from '../../session/config-service';
import { EducationalRecord, EducationalsService } from '../educationals-service';
import { LinkAccountRecord, LoginService } from '../login-service';
import { FLogin } from './f-login';

const api = 'https://larkfield.quorvel.example/api/';
const saved: EducationalRecord = {
  username: 'ada',
  serverUrl: 'https://saved.quorvel.example/api/',
  schoolId: 7,
  name: 'Saved School',
  user: { forename: 'Ada', surname: 'Okafor' },
};
const toast = vi.fn();
const go = vi.fn();
let server: FakeServer;
let form: ComponentFixture<FLogin>;

beforeEach(() => {
  toast.mockReset();
  go.mockReset();
  server = new FakeServer()
    .on('School.FromCode', { school: { server: api, school_id: 12 } })
    .on('Quorvel.SchoolDetails', ({ establishment_id: id }) => ({ establishment: { id, name: `School ${id}` } }))
    .on('Quorvel.Login', { authtoken: 'token' })
    .on('Quorvel.LoginContext', {
      user: { id: '9', establishment_id: 12, forename: 'Ada', surname: 'Okafor', username: 'ada', types: ['learner'] },
      establishment: { name: 'Larkfield' },
    });
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: toast, closeAll: () => undefined } },
      { provide: StateService, useValue: { go } },
      { provide: UIRouter, useValue: { stateService: { go }, globals: { current: {} } } },
      { provide: UIRouterGlobals, useValue: { current: {} } },
    ],
  });
  TestBed.inject(RequestService).setUrlForMainApi(api);
});

afterEach(() => vi.unstubAllGlobals());

function open(settings: Partial<ConfigService>, linkAccount?: LinkAccountRecord): void {
  Object.assign(TestBed.inject(ConfigService), settings);
  form = TestBed.createComponent(FLogin);
  form.componentRef.setInput('linkAccount', linkAccount);
  form.detectChanges();
}

const field = (name: string) => form.nativeElement.querySelector(`input[name=${name}]`) as HTMLInputElement | null;
const fields = () =>
  [...form.nativeElement.querySelectorAll('input')].map((input: HTMLInputElement) => input.name || input.type);

function fill(values: Record<string, string>): void {
  for (const [name, value] of Object.entries(values)) {
    field(name)!.value = value;
    field(name)!.dispatchEvent(new Event('input'));
  }
}

async function submit(): Promise<void> {
  const { componentInstance } = form;
  form.nativeElement.querySelector('form').dispatchEvent(new Event('submit', { cancelable: true }));
  await vi.waitUntil(() => !componentInstance.signingIn.isRunning && !componentInstance.checkingCode.isRunning);
  form.detectChanges();
}

const school = {
  id: 12,
  name: 'Larkfield',
  idp_login: { google: 'https://idp.example/', microsoftonline: 'javascript:1' },
};
const link = { provider: 'squid', reference: 'once' };

it.each([
  ['a server of one school', { schoolEnv: school }, undefined, ['username', 'password', 'checkbox'], 1],
  ['a server of several schools', { isMultiSchoolServer: true }, undefined, ['school-code'], 0],
  ['a phone', { isPhoneShellEnv: true }, undefined, ['school-code'], 0],
  ['a school with single sign-on only', { schoolEnv: { ...school, idp_only: true } }, undefined, ['checkbox'], 1],
  ['linking an account', { schoolEnv: school, isMultiSchoolServer: true }, link, ['username', 'password'], 0],
])('asks for what is needed: %s', (_name, settings, linkAccount, expected, providers) => {
  open(settings, linkAccount);
  expect(fields()).toEqual(expected);
  expect(form.nativeElement.querySelectorAll('a')).toHaveLength(providers);
});

it('goes from the code to the form, and signs in to that school', async () => {
  open({ isMultiSchoolServer: true });
  await submit();
  expect(toast).toHaveBeenCalledWith({ text: 'FORM_FIELD.FILL_FIELD' });
  fill({ 'school-code': 'ABC' });
  await submit();
  expect(form.nativeElement.textContent).toContain('School 12');
  fill({ username: ' ada ', password: 'secret ' });
  await submit();
  const { params } = server.callsOf('Quorvel.Login')[0];
  expect(params).toMatchObject({ username: 'ada', password: 'secret ', establishment_id: 12 });
  expect(go).toHaveBeenCalledWith('home', {}, expect.anything());
  expect(localStorage.getItem('educationals')).toBeNull();
});

it('stays at the code while nobody knows it', async () => {
  server.refuse('School.FromCode', 'Unknown code');
  open({ isMultiSchoolServer: true });
  fill({ 'school-code': 'NOPE' });
  await submit();
  expect(field('school-code')!.value).toBe('NOPE');
  expect(toast).toHaveBeenCalledOnce();
});

it('sends one request for two quick taps, and keeps everything after a refusal', async () => {
  open({ schoolEnv: school });
  await submit();
  expect(toast).toHaveBeenCalledWith({ text: 'FORM_FIELD.FILL_FIELDS' });
  expect(server.calls).toEqual([]);

  server.refuse('Quorvel.Login', 'Wrong password');
  fill({ username: 'ada', password: 'wrong' });
  await Promise.all([submit(), submit()]);
  expect(server.callsOf('Quorvel.Login')).toHaveLength(1);
  expect([field('username')!.value, field('password')!.value]).toEqual(['ada', 'wrong']);
  expect(form.nativeElement.querySelectorAll('[aria-invalid]')).toHaveLength(2);
  expect(form.nativeElement.textContent).toContain('Wrong password');
  expect(go).not.toHaveBeenCalled();
});

it('rests until home has come', async () => {
  let arrive!: () => void;
  go.mockReturnValue(new Promise<void>((resolve) => (arrive = resolve)));
  open({ schoolEnv: school });
  fill({ username: 'ada', password: 'secret' });
  const first = submit();
  await vi.waitUntil(() => go.mock.calls.length);
  const second = submit();
  arrive();
  await Promise.all([first, second]);
  expect(server.callsOf('Quorvel.Login')).toHaveLength(1);
});

it('signs in to a saved school at its own address, and moves it to the top', async () => {
  const other = { ...saved, username: 'ben' };
  localStorage.setItem('educationals', JSON.stringify([other, saved]));
  open({ schoolEnv: school });
  await TestBed.inject(LoginService).switchToSelectedEducationalState(saved);
  form.detectChanges();
  await form.whenStable();
  expect(field('username')!.value).toBe('ada');
  fill({ password: 'secret' });
  await submit();
  const [login] = server.callsOf('Quorvel.Login');
  expect(login.url).toContain(saved.serverUrl);
  expect(login.params['establishment_id']).toBe(7);
  expect(sessionStorage.getItem('schoolUrl')).toBe(JSON.stringify(saved.serverUrl));
  expect(TestBed.inject(EducationalsService).educationals.map(({ username }) => username)).toEqual(['ada', 'ben']);
});

it('links the account of a provider without saving the school', async () => {
  open({ schoolEnv: school }, link);
  TestBed.inject(EducationalsService).setIDPEducationalFlag();
  fill({ username: 'ada', password: 'secret' });
  await submit();
  expect(server.callsOf('Quorvel.Login')[0].params).toMatchObject({ establishment_id: 12, link_account: link });
  expect(localStorage.getItem('educationals')).toBeNull();
});
