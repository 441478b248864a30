import { Injectable } from '@angular/core';
import { buildSettings } from '../../../settings';

/** The build, as the calls that open a session report it. */
export interface UiInfo {
  version: string;
  git_sha: string;
  format?: number;
}

/** Small checks and sums that features share. */
@Injectable({ providedIn: 'root' })
export class HelpersService {
  /** The whole number at the start of a text. */
  getIntegerValue(value: unknown, label = ''): number {
    const integer = parseInt(String(value), 10);
    if (Number.isNaN(integer)) console.warn(`Not a number value: ${label && `"${label}": `}${value}`);
    return integer;
  }

  getUIInfo(format?: number): UiInfo {
    const info = { version: buildSettings.version, git_sha: buildSettings.gitSha };
    return format ? { ...info, format } : info;
  }

  /** A short text that is the same for the same text. */
  simpleHash(text: string): string {
    let hash = 5381;
    for (let index = 0; index < text.length; index++) hash = Math.imul(hash, 33) ^ text.charCodeAt(index);
    return (hash >>> 0).toString(36);
  }

  getUiidFromObjectValues(record: object): string {
    return this.simpleHash(Object.values(record).map(String).join('-'));
  }
}
