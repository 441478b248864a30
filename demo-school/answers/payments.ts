/*
 * Supplies the addresses of two payment pages and serves the pages themselves, which only say that
 * no money is paid and link back; address and page path have to match.
 */
import { link, page } from '../server/pages.ts';
import type { Area, ServedPage } from './answer.ts';

const provider =
  (name: string): ServedPage =>
  (_, school) =>
    page(name, ['<p>No real money is paid here.</p>', link(school.address, `Back to ${school.name}`)]);

/** Where the school's payment providers let the user in. */
export const payments: Area = {
  answers: {
    'Quorvel.ThirdPartySSOURL': (_, { address }) => ({ url: `${address}/payments` }),
    'Quorvel.IPayImpactLogin': (_, { address }) => ({ details: { url: `${address}/lunch-money` } }),
  },
  pages: { '/payments': provider('School payments'), '/lunch-money': provider('Lunch money') },
  files: [],
};
