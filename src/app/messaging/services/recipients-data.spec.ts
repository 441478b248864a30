import { generateMessageModel } from './message-model';
import { filterRecipientsButtons } from './recipient-buttons';
import { MessageRecipient, getRecipientsAvailability, sortIdsByRole } from './recipient-records';
import { RecipientsData } from './recipients-data';

const people = (...ids: string[]): MessageRecipient[] => ids.map((id) => ({ id, email: `${id}@example.org` }));
const ticks = (data: RecipientsData) => data.recipients.map((one) => `${one.id} ${data.getRecipientState(one)}`);
const emailData = (selectAll: boolean) => Object.assign(new RecipientsData(), { messageType: 'email', selectAll });

it.each([
  [{ email: 'a@b' }, ['email']],
  [{ email: '', email_available: true }, ['email']],
  [{ mobile_phone: '07700' }, ['sms', 'push | sms']],
  [{ phone_available: true, app_active: '0' }, ['sms', 'push | sms']],
  [{ app_active: 60 }, ['push', 'push | sms']],
  [{ phone: '01632', app_active: null }, []],
])('reaches %o by %o', (fields, channels) => {
  const all = ['email', 'sms', 'push', 'push | sms', 'pigeon'];
  expect(all.filter((type) => getRecipientsAvailability({ id: '1', ...fields }, type).status)).toEqual(channels);
});

it('sorts ids by role, each person once and staff under their first role', () => {
  const chosen = [
    '1 Learner',
    '1 Leaver',
    '2 HOY',
    '2 Teacher',
    '3 Employee',
    '3 Form Tutor',
    '1 Parent',
    '1 Parent',
    '9 Cook',
  ];
  const records = chosen.map((text) => ({ id: text[0], role: text.slice(2) }));
  expect(sortIdsByRole([...records, { id: '1', role: 'Other', groupType: 'parent' }])).toEqual({
    learners: ['1'],
    teachers: ['3'],
    form_tutors: ['2'],
    parents: ['1'],
    admin_user_group: { employee_ids: [], learner_ids: [], parent_ids: ['1'] },
  });
});

it('offers the buttons whose type the user may write to', () => {
  const keysFor = (allowed: unknown) =>
    filterRecipientsButtons(['hoy', 'leavers', 'employees', 'parents'], allowed).map(({ key }) => key);
  expect(keysFor(['teachers', 'learners'])).toEqual(['leavers', 'employees']);
  expect(keysFor(undefined)).toEqual([]);
});

it('ticks new candidates with select-all, keeps what was unticked, and takes ticks away with their role', () => {
  const data = emailData(true);
  data.addRecipients([...people('1', '2'), { id: '3' }], 'Teacher', '');
  data.selectRecipient(data.recipients[0]);
  data.selectRecipient(data.recipients[2]);
  data.addRecipients(people('2', '4'), 'HOY', '');
  expect(ticks(data)).toEqual(['1 unchecked', '2 checked', '3 warning', '2 checked', '4 checked']);
  expect(data.getAvailableRecipientsNumber()).toBe(2);
  data.removeRecipients('HOY');
  expect(data.getRecipientsIds()).toMatchObject({ teachers: ['2'], form_tutors: [] });
});

it.each([true, false])('with select-all %s knows whether somebody was ticked or unticked by hand', (selectAll) => {
  const data = emailData(selectAll);
  data.addRecipients(people('1', '2'), 'Parent', '');
  const seen = [data.isChosenByHand];
  for (let press = 0; press < 2; press++) {
    data.selectRecipient(data.recipients[0]);
    seen.push(data.isChosenByHand);
  }
  expect(seen).toEqual([false, true, false]);
});

it.each([
  [true, ['2']],
  [false, []],
])('with select-all %s a change of channel leaves %o chosen, and the way back all ticks', (selectAll, parents) => {
  const data = emailData(false);
  data.addRecipients([...people('1'), { id: '2', mobile_phone: '07700' }], 'Parent', '');
  data.selectRecipient(data.recipients[0]);
  data.selectAll = selectAll;
  data.setMessageType('sms');
  expect([data.getRecipientsIds().parents, data.getAvailableRecipientsNumber()]).toEqual([parents, parents.length]);
  expect(data.isRecipientsExist()).toBe(selectAll);
  data.setMessageType('email');
  expect(data.getRecipientsIds().parents).toEqual(['1']);
});

