import { Injectable, inject } from '@angular/core';
import { UIRouter } from '@uirouter/core';
import { LanguageService } from '../i18n/language-service';
import { ConfigService } from '../session/config-service';
import { injectLazy } from '../utilities/inject-lazy';
import { codeOfText, errorKey, errorText } from './error-texts';

/** Turns codes and server texts into what the user reads; whoever is not signed in goes to the login page. */
@Injectable({ providedIn: 'root' })
export class RequestErrorFactory {
  private readonly _configService = inject(ConfigService);
  private readonly _languageService = inject(LanguageService);
  private readonly _router = injectLazy(() => UIRouter);

  handleErrorCode(code: unknown, address = ''): string {
    if (typeof code !== 'number' || Number.isNaN(code)) return this._textOf(999);
    if (code === 0 && address) {
      return this._languageService.translate('ERROR_NOTIFICATION.SERVER_UNREACHABLE', { ORIGIN: address });
    }
    const text = errorText(code);
    if (text) console.error(text);
    if (code === 401) this._goToLogin();
    return this._textOf(code);
  }

  private _textOf(code: number): string {
    return this._languageService.translate(errorKey(code));
  }

  /** Calls that are refused together lead there once. */
  private _goToLogin(): void {
    const { globals, stateService } = this._router();
    const page = (globals.transition?.to() ?? globals.current).name;
    if (page !== 'login') void stateService.go('login', this._configService.schoolLink);
  }

  handleErrorMessage(text: string): string {
    const known = text === 'No authtoken supplied' ? errorText(401) : text;
    const code = codeOfText(known);
    return code === undefined ? known || this._textOf(999) : this.handleErrorCode(code);
  }
}
