import { Pipe, PipeTransform } from '@angular/core';
import { asMarkup } from '../../../ui/rich-text/as-markup';
import { CommunicatorMessage, plainSubject } from '../../services/message-records';

/** What a message is about, in the list: its subject, or the beginning of its text, as that of a message to the app. */
@Pipe({ name: 'messageLine' })
export class MessageLine implements PipeTransform {
  transform({ subject, body }: CommunicatorMessage): string {
    return plainSubject(subject).trim() || textOf(plainSubject(asMarkup(body))).slice(0, 200);
  }
}

function textOf(markup: string): string {
  const { body } = new DOMParser().parseFromString(markup, 'text/html');
  for (const style of body.querySelectorAll('style')) style.remove();
  // Paragraphs are words apart, also on one line.
  for (const block of body.querySelectorAll('p, div, li, td, br, h1, h2, h3')) block.after(' ');
  return body.textContent.trim();
}
