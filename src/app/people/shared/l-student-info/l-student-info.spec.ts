import { TestBed } from '@angular/core/testing';
import { EstablishmentService } from '../../../core/session/establishment-service';
import { PersonalDetails } from '../../services/personal-data-service';
import { LStudentInfo } from './l-student-info';

function shown(data: PersonalDetails | null): HTMLElement {
  TestBed.inject(EstablishmentService).establishment = { name: 'Larkfield', form_groups: [{ id: '3', name: '8B' }] };
  const fixture = TestBed.createComponent(LStudentInfo);
  fixture.componentRef.setInput('data', data);
  fixture.detectChanges();
  return fixture.nativeElement;
}

/** The lines of the list, their facts parted by blanks. */
const lines = (element: HTMLElement) =>
  [...element.querySelectorAll('dl > div')].map((line) =>
    [...line.querySelectorAll('dt, dd')].map((part) => part.textContent.trim()).join(' '),
  );

describe('LStudentInfo', () => {
  it('shows what is known, and related facts in one line', () => {
    const element = shown({
      forename: 'Amara',
      post_code: 'YO7 4QR',
      form_group: { id: '3', employee: { id: '5', title: 'Mrs', forename: 'Helen', surname: 'Marsh' } },
      date_of_birth: '2013-04-02',
      phone: '01845 555 0134',
      languages: { home: 'Greek' },
      admission_number: '4217',
    });
    expect(lines(element)).toEqual([
      'ADDRESS.POSTCODE YO7 4QR',
      'GROUP.FORM_GROUP 8B',
      'GROUP.FORM_TUTOR Mrs Helen Marsh',
      'STUDENT_ACCOUNT_DETAILS.DATE_OF_BIRTH 02/04/2013',
      'CONTACT_DETAILS.PHONE_NUMBER 01845 555 0134',
      'STUDENT_ACCOUNT_DETAILS.LANGUAGES Greek',
      'STUDENT_ACCOUNT_DETAILS.ADMISSION_NUMBER_CAPITALISE 4217',
    ]);
    expect(element.querySelector('a')!.getAttribute('href')).toBe('tel:01845 555 0134');
  });

  it('shows "-" for a form that the school lacks and for a consent without description', () => {
    const element = shown({ form_group: { id: '9' }, parental_consents: [{ description: '', granted: true }] });
    expect(lines(element)).toEqual(['GROUP.FORM_GROUP -']);
    expect(element.querySelector('td')!.textContent).toBe('-');
  });

  it('takes unsafe markup out of a consent', () => {
    const element = shown({ parental_consents: [{ description: '<b>Trips</b><img src="x" onerror="alert(1)">' }] });
    expect(element.querySelector('td b')!.textContent).toBe('Trips');
    expect(element.querySelector('td [onerror]')).toBeNull();
  });

  it('says so when there is nothing', () => {
    expect(shown(null).textContent).toContain('STUDENT_ACCOUNT_DETAILS.NO_ACCOUNT_DATA');
  });
});
