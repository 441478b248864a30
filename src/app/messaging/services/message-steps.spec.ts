import { TestBed } from '@angular/core/testing';
import { StateService } from '@uirouter/angular';
import { FakeServer } from '../../../testing/fake-server';
import { markTold } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { UserService } from '../../core/session/user-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { CommunicatorDataService } from './communicator-data-service';
import { AdminUserGroup, HandOver } from './recipient-records';

const person = (id: string) => ({ id, forename: 'A', surname: id, email: `${id}@example.org` });

/** A teacher who may not write to many learners' parents at once. */
function start(mayWrite = true) {
  const go = vi.fn(async () => undefined);
  TestBed.configureTestingModule({ providers: [{ provide: StateService, useValue: { go } }] });
  const server = new FakeServer()
    .on('Quorvel.Learners', { learners: [person('1'), person('2')] })
    .on('Quorvel.Employees', { employees: [person('8')] })
    .on('Quorvel.Contacts', { contacts: [person('30')] })
    .on('Communicator.AdminUserGroups', { groups: null });
  TestBed.inject(RequestService).authtoken = 'token';
  TestBed.inject(UserService).setUser({
    user: { ...person('7'), establishment_id: '1', username: 'a', types: ['employee'] },
    establishment: { name: 'Larkhill' },
    capabilities: { 'communicator.new_message_recipients': ['learners', 'parents', 'teachers', 'form_tutors'] },
    can_create_messages: mayWrite,
    can_create_message_types: ['sms', 'email'],
  });
  const show = vi.spyOn(TestBed.inject(ModalDefaultService), 'showModalWithTemplates');
  const communicator = TestBed.inject(CommunicatorDataService);
  const buttonOf = (wanted: string) => communicator.recipientsData.recipientsButtons.find(({ key }) => key === wanted)!;
  return { go, server, communicator, buttonOf, dialogs: () => show.mock.calls.map(([id]) => id) };
}

it.each<[HandOver, string, string[], object]>([
  [
    { learnerIdsWithoutBooking: [1, 2], parentIdsWithoutBooking: [30] },
    'parents',
    ['30'],
    { learner_ids: ['1', '2'], only_parents: true, parent_ids: [30] },
  ],
  [{ clubLearners: ['1', '2'] }, 'learners', ['1', '2'], { learner_ids: ['1', '2'] }],
  [{ nonResponders: { type: 'learner', ids: ['2'] } }, 'learners', ['2'], { status_in: ['Current', 'Applicant'] }],
  [{ nonResponders: { type: 'parent', ids: ['1', '2'] } }, 'parents', ['30'], { communicator: true }],
  [{ nonResponders: { type: 'employee', ids: ['8'] } }, 'employees', ['8'], { employee_ids: ['8'] }],
])('opens the hand-over %j on its people', async (people, preset, ids, call) => {
  const { server, communicator, buttonOf, dialogs } = start();
  await communicator.handOver(people);
  await communicator.steps.openHandOver();
  expect(dialogs()).toEqual([...(people.clubLearners ? ['modal-select-users'] : []), 'modal-select-recipients']);
  await communicator.choice.applyButton(buttonOf(preset));
  expect(communicator.recipientsData.recipients.map(({ id }) => id)).toEqual(ids);
  expect(communicator.recipientsData.messageType).toBe('email');
  expect(server.calls.map(({ params }) => params)).toContainEqual(expect.objectContaining(call));
});

it('leads nobody to a message that they may not write', async () => {
  const { go, communicator } = start(false);
  await communicator.handOver({ clubLearners: ['1'] });
  expect(go).not.toHaveBeenCalled();
});

it('opens no hand-over whose move has failed, or whose page was left meanwhile', async () => {
  const { go, communicator, dialogs } = start();
  go.mockRejectedValueOnce(markTold(new Error('Superseded')));
  await communicator.handOver({ clubLearners: ['1'] });
  await communicator.steps.openHandOver();
  await communicator.handOver({ clubLearners: ['1'] });
  const opening = communicator.steps.openHandOver();
  communicator.resetValues();
  await opening;
  expect(dialogs()).toEqual([]);
});

it.each([
  [['1'], true],
  [['1', '2'], false],
])('without the right to write to many parents, learners %j have a parents button: %s', async (ids, isOffered) => {
  const { communicator, buttonOf } = start();
  communicator.choice.picks.learners = ids.map(person);
  await communicator.steps.handleSelectRecipientsModalOpen('learners');
  expect(!!buttonOf('parents')).toBe(isOffered);
});

it("asks once for a button's people, never without ids, and keeps a late reply from the next message", async () => {
  const { server, communicator, buttonOf } = start();
  const { choice, steps } = communicator;
  choice.picks.learners = [person('1')];
  await steps.handleSelectRecipientsModalOpen('learners');
  await choice.toggleButton(buttonOf('formTutors'));
  await Promise.all([choice.toggleButton(buttonOf('teachers')), choice.toggleButton(buttonOf('teachers'))]);
  await choice.toggleButton(buttonOf('teachers'));
  expect(communicator.recipientsData.recipients).toEqual([]);
  await choice.toggleButton(buttonOf('teachers'));
  expect(communicator.recipientsData.recipients).toHaveLength(1);
  expect(server.callsOf('Quorvel.Employees')).toHaveLength(1);

  const late = choice.toggleButton(buttonOf('parents'));
  steps.reset();
  await late;
  expect(communicator.recipientsData.recipients).toEqual([]);
});

it('after a refusal shows nobody as chosen whom it could not find, and asks again at the next press', async () => {
  const { server, communicator, buttonOf } = start();
  const { choice, steps } = communicator;
  choice.picks.learners = [person('1')];
  await steps.handleSelectRecipientsModalOpen('learners');
  const data = communicator.recipientsData;
  const parents = buttonOf('parents');
  server.refuse('Quorvel.Contacts', 'Busy');
  await choice.toggleButton(parents);
  expect([parents.isClicked, data.recipients]).toEqual([false, []]);
  server.on('Quorvel.Contacts', { contacts: [person('30')] });
  await choice.toggleButton(parents);
  expect([parents.isClicked, data.recipients.length]).toEqual([true, 1]);

  server.refuse('Quorvel.Contacts', 'Busy');
  await choice.applyParentOptions().catch(() => undefined);
  expect([data.recipients.length, data.appliedCriteria]).toEqual([1, null]);

  const group: AdminUserGroup = { id: 'a', name: 'Governors', type: 'parent' };
  data.userGroups = [group];
  server.refuse('Communicator.AdminUserGroups', 'Busy');
  await choice.toggleUserGroup(group, parents);
  expect(group.isSelected).toBeFalsy();
});

it('keeps the learners of a message, whatever becomes of the picks, and gives them back for a step back', async () => {
  const { communicator } = start();
  const { choice, steps } = communicator;
  const picked = () => choice.picks.learners.map(({ id }) => id);
  choice.picks.learners = [person('1'), person('2')];
  await steps.handleSelectRecipientsModalOpen('learners');
  choice.picks.learners = [person('3')];
  expect([choice.getLearnerIds(), choice.isPickChanged]).toEqual([['1', '2'], true]);
  await steps.goToPreviousStep();
  expect([picked(), choice.isPickChanged]).toEqual([['1', '2'], false]);
});
