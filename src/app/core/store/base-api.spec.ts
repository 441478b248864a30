import { FakeServer, json } from '../../../testing/fake-server';
import { appStore } from './app-store';
import { baseApi } from './base-api';
import { registerServiceBridge } from './service-bridge';
import { resetStoreAction } from './store-feed';

const toast = vi.fn();
const showPreloader = vi.fn();
const hidePreloader = vi.fn();
let server: FakeServer;

const lessons = baseApi.injectEndpoints({
  endpoints: (build) => ({
    lessons: build.query<{ count: number }, string>({
      query: (day) => ({
        methodName: 'Quorvel.Lessons',
        data: { day },
        demoUrl: './jsons/lessons.json',
        preloader: true,
      }),
    }),
  }),
});

const ask = (day = 'monday') => appStore.dispatch(lessons.endpoints.lessons.initiate(day));

beforeEach(() => {
  vi.clearAllMocks();
  sessionStorage.setItem('aToken', '"token"');
  sessionStorage.setItem('schoolUrl', '"https://school.test/api/"');
  sessionStorage.removeItem('demoMode');
  appStore.dispatch(resetStoreAction());
  server = new FakeServer().on('Quorvel.Lessons', { count: 4 });
  registerServiceBridge({ showErrorNotification: toast, showPreloader, hidePreloader });
});

afterEach(() => vi.unstubAllGlobals());

it('asks the school once for all who read the answer, and again when nobody does any more', async () => {
  const [first, second] = [ask(), ask()];
  expect((await first).data).toMatchObject({ count: 4 });
  await second;
  expect(server.calls).toHaveLength(1);
  expect(server.calls[0]).toMatchObject({
    url: 'https://school.test/api/?method=Quorvel.Lessons',
    params: { day: 'monday' },
    headers: { Authorization: 'Bearer token', 'X-API-Method': 'Quorvel.Lessons' },
  });
  first.unsubscribe();
  second.unsubscribe();
  const kept = () => lessons.endpoints.lessons.select('monday')(appStore.getState() as never);
  await vi.waitUntil(() => kept().isUninitialized);
  await ask();
  expect(server.calls).toHaveLength(2);
  expect(showPreloader).toHaveBeenCalledTimes(2);
  expect(hidePreloader).toHaveBeenCalledTimes(2);
});

it('reads the demo file in the demo', async () => {
  sessionStorage.setItem('demoMode', 'true');
  server.on('./jsons/lessons.json', { count: 1 });
  expect((await ask()).data).toMatchObject({ count: 1 });
});

it.each([
  ['a refusal', () => json({ result: { success: false, error: 'Closed' } }), 'Closed'],
  ['a reply without a result', () => json({}), 'Unknown error'],
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), 'Failed to fetch'],
])('tells of %s, once, and gives the error', async (_name, answer, message) => {
  server.on('Quorvel.Lessons', answer);
  expect((await ask('tuesday')).error).toMatchObject({ data: message });
  expect(toast).toHaveBeenCalledOnce();
  expect(toast.mock.calls[0][0].params).toEqual({ ERROR_MESSAGE: message });
  expect(hidePreloader).toHaveBeenCalledOnce();
});
