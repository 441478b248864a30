import type { Area } from './answer.ts';

/** Where the school's payment providers let the user in. */
export const payments: Area = {
  answers: {
    'Quorvel.ThirdPartySSOURL': () => ({ url: 'https://payments.example/sign-in' }),
    'Quorvel.IPayImpactLogin': () => ({ details: { url: 'https://lunch.example/sign-in' } }),
  },
  files: [],
};
