/*
 * Pins down, in tables of input and expected result, which addresses yield an origin, which
 * origins belong to a domain and which values count as whole-number ids.
 */
import { isWithinDomain, schoolOrigin, wholeNumber } from './school-address';

// The third address fails for want of a slash after the host. In the sixth, the text before the @
// is a user name and the host is evil.example.
it.each([
  ['https://larkfield.quorvel.example/api/', 'https://larkfield.quorvel.example'],
  ['HTTPS://Larkfield.Quorvel.example/', 'https://larkfield.quorvel.example'],
  ['https://larkfield.quorvel.example', null],
  ['http://larkfield.quorvel.example/api/', null],
  ['javascript://larkfield.quorvel.example/%0aalert(1)', null],
  ['https://quorvel.example@evil.example/api/', null],
  ['https:///api/', null],
  [undefined, null],
])('passwords go to %s: %s', (address, origin) => {
  expect(schoolOrigin(address, false)).toBe(origin);
});

it('takes plain http on a developer machine only', () => {
  expect(schoolOrigin('http://localhost:4300/api/', true)).toBe('http://localhost:4300');
});

it.each([
  ['https://quorvel.example', true],
  ['https://larkfield.quorvel.example:8443', true],
  ['https://evil-quorvel.example', false],
  ['https://quorvel.example.evil.example', false],
])('%s is one of our own: %s', (origin, isOurs) => {
  expect(isWithinDomain(origin, 'quorvel.example')).toBe(isOurs);
});

// The array turns into the text '1,2', and the comma fails the digits-only test.
it.each([
  [12, 12],
  ['12', 12],
  ['12a', null],
  ['-1', null],
  ['', null],
  [null, null],
  [['1', '2'], null],
])('reads the id %o as %s', (id, number) => {
  expect(wholeNumber(id)).toBe(number);
});
