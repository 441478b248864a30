import { Injectable, inject } from '@angular/core';
import { pageServer } from './page-server';
import { StorageService } from './storage-service';

const SCHOOL_LINK = 'schoolLink';

interface SchoolLink {
  id: number | null;
  code: string | null;
}

/** How the users of a school sign in. */
export interface SchoolEnv {
  id: string | number;
  name: string;
  /** A PNG picture as base64 text. */
  logo?: string | null;
  idp_only?: boolean;
  idp_login?: { google?: string; microsoftonline?: string };
}

/** Where the client runs, which school it is about to sign in to, and a few fixed names of navigation. */
@Injectable({ providedIn: 'root' })
export class ConfigService {
  private readonly _sessionStorage = inject(StorageService).sessionStorage;

  schoolEnv: SchoolEnv | null = null;
  isPhoneShellEnv: boolean | null = null;
  /** The server hosts several schools, so signing in starts with a school code. */
  isMultiSchoolServer: boolean | null = null;
  /** The address of the sign-in page has led to a school, so nobody has to type its code. */
  isSchoolNamedByLink = false;
  isKeyboardActiveInputDevice: boolean | null = null;
  isLocalhost: boolean | null = null;
  /** The school's id and code of the link that opened the client, also after a reload. */
  educationalIdStateParam = this._sessionStorage.get<SchoolLink>(SCHOOL_LINK)?.id ?? null;
  educationalCodeStateParam = this._sessionStorage.get<SchoolLink>(SCHOOL_LINK)?.code ?? null;

  readonly homeStates: readonly string[] = ['home', 'student'];
  /** Pages on which the menu stands in the centre. */
  readonly isMenuCenterStates: readonly string[] = ['home', 'login', 'student'];
  /** Roots of pages without the menu. */
  readonly isHideMenu: readonly string[] = ['communicator'];

  /** The parameters with which every way back to the login page finds that school again. */
  get schoolLink(): SchoolLink {
    return { id: this.educationalIdStateParam, code: this.educationalCodeStateParam };
  }

  set schoolLink(link: SchoolLink) {
    this.educationalIdStateParam = link.id;
    this.educationalCodeStateParam = link.code;
    this._sessionStorage.set(SCHOOL_LINK, link);
  }

  /** The school server of the page itself, for when no other has been chosen. */
  getSchoolServerUrl(): string {
    return pageServer(this.isLocalhost === true);
  }
}
