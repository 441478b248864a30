import { readFileSync } from 'node:fs';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { avatarDrawing } from '../../static/drawings/avatar.ts';
import type { Page } from '../journey.ts';

export const REPORT = '/static/iframeoffline.html';
export const SERVICE_PAGE = '/kelmo/report';
export const PROXY = '/static/admin/service.php';

/** What the page sends to the proxy from now on, each as "method path field=value …". */
export function watchProxy(page: Page): string[] {
  const sent: string[] = [];
  page.on('request', (request) => {
    if (!request.url().endsWith(PROXY)) return;
    const form = new URLSearchParams(request.postData() ?? '');
    const data = [...form]
      .filter(([name]) => name.startsWith('data['))
      .map(([name, value]) => `${name.replace(/^data\[(\w+)]/, '$1')}=${value}`);
    sent.push([form.get('method'), form.get('url'), ...data].join(' '));
  });
  return sent;
}

/** Opens a page with the elements of the service's other pages; the proxy gives these replies, by path. */
export async function openServicePage(
  page: Page,
  school: SchoolServer,
  replies: Record<string, object> = {},
): Promise<void> {
  const body = readFileSync('e2e/wellbeing/service-page.html', 'utf8').replace(
    '<!-- avatar -->',
    String(avatarDrawing),
  );
  school.answer(SERVICE_PAGE, body, { lasting: true });
  await page.route('**/kelmo/api/**', (route) => route.fulfill({ body: '' }));
  await page.route(`**${PROXY}`, (route) => route.fulfill({ json: replies[route.request().postDataJSON().url] ?? {} }));
  await page.goto(SERVICE_PAGE);
}
