/*
 * Renders the details table for a single cell and checks the text or the buttons in it. Both tests
 * share one helper that builds a table of one column and one row, so a case states just the column
 * and the value. The expected yes and no are translation keys, not words.
 */
import { TestBed } from '@angular/core/testing';
import { DetailColumn } from '../../services/l-register-service';
import { TRegisterDetails } from './t-register-details';

/**
 * Both inputs are set before the first `detectChanges`, since they are required and `ngOnInit`
 * builds the rows from them.
 */
function cells(column: Partial<DetailColumn>, row: object): HTMLElement {
  const fixture = TestBed.createComponent(TRegisterDetails);
  fixture.componentRef.setInput('table', [{ name: 'A', modifier: '', ...column }]);
  fixture.componentRef.setInput('data', [row]);
  fixture.detectChanges();
  return fixture.nativeElement.querySelector('tbody td');
}

it.each([
  ['date', '2025-03-03', '03/03/2025'],
  ['date', null, '-'],
  ['time', '15:30', '15:30'],
  ['time', '2025-03-03 09:05:00', '09:05'],
  ['time', '', '-'],
  ['text', '<b>Good</b><script>alert(1)</script>', 'Good'],
  ['text', 0, '0'],
  ['text', true, 'COMMON.YES'],
  ['text', false, 'COMMON.NO'],
  ['text', undefined, '-'],
  ['list', ['Late', 'Loud'], 'LateLoud'],
  ['access', true, 'COMMON.YES'],
  ['access', undefined, 'COMMON.NO'],
] as const)('shows the %s %j as %s', (type, value, expected) => {
  const text = cells({ keys: [{ name: 'field', type }] }, { field: value }).textContent!;
  // White space from the template is removed before comparing, which is why the list of Late and
  // Loud reads "LateLoud".
  expect(text.replace(/\s+/g, '')).toBe(expected);
});

it('offers only the files that can be fetched', () => {
  const attachments = [{ identifier: 'a', name: 'Plan.PDF' }, { identifier: 'b' }];
  expect(cells({ type: 'sen-notes' }, { attachments }).querySelector('button')).toBeNull();
  // With a `document_id` both attachments get a button, the nameless one without an icon.
  const [named, nameless] = cells({ type: 'sen-notes' }, { document_id: 1, attachments }).querySelectorAll('button');
  expect(named.querySelector('use')!.getAttribute('href')).toContain('pdf');
  expect(nameless.querySelector('use')).toBeNull();
});
