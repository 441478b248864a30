/*
 * Shows the help articles and the videos of the admin pages in two boxes. Articles are fetched,
 * sanitised and laid out as an accordion, while the video functions all end in showPlayer, which
 * fills the box before opening it. Closing the video box should go with hideVideoModal, as
 * emptying the body is what ends playback.
 */
import { TEN_YEARS, toggleCookie } from '../shared/cookies.ts';
import { byId, onClick, one } from '../shared/dom.ts';
import { library } from '../shared/libraries.ts';
import { Markup, fill, markup } from '../shared/markup.ts';
import { listOf } from '../shared/replies.ts';
import { showModal } from './boxes.ts';

interface Help {
  data?: { categories?: { title: string; articles?: { title: string; is_youtube: boolean; content: string }[] }[] };
}

const youtubePlayer = (id: string, title: string) =>
  markup`<iframe width="560" height="315" title="${title}" src="https://www.youtube.com/embed/${encodeURIComponent(id)}" allowfullscreen></iframe>`;

async function showArticles(reply: Help | null): Promise<void> {
  // If loading the sanitiser fails, the error passes to the catch in showHelp and no article is
  // shown.
  const { purifier } = await library('sanitiser');
  const accordion = listOf(reply?.data?.categories).flatMap(({ title: heading, articles }, category) => {
    // A category without a list of articles is left out, heading included, but still counts in the
    // numbering: the third category's first article ends in "2-0" either way.
    if (!Array.isArray(articles)) return [];
    // The shared name makes the browser keep at most one article open. Content is either a video
    // id or HTML, and the HTML goes through the sanitiser before it is wrapped as Markup.
    const cards = articles.map(
      ({ title, is_youtube, content }, article) => markup`<details class="card" name="help-article">
        <summary id="help-article-title-${category}-${article}">${title}</summary>
        <div id="help-article-content-${category}-${article}">
          ${is_youtube ? youtubePlayer(content, title) : new Markup(purifier.sanitize(content))}
        </div>
      </details>`,
    );
    return markup`<h3>${heading}</h3>${cards}`;
  });
  fill(one('#helpModal .modal-body'), accordion);
  showModal('#helpModal');
}

export function showHelp(): void {
  if (!byId('helpModal')) return;
  window.apiRequest<Help>('help/admin', 'get', (reply) => {
    // The request ignores what this callback returns, so a rejection has to be caught here for the
    // user to be told.
    showArticles(reply).catch(() => alert('Error loading data, please try again.'));
  });
}

function showPlayer(player: Markup, title: string, footer?: string, header?: string | Markup): void {
  fill(one('#videoModal .modal-title'), title);
  fill(one('#videoModal .modal-body'), markup`${header ? markup`<p>${header}</p>` : ''}${player}`);
  fill(one('#videoModal .modal-footer .extra'), footer ?? '');
  showModal('#videoModal');
}

export function showVideo(file: string, title: string, footer?: string, header?: string | Markup): void {
  const source = markup`<source src="${SERVICE_KELMO_URL}api/admin/assets/video/${file}" type="video/mp4">`;
  const player = markup`<video controls autoplay>${source}Your browser does not support videos</video>`;
  showPlayer(player, title, footer, header);
}

export function showYoutubeVideo(id: string, title: string, footer?: string): void {
  showPlayer(youtubePlayer(id, title), title, footer);
}

export function showExplainerVideo(): void {
  const choice = markup`<label><input type="checkbox"> Do not show this video again</label>`;
  showVideo('explainer.mp4', 'How it works...', '', choice);
  // The checkbox exists only once showVideo has filled the box, so the handler comes after it.
  onClick('#videoModal .modal-body input', (box) =>
    toggleCookie('hideexplainervideo', (box as HTMLInputElement).checked, TEN_YEARS),
  );
}

/** Taking the player away stops the video. */
export function hideVideoModal(): void {
  fill(one('#videoModal .modal-body'), '');
}

export function loadYoutubeJsAPI(): void {
  const id = 'youtube-iframe-api-js';
  // The player's script calls this function only once, when it loads; if its element is already
  // there, the call is made here instead.
  if (byId(id)) return window.onYouTubeIframeAPIReady();
  one('script')?.before(
    Object.assign(document.createElement('script'), { id, src: 'https://www.youtube.com/iframe_api' }),
  );
}
