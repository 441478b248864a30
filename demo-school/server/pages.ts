import type { IncomingMessage } from 'node:http';
import { personOf } from '../accounts.ts';
import { fullName, type School } from '../school.ts';
import { localOrigin } from './http.ts';

/** Plays an identity provider: one button for each account, leading back to the client as signed in there. */
export function signInPage(request: IncomingMessage, school: School): string {
  const client = localOrigin(request.headers.referer) ?? school.address;
  const buttons = school.accounts.map((account) => {
    const query = new URLSearchParams({
      idp_token: school.sessions.giveTicket(account),
      server_url: `${school.address}/api/`,
      establishment_id: String(school.id),
    });
    return link(`${client}/#!/login?${query}`, `Continue as ${fullName(personOf(account, school))}`);
  });
  return page('Choose an account', buttons);
}

/** The e-mails that the school would have sent. */
export function mailPage({ mails }: School): string {
  return page(
    'Sent e-mails',
    mails.map(({ to, subject, link: address }) => link(address, `${subject} (${to})`)),
  );
}

export function link(address: string, text: string): string {
  return `<a href="${escaped(address)}">${escaped(text)}</a>`;
}

/** A plain page of a heading and lines of markup. */
export function page(title: string, lines: string[]): string {
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escaped(title)}</title>
<style>body { font: 17px sans-serif; margin: 2rem auto; max-width: 24rem } a { display: block; margin: 1rem 0 }</style>
<h1>${escaped(title)}</h1>
${lines.join('\n') || '<p>There is nothing here yet.</p>'}
</html>`;
}

function escaped(text: string): string {
  return text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
}
