/*
 * Renders the contacts of a learner against fake user and contact services and checks their order
 * and who sees court orders. `contactsOf` does the set-up for both tests and hands back the drawn
 * element.
 */
import { TestBed } from '@angular/core/testing';
import { UserService } from '../../../core/session/user-service';
import { ContactsDataService } from '../../../records/services/contacts-data-service';
import { TStudentsContacts } from './t-students-contacts';

const contactsOf = async (id: string, contacts: object[]) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: UserService, useValue: { user: { children: [{ id: 7 }] } } },
      { provide: ContactsDataService, useValue: { fetchContacts: async () => ({ contacts }) } },
    ],
  });
  const fixture = TestBed.createComponent(TStudentsContacts);
  // The input has to be there before the first `detectChanges`, which starts `ngOnInit`; the
  // second one draws what has loaded by then.
  fixture.componentRef.setInput('learnerId', id);
  fixture.detectChanges();
  await fixture.whenStable();
  fixture.detectChanges();
  return fixture.nativeElement as HTMLElement;
};

it('who has no priority stands last, also where the school sends 0', async () => {
  const contacts = [0, undefined, '2', 1].map((priority, id) => ({
    ...{ id, surname: `Contact ${priority}` },
    learners: [{ id: '3', priority }],
  }));
  const rows = (await contactsOf('3', contacts)).querySelectorAll('tbody tr');
  const names = [...rows].map(({ textContent }) => /Contact (\w+)/.exec(textContent!)![1]);
  // 0 and undefined both count as no priority and keep the order in which they came, while '2'
  // sorts as a number after 1.
  expect(names).toEqual(['1', '2', '0', 'undefined']);
});

it.each([
  ['3', true],
  ['7', false],
])(
  'the contacts of learner %s name court orders: %s, as staff do not read those of their own family',
  async (id, has) => {
    const contact = { id: '1', forename: 'Ada', surname: 'Hill', learners: [{ id, court_order: true }] };
    const { textContent } = await contactsOf(id, [contact]);
    expect([textContent.includes('Hill'), textContent.includes('COURT_ORDER')]).toEqual([true, has]);
  },
);
