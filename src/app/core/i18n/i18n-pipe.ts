import { Pipe, PipeTransform, inject } from '@angular/core';
import { LanguageService } from './language-service';
import { MessageParams } from './message-format-interpolation';

/** The text of a translation key: `{{ 'LOGIN.USERNAME' | i18n }}`. */
@Pipe({ name: 'i18n' })
export class I18nPipe implements PipeTransform {
  private readonly _languageService = inject(LanguageService);

  transform(key: string | null | undefined, params?: MessageParams): string {
    return key ? this._languageService.translate(key, params) : '';
  }
}
