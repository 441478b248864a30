import { Pipe, PipeTransform, inject } from '@angular/core';
import { LanguageService } from './language-service';
import { MessageParams } from './message-format-interpolation';

/** Stands where the markup will. */
const PLACE = '\uFFFC';

/**
 * The parts of a text before and after the parameter that the template draws itself:
 * `@let hello = 'USER_MENU.HELLO' | i18nAround: 'NAME';` and `{{ hello[0] }}<b>{{ name }}</b>{{ hello[1] }}`.
 */
@Pipe({ name: 'i18nAround' })
export class I18nAroundPipe implements PipeTransform {
  private readonly _languageService = inject(LanguageService);

  transform(key: string, drawn: string, params?: MessageParams): string[] {
    return this._languageService.translate(key, { ...params, [drawn]: PLACE }).split(PLACE);
  }
}
