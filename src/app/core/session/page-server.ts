import { buildSettings } from '../../../settings';

/** "localhost", or an address of numbers. */
export function isDeveloperHost(host: string): boolean {
  return host === 'localhost' || /\d{1,3}\.\d{1,3}\.\d{1,3}\.\d{1,3}/.test(host);
}

/** The school server of the page itself. */
export function pageServer(isLocalhost: boolean): string {
  return isLocalhost ? buildSettings.devAPIServer : `${location.origin}/api/`;
}
