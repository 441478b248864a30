import { TestBed } from '@angular/core/testing';
import { UserService } from '../../../core/session/user-service';
import { ContactsDataService } from '../../../records/services/contacts-data-service';
import { TStudentsContacts } from './t-students-contacts';

it.each([
  ['3', true],
  ['7', false],
])(
  'the contacts of learner %s name court orders: %s, as staff do not read those of their own family',
  async (id, has) => {
    const contact = { id: '1', forename: 'Ada', surname: 'Hill', learners: [{ id, court_order: true }] };
    TestBed.configureTestingModule({
      providers: [
        { provide: UserService, useValue: { user: { children: [{ id: 7 }] } } },
        { provide: ContactsDataService, useValue: { fetchContacts: async () => ({ contacts: [contact] }) } },
      ],
    });
    const fixture = TestBed.createComponent(TStudentsContacts);
    fixture.componentRef.setInput('learnerId', id);
    fixture.detectChanges();
    await fixture.whenStable();
    fixture.detectChanges();
    const { textContent } = fixture.nativeElement as HTMLElement;
    expect([textContent.includes('Hill'), textContent.includes('COURT_ORDER')]).toEqual([true, has]);
  },
);
