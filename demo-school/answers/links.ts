import { Refusal, type Area } from './answer.ts';

/** Web sites that the school recommends: name, address, and the colour and letters of their picture. */
const sites = [
  ['Larkfield library', 'https://library.larkfield.example/', '#2546a8', 'LL'],
  ['Maths practice', 'https://maths.example/', '#c4570c', '+−'],
  ['Languages every day', 'https://languages.example/', '#1f7a5c', 'Aa'],
  ['Careers and next steps', 'https://careers.example/', '#a23a7a', '→'],
  ['Support for young people', 'https://support.example/', '#8a6d00', '♥'],
];

/** Links come without their addresses, which are asked for one by one; the demo, which asks nobody, has them at once. */
export const links: Area = {
  answers: {
    'Quorvel.ExternalLinks': (_, school) => ({
      links: sites.map(([name, url, colour, letters], index) => ({
        id: index + 1,
        name,
        icon: picture(colour, letters),
        ...(!school.address && { url }),
      })),
    }),
    'Quorvel.ExternalLinkFetch': ({ link_id, link_url }, school) => {
      // A homework's link leads to its course, which the school's server plays.
      if (link_url) return { url: `${school.address || 'https://courses.larkfield.example'}/course` };
      const site = sites[Number(link_id) - 1];
      if (!site) throw new Refusal('This link is no longer there.');
      return { url: site[1] };
    },
  },
  files: [
    { method: 'Quorvel.ExternalLinks' },
    { method: 'Quorvel.ExternalLinkFetch', params: { link_url: 'course/1' } },
    {
      method: 'Quorvel.ExternalLinkFetch',
      path: 'Quorvel/Quorvel.ExternalLinksFetch.json',
      params: { link_id: 1 },
    },
  ],
};

function picture(colour: string, letters: string): string {
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 52 52"><rect width="52" height="52" fill="${colour}"/>` +
    `<text x="26" y="34" text-anchor="middle" font-family="sans-serif" font-size="22" fill="white">${letters}</text></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
