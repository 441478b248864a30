import { fullAddress } from './link-panel';

it.each([
  ['www.example.com/a?b=c', 'https://www.example.com/a?b=c'],
  [' http://example.com ', 'http://example.com'],
  ['office@school.example', 'mailto:office@school.example'],
  ['tel:+441234567', 'tel:+441234567'],
  ['javascript:alert(1)', null],
  ['not an address', null],
  ['word', null],
  ['', null],
])('completes "%s" to %s', (typed, address) => {
  expect(fullAddress(typed)).toBe(address);
});
