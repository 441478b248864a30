import { byAlphabet } from './alphabet';

it('sorts by the chosen language, whatever the browser speaks', () => {
  window.__APP_LANG_PAYLOAD__ = { lang: 'sv', data: {} };
  expect(['Åsa', 'Örjan', 'Zara', '10B', 'adam', '9A'].sort(byAlphabet)).toEqual([
    '9A',
    '10B',
    'adam',
    'Zara',
    'Åsa',
    'Örjan',
  ]);
  delete window.__APP_LANG_PAYLOAD__;
});
