import { TestBed } from '@angular/core/testing';
import { markTold } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { StatusService } from '../../core/session/status-service';
import { UserService } from '../../core/session/user-service';
import { DeviceService } from '../../ui/layout/device-service';
import { Mailbox } from './mailbox';

describe('Mailbox', () => {
  let calls: { method: string; params: unknown; answer: (reply?: object) => Promise<void>; refuse: () => void }[];
  let mailbox: Mailbox;
  let status: { new_messages: number };
  let isNarrow: boolean;

  const last = () => calls.at(-1)!;
  const ids = () => mailbox.messages.map(({ id }) => id).join('');
  const page = (messages: string, current_page = 1, total_pages = 1) => ({
    messages: [...messages].map((id) => ({ id })),
    pagination: { current_page, total_pages },
  });
  const person = (id: string, more = {}) => ({ id, forename: 'A', surname: 'B', ...more });
  const load = (_: Promise<unknown>, reply: object) => last().answer(reply);

  beforeEach(() => {
    calls = [];
    status = { new_messages: 2 };
    isNarrow = true;
    const getData = (_: string, method: string, params: unknown) =>
      new Promise((resolve, reject) => {
        const answer = (reply = {}) => new Promise<void>((settled) => (resolve(reply), setTimeout(settled)));
        calls.push({ method, params, answer, refuse: () => reject(markTold({ message: 'No' })) });
      });
    TestBed.configureTestingModule({
      providers: [
        { provide: RequestService, useValue: { getData } },
        { provide: StatusService, useValue: { status } },
        { provide: UserService, useValue: { user: { id: '1', data: person('1') } } },
        { provide: DeviceService, useValue: { isMobileScreen: () => isNarrow } },
      ],
    });
    mailbox = TestBed.inject(Mailbox);
  });

  it('marks the message that was read, once, whichever is open by then', async () => {
    isNarrow = false;
    await load(mailbox.getInboxFromDb(), page('ab'));
    void mailbox.markMessageAsRead('a');
    mailbox.openMessage('b');
    await last().answer();
    expect(calls.slice(1)).toMatchObject([{ method: 'messageMarkRead', params: { message_id: 'a' } }]);
    expect(mailbox.messages.map(({ read }) => !!read)).toEqual([true, false]);
    expect(status.new_messages).toBe(1);
  });

  it.each([
    [person('7'), { employee_id: '7' }],
    [person('1', { role: 'parent' }), { parent_id: '1' }],
    [person('7', { roles: ['Learner'] }), { learner_id: '7' }],
    [person('1'), {}],
  ])('asks for the mailbox of %j', (user, params) => {
    void mailbox.selectUser(user);
    expect(last().params).toEqual({ page: 1, per_page: 10, ...params });
  });

  it("shows only the last user's messages, and leaves one's own badge alone there", async () => {
    isNarrow = false;
    void mailbox.selectUser(person('7'));
    void mailbox.selectUser(person('8'));
    await calls[1].answer(page('b'));
    await calls[0].answer(page('a'));
    await last().answer();
    expect([mailbox.selectedUser?.id, ids(), last().method, status.new_messages]).toEqual([
      '8',
      'b',
      'messageMarkRead',
      2,
    ]);
  });

  it('keeps folder and list together when a switch fails', async () => {
    await load(mailbox.getInboxFromDb(), page('a'));
    const switching = mailbox.toggleMessagesType('sent');
    last().refuse();
    await expect(switching).rejects.toBeDefined();
    expect([mailbox.viewedMessagesType, ids(), mailbox.isLoading]).toEqual(['received', 'a', false]);
  });

  it('asks neither for the page shown nor for one while another loads', async () => {
    await load(mailbox.toggleMessagesType('sent'), page('a', 1, 9));
    for (const number of [1, 4, 3]) void mailbox.getPage(number);
    await last().answer(page('b', 4, 9));
    expect(calls.map(({ params }) => params)).toEqual([{}, { page: 4 }]);
    expect(mailbox.visiblePages).toEqual([2, 3, 4, 5]);
  });

  it('opens nothing when it is read again, as on a new day', async () => {
    isNarrow = false;
    await load(mailbox.getInboxFromDb(), page(''));
    await load(mailbox.readAgain(), page('ab'));
    expect([ids(), mailbox.selectedMessage, calls.length]).toEqual(['ab', null, 2]);
  });

  it('turns back a page when its only message leaves the archive', async () => {
    await load(mailbox.showArchive(true), page('a', 2, 2));
    await load(mailbox.messageArchive('a'), {});
    expect(calls.slice(1).map(({ params }) => params)).toEqual([
      { message_id: 'a', archived: false },
      { page: 1, per_page: 10, archived: true },
    ]);
  });

  it("loads the viewed user's sent folder after a message was stopped", async () => {
    await load(mailbox.selectUser(person('7')), page(''));
    await load(mailbox.toggleMessagesType('sent'), page('a'));
    await load(mailbox.messageAbort('a'), {});
    expect(last()).toMatchObject({ method: 'outbox', params: { employee_id: '7' } });
  });

  it('reads the folder again when a message could not be stopped: it has gone out, or was stopped before', async () => {
    isNarrow = false;
    await load(mailbox.toggleMessagesType('sent'), page('abc', 2, 3));
    mailbox.openMessage('b');
    for (const [left, open] of [
      ['abc', 'b'],
      ['ac', 'a'],
    ]) {
      const stopping = expect(mailbox.messageAbort('b')).rejects.toBeDefined();
      last().refuse();
      await expect.poll(() => last()).toMatchObject({ method: 'outbox', params: { page: 2 } });
      await last().answer(page(left, 2, 3));
      await stopping;
      expect([ids(), mailbox.selectedMessage?.id]).toEqual([left, open]);
    }
  });

  it("opens a pushed message in one's own mailbox, on a phone too", async () => {
    await load(mailbox.selectUser(person('7')), page(''));
    await load(mailbox.showArchive(true), page(''));
    await load(mailbox.getInboxFromDb({ newMessageId: 'b' }), page('ab'));
    expect(calls[2].params).toEqual({ page: 1, per_page: 10, newMessageId: 'b' });
    expect([mailbox.ownMailbox(), mailbox.archived, mailbox.selectedMessage?.id]).toEqual([true, false, 'b']);
  });
});
