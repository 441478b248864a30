import { readJson } from './browser-storage';

/** The school server of the session, straight from where the services keep it; empty when there is none. */
export function readStoredSchoolUrl(): string {
  const url = readJson('sessionStorage', 'schoolUrl');
  return typeof url === 'string' ? url : '';
}
