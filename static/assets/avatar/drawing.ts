import { all, one } from '../shared/dom.ts';

/** An item's code for each part of the avatar. */
export type AvatarConfig = Record<string, string>;

export const DEFAULT_CONFIG: AvatarConfig = {
  background: 'circle',
  skincolor: 'ffd950',
  hairstyle: 'bald',
  haircolor: '7a5649_262626_101010',
  fabriccolor: 'ff5c5c',
  backgroundcolor: '009DA0',
  mouth: 'none',
  eyes: 'none',
  eyebrows: 'none',
  facialhair: 'none',
  glasses: 'none',
  glassopacity: '0',
  accessories: 'none',
  clothes: 'none',
};

/** The keys that choose a group of the drawing, with the prefix of those groups' classes. */
export const GROUP_PREFIXES: Record<string, string> = {
  eyes: 'e',
  eyebrows: 'eb',
  mouth: 'm',
  hairstyle: 'h',
  facialhair: 'f',
  clothes: 'c',
  glasses: 'g',
  accessories: 'a',
};

/** No hair hangs out of these. */
const COVERS_HAIR = ['hijab', 'turban'];

export const theDrawing = () => one<SVGSVGElement>('#profile-avatar');

/** Shows one item's group in its layers, and hides the others there. */
export function showGroup(drawing: Element | null, key: string, code: string): void {
  const prefix = `${GROUP_PREFIXES[key]}_`;
  for (const group of all(`svg > g[class^=${prefix}]`, drawing)) {
    group.setAttribute('display', group.classList.contains(prefix + code) ? 'inline' : 'none');
  }
}

/** Draws one part; a hair colour goes on the given style. */
export function drawPart(key: string, code: string, hairstyle: string): void {
  const drawing = theDrawing();
  const set = (selector: string, attribute: string, value: string) => {
    for (const shape of all(selector, drawing)) shape.setAttribute(attribute, value);
  };
  if (key === 'accessories') {
    set('.hair_front, .hair_back', 'visibility', COVERS_HAIR.includes(code) ? 'hidden' : 'visible');
  }
  if (Object.hasOwn(GROUP_PREFIXES, key)) showGroup(drawing, key, code);
  else if (key === 'skincolor') set('.skin .body', 'fill', `#${code}`);
  else if (key === 'fabriccolor') set('.clothes .tinted', 'fill', `#${code}`);
  else if (key === 'glassopacity') set('.glasses .glass', 'fill-opacity', code);
  else if (key === 'backgroundcolor') {
    set('.avatar-background', 'display', code === 'none' ? 'none' : 'inline');
    if (code !== 'none') set('.avatar-background', 'fill', `#${code}`);
  } else if (key === 'haircolor') {
    const [front, back = front, facial = front] = String(code).split('_');
    const style = CSS.escape(`h_${hairstyle}`);
    set(`.hair_front .${style} .tinted`, 'fill', `#${front}`);
    set(`.hair_back .${style} .tinted`, 'fill', `#${back}`);
    set('.facialhair .tinted', 'fill', `#${facial}`);
  }
}

export function copyOfDrawing(): SVGSVGElement | null {
  const copy = (theDrawing()?.cloneNode(true) ?? null) as SVGSVGElement | null;
  copy?.removeAttribute('id');
  return copy;
}
