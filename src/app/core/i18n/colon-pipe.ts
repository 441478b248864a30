import { Pipe, PipeTransform, inject } from '@angular/core';
import { LanguageService } from './language-service';

/** A label with its colon, as the language writes it: `{{ 'ROLE.TEACHER' | i18n | colon }}`. */
@Pipe({ name: 'colon' })
export class ColonPipe implements PipeTransform {
  private readonly _languageService = inject(LanguageService);

  transform(label: string | null | undefined): string {
    return this._languageService.translate('COMMON.WITH_COLON', { LABEL: label });
  }
}
