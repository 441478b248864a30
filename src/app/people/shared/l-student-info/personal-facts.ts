import { PersonalDetails } from '../../services/personal-data-service';
import { formats } from '../../../ui/dates/date-formats';
import { formatDate } from '../../../ui/dates/dates';

export interface PersonalFact {
  label: string;
  value: string;
  isPhone?: boolean;
}

/** The lines of the personal details, one or two facts to a line; what is not known is left out. */
export function personalFacts(details: PersonalDetails, formGroupName: (id: string) => string): PersonalFact[][] {
  const { form_group: form, languages } = details;
  const tutor = form?.employee?.id ? form.employee : undefined;
  const date = (serverDate?: string) => formatDate(serverDate, formats.defaultDate);
  const lines: PersonalFact[][] = [
    [fact('ADDRESS.ADDRESS', details.address), fact('ADDRESS.POSTCODE', details.post_code)],
    [
      fact('STUDENT_ACCOUNT_DETAILS.GENDER', details.gender),
      fact('STUDENT_ACCOUNT_DETAILS.YEAR', details.year_group?.name),
    ],
    [fact('STUDENT_ACCOUNT_DETAILS.PRONOUNS', details.personal_pronouns)],
    form?.id
      ? [
          fact('GROUP.FORM_GROUP', formGroupName(form.id)),
          fact('GROUP.FORM_TUTOR', joined(' ', tutor?.title, tutor?.forename, tutor?.surname)),
        ]
      : [],
    [fact('STUDENT_ACCOUNT_DETAILS.DATE_OF_BIRTH', date(details.date_of_birth))],
    [{ ...fact('CONTACT_DETAILS.PHONE_NUMBER', details.phone), isPhone: true }],
    [fact('CONTACT_DETAILS.EMAIL', details.email)],
    [fact('STUDENT_ACCOUNT_DETAILS.COMMUNITY', details.house_group?.name)],
    [fact('STUDENT_ACCOUNT_DETAILS.ADMISSION_DATE', date(details.admission_date))],
    [fact('STUDENT_ACCOUNT_DETAILS.ETHNICITY', details.ethnicity)],
    [fact('STUDENT_ACCOUNT_DETAILS.NATIONAL_IDENTITY', details.national_identity)],
    [fact('STUDENT_ACCOUNT_DETAILS.LANGUAGES', joined('\n', languages?.home, languages?.first))],
    [
      fact('STUDENT_ACCOUNT_DETAILS.ADMISSION_NUMBER_CAPITALISE', details.admission_number),
      fact('STUDENT_ACCOUNT_DETAILS.ULN', details.unique_learner_number),
    ],
    [fact('STUDENT_ACCOUNT_DETAILS.EXAM_CANDIDATE_NUMBER', details.exam_candidate_number)],
  ];
  return lines.map((line) => line.filter(({ value }) => value)).filter((line) => line.length);
}

function fact(label: string, value: string | undefined): PersonalFact {
  return { label, value: value ?? '' };
}

function joined(separator: string, ...parts: (string | undefined)[]): string {
  return parts.filter(Boolean).join(separator);
}