it('keeps who was unticked by hand, on every channel and in a new list, and ticks who was out of reach', () => {
  const parents = () => [
    ...people('1', '2').map((one) => ({ ...one, mobile_phone: '07700' })),
    { id: '3', phone_available: true },
  ];
  const data = emailData(true);
  data.addRecipients(parents(), 'Parent', '');
  data.selectRecipient(data.recipients[0]);
  const after = (step: () => void) => (step(), ticks(data));
  expect(after(() => data.setMessageType('sms'))).toEqual(['1 unchecked', '2 checked', '3 checked']);
  expect(after(() => data.setMessageType('email'))).toEqual(['1 unchecked', '2 checked', '3 warning']);
  data.removeRecipients('Parent');
  expect(after(() => data.addRecipients(parents(), 'Parent', ''))).toEqual(['1 unchecked', '2 checked', '3 warning']);
  expect(after(() => data.setSelectAll(true))).toEqual(['1 checked', '2 checked', '3 warning']);
});

it("lists groups' members last and once, with the ticks that they had", () => {
  const data = emailData(false);
  data.userGroups = [
    { id: 'a', name: 'First aiders', type: 'employee', isSelected: true, recipients: people('1', '2') },
    { id: 'b', name: 'Choir', type: 'employee', isSelected: true, recipients: people('2', '3') },
    { id: 'c', name: 'Governors', type: 'parent', recipients: people('4') },
  ];
  data.addUserGroupsRecipients();
  data.selectRecipient(data.recipients[1]);
  data.addRecipients(people('1'), 'Teacher', '');
  expect(ticks(data)).toEqual(['1 unchecked', '2 checked', '3 unchecked']);
  expect(data.recipients.map(({ role }) => role)).toEqual(['Teacher', 'Other', 'Other']);
  data.removeRecipients('Teacher');
  expect(ticks(data)).toEqual(['1 unchecked', '2 checked', '3 unchecked']);
});

it.each([true, false])(
  'keeps the tick of a member who moves between a group and a list, select-all %s',
  (selectAll) => {
    const data = emailData(selectAll);
    data.userGroups = [{ id: 'c', name: 'Governors', type: 'parent', isSelected: true, recipients: people('1', '2') }];
    data.addUserGroupsRecipients();
    const press = (id: string) => data.selectRecipient(data.recipients.find((one) => one.id === id)!);
    const chosen = () => data.getChosenPeople().map(({ id }) => id);
    press('1');
    const left = selectAll ? ['2'] : ['1'];
    data.addRecipients(people('1', '2'), 'Parent', '');
    expect(chosen()).toEqual(left);
    press(left[0]);
    expect(chosen()).toEqual([]);
    data.removeRecipients('Parent');
    expect(chosen()).toEqual([]);
  },
);

it('tells a governor from a learner with the same number', () => {
  const data = emailData(true);
  data.userGroups = [{ id: 'c', name: 'Governors', type: 'parent', isSelected: true, recipients: people('1') }];
  data.addRecipients(people('1', '2'), 'Learner', '');
  expect(data.getAvailableRecipientsNumber()).toBe(3);
  expect(data.getRecipientsIds()).toMatchObject({ learners: ['1', '2'], admin_user_group: { parent_ids: ['1'] } });
});

it('sends typed addresses only while their lines are shown, and each for itself', () => {
  const lines = [' a@b ', '', 'c@d; e@f,g@h ;', 'Osei, Ama <i@j>', 'k@l m@n  o@p'];
  const data = Object.assign(emailData(false), { customSearches: lines.map((value) => ({ value })) });
  expect(data.isRecipientsExist()).toBe(false);
  data.isCustomTabSelected = true;
  expect(data.getRecipientsIds().adhoc).toEqual(['a@b', 'c@d', 'e@f', 'g@h', 'Osei, Ama <i@j>', 'k@l', 'm@n', 'o@p']);
});

it('gives a message its optional fields only where they are set', () => {
  const always = {
    subject: 'For {{name}}',
    body: '',
    type: 'email',
    has_attachments: false,
    sender_type: 'employee',
    sender_id: '7',
    regarding: [],
  };
  const data = emailData(false);
  const recipients = data.getRecipientsIds();
  expect(generateMessageModel({ ...always, send_on: null, reply_to: '' }, data, null)).toStrictEqual({
    ...always,
    recipients,
  });
  data.recordMessage = true;
  expect(generateMessageModel(always, data, { Learner: { '{{name}}': 'Name' } })).toStrictEqual({
    ...always,
    recipients,
    using_variables: true,
    communications_log: true,
  });
});
