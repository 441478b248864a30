import { readCookie } from '../shared/cookies.ts';
import { reportApp } from './application.ts';

/** The service's report script takes these off the token again. */
const TOKEN_PREFIX = 'klm:';
const TOKEN_SUFFIX = ':rp';

export function openWindow(url: string, target?: string, options?: string): void {
  const shellBrowser = window.webkit?.messageHandlers?.inAppBrowser;
  if (shellBrowser) shellBrowser.postMessage(JSON.stringify({ url, target, options }));
  else window.open(url, target, options);
}

export function KelmoReport(): void {
  const signIn = readCookie('reporttoken') ?? readCookie('token') ?? '';
  // The script expects both fields as they are, but a "+" would reach it as a blank.
  const token = btoa(TOKEN_PREFIX + signIn + TOKEN_SUFFIX).replaceAll('+', '%2B');
  openWindow(
    `${SERVICE_KELMO_URL}app/kelmo-report.php?url=${reportApp.urls.api}reports/kelmo-student&token=${token}`,
    'KelmoReportWin',
    'width=1024,height=800,location=no,toolbars=no',
  );
}

/** Pages that did not come over a secure connection have no clipboard interface. */
function copyBySelection(text: string): void {
  const area = Object.assign(document.createElement('textarea'), { value: text });
  area.style.cssText = 'position: fixed; left: -100vw';
  // What lies behind an open box can't be selected.
  (document.activeElement?.closest('dialog') ?? document.body).append(area);
  area.select();
  const isCopied = document.execCommand('copy');
  area.remove();
  if (!isCopied) throw new Error('The browser refused to copy.');
}

export async function copyTextToClipboard<T>(text: string, value?: T, done?: (value?: T) => void): Promise<void> {
  try {
    if (navigator.clipboard) await navigator.clipboard.writeText(text);
    else copyBySelection(text);
  } catch {
    return alert('Sorry, we were unable to copy the requested text');
  }
  done?.(value);
}
