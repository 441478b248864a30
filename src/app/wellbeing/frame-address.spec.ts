/*
 * Resolves addresses against a client on the web and one that lies in files, and expects the full
 * address or null.
 */
import { frameAddress } from './frame-address';

const WEB = 'https://school.example/app/index.html';
const PHONE = 'file:///app/www/index.html';

it.each([
  ['https://kelmo.example/report?id=7', PHONE, 'https://kelmo.example/report?id=7'],
  ['static/report.html', WEB, 'https://school.example/app/static/report.html'],
  ['static/report.html', PHONE, 'file:///app/www/static/report.html'],
  ['../secrets.html', PHONE, null],
  ['file:///etc/passwd', WEB, null],
  [' JavaScript:alert(1)', WEB, null],
  ['data:text/html,<script>alert(1)</script>', WEB, null],
  ['tel:123', WEB, null],
  ['https://', WEB, null],
  [' ', WEB, null],
  [null, WEB, null],
])('a frame takes %s in a client at %s as %s', (address, client, expected) => {
  expect(frameAddress(address, client)).toBe(expected);
});
