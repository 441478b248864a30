import { TestBed } from '@angular/core/testing';
import { LanguageService } from '../language-service';
import { BLanguageSelect } from './b-language-select';

it.each([
  ['de', 'de'],
  ['en', ''],
])('shows a reader of "%s" only that language as chosen', (current, chosen) => {
  const languageService = TestBed.inject(LanguageService);
  const offered = [
    { code: 'fr', name: 'French', native: 'Français' },
    { code: 'de', name: 'German', native: 'Deutsch' },
  ];
  vi.spyOn(languageService, 'getAvailableLanguages').mockReturnValue(offered as never);
  vi.spyOn(languageService, 'getCurrentLanguage').mockReturnValue(current);
  const fixture = TestBed.createComponent(BLanguageSelect);
  fixture.detectChanges();
  expect(fixture.nativeElement.querySelector('select').value).toBe(chosen);
});
