import { TestBed } from '@angular/core/testing';
import { RoleFlagsService } from '../../../../core/session/role-flags-service';
import { UserService } from '../../../../core/session/user-service';
import { LLearnerContacts } from './l-learner-contacts';

const contact = {
  id: '1',
  forename: 'Ada',
  surname: 'Hill',
  mobile_phone: '07700 900123',
  learners: [{ priority: 1 }],
};

function shown(isEmployee: boolean, contacts = [contact], learnerId = '3'): HTMLElement {
  TestBed.overrideProvider(UserService, {
    useValue: { user: { children: [{ id: '7' }], shownLearner: { id: learnerId } } },
  });
  TestBed.overrideProvider(RoleFlagsService, { useValue: { isEmployee } });
  const fixture = TestBed.createComponent(LLearnerContacts);
  fixture.componentRef.setInput('contacts', contacts);
  fixture.componentRef.setInput('importantNotes', [{ type_name: 'Pick-up', comment: 'Only by Ada' }]);
  fixture.detectChanges();
  return fixture.nativeElement;
}

describe('LLearnerContacts', () => {
  it.each([
    [true, ['MOBILE_PHONE', 'COURT_ORDER', 'PRIORITY']],
    [false, ['MOBILE_PHONE', 'PRIORITY']],
  ])('leaves out what is unknown, and for families what only staff may see (staff: %s)', (isEmployee, labels) => {
    const element = shown(isEmployee);
    expect([...element.querySelectorAll('dt')].map((label) => label.textContent.split('.')[1])).toEqual(labels);
    expect(element.textContent.includes('Only by Ada')).toBe(isEmployee);
    expect(element.querySelector('a')!.getAttribute('href')).toBe('tel:07700 900123');
  });

  it('hides from staff what the school notes on their own family', () => {
    const { textContent } = shown(true, undefined, '7');
    expect(textContent).not.toContain('Only by Ada');
    expect(textContent).not.toContain('COURT_ORDER');
  });

  it('shows staff the notes of a learner without contacts', () => {
    expect(shown(true, []).textContent).toContain('Only by Ada');
  });
});
