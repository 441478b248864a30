import { Injectable, inject } from '@angular/core';
import { ConfigService } from '../session/config-service';
import { LoginContext } from '../session/login-context';
import { SettingsStorage } from '../session/settings-storage';
import { writeRaw } from '../store/browser-storage';
import { languagePayload } from './language-payload';
import { LanguageMeta, fallbackLanguage, getLanguageMeta } from './languages';
import { MessageFormatInterpolation, MessageParams, fillDoubleBraces } from './message-format-interpolation';

type LanguageEntry = Partial<LanguageMeta>;

/** Which languages the school allows; one record for the device, whoever signs in on it. */
interface LanguageAvailability {
  enabled: LanguageEntry[];
  updatedAt: number;
}

const SETTINGS_OWNER = { username: 'languageService' };
const SETTINGS_NAME = 'userLangs';

/** Translates, and lets the user choose among the school's languages; another language comes with a reload. */
@Injectable({ providedIn: 'root' })
export class LanguageService {
  private readonly _settingsStorage = inject(SettingsStorage);
  private readonly _configService = inject(ConfigService);
  private readonly _interpolation = new MessageFormatInterpolation();
  private readonly _payload = languagePayload();
  private _currentLanguage = this._payload.lang;
  private _available: LanguageMeta[] | null = null;

  constructor() {
    this._interpolation.richTextTags(['b', 'i', 'strong', 'span']);
    this._interpolation.setLocale(this._payload.lang);
  }

  /** The text of a key with its parameters as they are, for text places; a literal text passes through. */
  translate(key: string, params: MessageParams = {}): string {
    const message = this._message(key);
    return message === undefined ? fillDoubleBraces(key, params) : this._interpolation.text(message, params);
  }

  /** The same as markup, with the parameters escaped, for places that show tags. */
  translateMarkup(key: string, params: MessageParams = {}): string {
    const message = this._message(key);
    return this._interpolation.markup(message ?? fillDoubleBraces(key, params), message === undefined ? {} : params);
  }

  getCurrentLanguage(): string {
    return this._currentLanguage || fallbackLanguage.code;
  }

  getAvailableLanguages(): LanguageMeta[] {
    return this._available?.length ? [...this._available] : [fallbackLanguage];
  }

  get showLanguageSelector(): boolean {
    return (this._available?.length ?? 0) > 1;
  }

  shouldShowLanguageSelector(): boolean {
    return distinctCodes(this._available ?? []).size > 1;
  }

  /** Takes up what the last school on this device allowed. */
  initEarly(): void {
    this._available = known(this._remembered()?.enabled);
  }

  /** Takes up the school's languages; true when the current one is not among them and the client has to reload. */
  syncFromLoginContext(loginContext: LoginContext | null | undefined): boolean {
    if (!loginContext) return false;
    const enabled = loginContext.user_language?.enabled;
    const entries = Array.isArray(enabled) ? enabled.filter(Boolean) : [];
    const school = distinctCodes(entries).size > 1 ? entries : null;
    const remembered = this._remembered()?.enabled ?? null;
    const hasChanged = JSON.stringify(school) !== JSON.stringify(remembered);

    if (hasChanged) {
      this._settingsStorage.save(SETTINGS_OWNER, SETTINGS_NAME, school && { enabled: school, updatedAt: Date.now() });
    }
    this._available = known(school ?? (hasChanged ? null : remembered));
    if (!hasChanged || this._isAllowed(this.getCurrentLanguage())) return false;
    return this._store(fallbackLanguage.code);
  }

  /** Takes up a language that the school allows; the client starts again in it. */
  changeLanguage(code: string): Promise<never> | void {
    if (code === this.getCurrentLanguage() || !this._isAllowed(code)) return undefined;
    return this._store(code) ? this.reloadPage() : undefined;
  }

  /** The client does not live to see its promise settle. */
  reloadPage(): Promise<never> {
    // The phone shell needs a moment to write its storage.
    setTimeout(() => location.reload(), this._configService.isPhoneShellEnv ? 300 : 0);
    return new Promise(() => {});
  }

  private _message(key: string): string | undefined {
    const dot = key.indexOf('.');
    const section = this._payload.data[key.slice(0, dot)];
    const message = dot > 0 && section ? section[key.slice(dot + 1)] : undefined;
    return typeof message === 'string' && message ? message : undefined;
  }

  private _isAllowed(code: string): boolean {
    return this.shouldShowLanguageSelector()
      ? this._available!.some((language) => language.code === code)
      : code === fallbackLanguage.code;
  }

  /** True when a reload would bring another language: else it would be asked for again and again. */
  private _store(code: string): boolean {
    const isKept = writeRaw('localStorage', 'NG_TRANSLATE_LANG_KEY', JSON.stringify(code));
    if (!isKept || code === this._currentLanguage) return false;
    this._currentLanguage = code;
    return true;
  }

  private _remembered(): LanguageAvailability | null {
    const record = this._settingsStorage.load<LanguageAvailability>(SETTINGS_OWNER, SETTINGS_NAME);
    return Array.isArray(record?.enabled) ? record : null;
  }
}

function distinctCodes(entries: LanguageEntry[]): Set<string | undefined> {
  return new Set(entries.map((entry) => entry.code));
}

/** The client's own names for the languages it knows, the school's for others. */
function known(entries: LanguageEntry[] | null | undefined): LanguageMeta[] | null {
  const languages: LanguageMeta[] = [];
  for (const entry of entries?.filter(Boolean) ?? []) {
    const { code, name, native } = entry;
    if (code) languages.push(getLanguageMeta(code) ?? { code, name: name || code, native: native || name || code });
    else console.warn('Language without code:', entry);
  }
  return languages.length ? languages : null;
}
