import { buildSettings } from '../../../settings';
import { Id } from './evening-records';

/** Where a browser that is signed in holds an event's calls. */
export function callAddress(eventId: Id): string {
  return `${location.origin}/#!/parents-evening-call/${encodeURIComponent(eventId)}`;
}

/** Signs the phone's browser in to the web client, and leads on to the event's calls. */
export function callSignInAddress(event_id: Id, token: string, serverUrl: string): string {
  const query = [
    `idp_token=${encodeURIComponent(token)}`,
    `server_url=${encodeURIComponent(serverUrl)}`,
    'route_to=parenteventcall.event',
    `route_to_params=${encodeURI(JSON.stringify({ event_id }))}`,
  ];
  return `${buildSettings.webClientUrl}#!/login?${query.join('&')}`;
}
