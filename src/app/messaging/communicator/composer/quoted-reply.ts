import { escapeHtml } from '../../../core/utilities/escape-html';
import { asMarkup } from '../../../ui/rich-text/as-markup';
import { cleanFragment } from '../../../ui/rich-text/clean-markup';
import { CommunicatorMessage, textAsMarkup } from '../../services/message-records';

const grey = (markup: string) => `<p><font color="#aaa">${markup}</font></p>`;

function cleanBody(markup: string): string {
  const holder = document.createElement('div');
  holder.append(cleanFragment(markup));
  return holder.innerHTML;
}

/** The body that a reply starts with: room to write, then who wrote what and when. `toWhom` reads "to Ms Ada Cole". */
export function quotedReply({ sender, date, type, subject, body }: CommunicatorMessage, toWhom: string): string {
  const heading = ['------------', [sender?.name, toWhom].filter(Boolean).join(' '), date ?? ''];
  const quote = type === 'sms' ? textAsMarkup(subject) : cleanBody(asMarkup(body));
  return `${'<br>'.repeat(5)}${heading.map((line) => grey(escapeHtml(line))).join('')}<br>${grey(quote)}`;
}
