import { type Fields, encodeFields } from '../shared/form-fields.ts';

/** The service's own site forwards what is sent here, as the user who is signed in there. */
const PROXY = 'admin/service.php';

/** Gives the reply; undefined when there is no answer, an error status or no JSON. */
async function send<Reply>(path: string, method: string, fields: Fields): Promise<Reply | null | undefined> {
  const form = encodeFields(fields);
  const isGet = method.toLowerCase() === 'get';
  const query = isGet && String(form) ? `?${form}` : '';
  try {
    const response = await fetch(SERVICE_API_URL + path + query, {
      method: method.toUpperCase(),
      headers: { Accept: 'application/json' },
      body: isGet ? undefined : form,
    });
    return response.ok ? await response.json() : undefined;
  } catch {
    return undefined;
  }
}

type Callback<Reply> = (reply: Reply | null) => void;

/** Calls the service through its proxy. A failure calls nothing and shows nothing. */
export function authenticatedAPIRequest<Reply>(
  url: string,
  onSuccess?: Callback<Reply>,
  method?: unknown,
  data?: Fields,
): void {
  const fields = { action: 'apirequest', url, method: typeof method === 'string' ? method : 'get', data: data ?? {} };
  void send<Reply>(PROXY, 'post', fields).then((reply) => reply !== undefined && onSuccess?.(reply));
}

async function sendOrAlert<Reply>(path: string, method: string, fields: Fields, done?: Callback<Reply>): Promise<void> {
  const reply = await send<Reply>(path, method, fields);
  if (reply === undefined) alert('Error loading data, please try again.');
  else done?.(reply);
}

export function apiRequest<Reply>(path: string, method: string, done?: Callback<Reply>): void {
  void sendOrAlert(path, method, {}, done);
}

export function localAjaxRequest<Reply>(action: string, method: string, done?: Callback<Reply>, data?: Fields): void {
  void sendOrAlert(PROXY, method, Object.assign(data ?? {}, { action }), done);
}

/** The requests whose end a page waits for; entries stay when they are complete. */
export const _kelmoAjaxRequests: { code: string; complete: boolean }[] = [];

export function addAjaxRequest(code: string): void {
  _kelmoAjaxRequests.push({ code, complete: false });
}

export function setAjaxRequestComplete(code: string): void {
  const entry = _kelmoAjaxRequests.find((request) => request.code === code && !request.complete);
  if (entry) entry.complete = true;
  if (checkAllAjaxRequestComplete()) window.onAjaxRequestsComplete?.();
}

export function checkAllAjaxRequestComplete(): boolean {
  return _kelmoAjaxRequests.every(({ complete }) => complete);
}
