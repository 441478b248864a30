import type { School } from '../school.ts';
import { Refusal, textOf, type Area, type OpenAnswer, type Params } from './answer.ts';

/** What the login page shows of a school before anybody signs in. */
export const schoolLookup: Area = {
  openAnswers: {
    'Quorvel.SchoolDetails': (params, school) => {
      if (params['name'] !== school.name) {
        checkSchool(params, school);
      }
      return {
        establishment: {
          id: school.id,
          name: school.name,
          logo: school.pictures.get('crest'),
          idp_only: false,
          idp_login: school.address
            ? { google: `${school.address}/idp/google`, microsoftonline: `${school.address}/idp/microsoft` }
            : {},
        },
      };
    },
  },
  files: [{ method: 'Quorvel.SchoolDetails' }],
};

/** The school that a code leads to when its server stands elsewhere. */
const elsewhere = { server: 'https://elmbridge.school.example/api/', school_id: 311 };

/** The answers of the provisioning service, which knows where each school's server stands. */
export const provisioningAnswers: Record<string, OpenAnswer> = {
  'School.FromCode': ({ code }, school) => {
    const schools: Record<string, object> = { OAK1: schoolHere(school), ELM2: elsewhere };
    const found = schools[textOf(code).trim().toUpperCase()];
    if (!found) {
      throw new Refusal('No school has this code. Please check it and try again.');
    }
    return { school: found };
  },
  'School.FromThirdPartyIdentifier': ({ identifier, provider }, school) => {
    if (identifier !== `SQ-${school.id}` || provider !== 'squid') {
      throw new Refusal('The payment provider does not know this school.');
    }
    return { school: schoolHere(school) };
  },
};

function schoolHere({ address, id }: School): object {
  return { server: `${address}/api/`, school_id: id };
}

/** Before sign-in, a server of several schools must be told which one is meant. */
export function checkSchool(params: Params, school: School): void {
  const id = textOf(params['establishment_id']);
  if (!id && school.severalSchools) {
    throw new Refusal('Please choose your school first.');
  }
  if (id && id !== String(school.id)) {
    throw new Refusal('This server does not know the school.');
  }
}
