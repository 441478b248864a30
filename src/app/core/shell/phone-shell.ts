import { InjectionToken } from '@angular/core';
import type { PushData } from '../push/push-layer';

/** The identity that the shell gives of the phone it runs on. */
export interface ShellDevice {
  available: boolean;
  uuid?: string;
  platform?: string;
  version?: string;
  manufacturer?: string;
  model?: string;
}

/** Shows documents in the phone's own apps. A failure rejects with a code, 53 when no app opens this kind of file. */
export interface ShellDocuments {
  /** Shows the document at an address, under a name. */
  preview(url: string, name: string): Promise<void>;
  /** Saves base64 text as a file in the app's external data folder, on iOS in its documents folder, and opens it. */
  saveAndOpen(file: { name: string; mimeType: string; content: string }): Promise<void>;
}

/** The phone's push plug-in. */
export interface ShellPush {
  /** Gives nothing while the push service has not answered yet. */
  getToken(): Promise<string | null>;
  onTokenRefresh(handler: (token: string | null) => void): void;
  /** `wasTapped` says that the user opened the app by the system's notification; that one waits for the first handler. */
  onNotification(handler: (fields: PushData & { wasTapped?: boolean }) => void): void;
}

/**
 * What the client asks of the phone shell that it may run in. The shell's bridge script puts such an object on the
 * window before the client starts; a facility that a shell lacks is simply missing.
 */
export interface PhoneShell {
  /** "ios" or "android". */
  platformId: string;
  device?: ShellDevice;
  deepLinks?: { onLink(handler: (link: { fragment: string }) => void): void };
  /** Whether the device has a screen lock. */
  screenLock?: { isSet(): Promise<boolean> };
  /** Passwords that the user chose to keep, held by the phone's own protected store. */
  credentials?: {
    get(key: string): Promise<string | null>;
    set(key: string, secret: string): Promise<void>;
    remove(key: string): Promise<void>;
  };
  documents?: ShellDocuments;
  push?: ShellPush;
  /** Opens an address in the phone's own browser. */
  openInSystemBrowser(url: string): void;
  /** Opens an address in a browser inside the app. */
  openInAppBrowser(url: string): void;
}

declare global {
  interface Window {
    /** Set by the start page once the shell's bridge script has loaded. */
    isPhoneShellApp?: boolean;
    phoneShell?: PhoneShell;
  }
}

/** The shell around the client, or null in a browser. */
export const PHONE_SHELL = new InjectionToken<PhoneShell | null>('phone shell', {
  providedIn: 'root',
  factory: () => window.phoneShell ?? null,
});

/** Follows the app going out of view and coming back, which a shell tells by events on the document. */
export function onShellEvent(name: 'deviceready' | 'pause' | 'resume' | 'resign', handler: () => void): () => void {
  document.addEventListener(name, handler);
  return () => document.removeEventListener(name, handler);
}
