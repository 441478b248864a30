/*
 * Builds the HTML strings of the avatar editor's tiles: plain colour tiles, and tiles that preview
 * one item on the current drawing. Each item builder is fixed to a key and a view box; when
 * called, it checks ownership, copies parts out of the drawing and adds a price. A tile is a
 * snapshot as text, so it must be built again after the drawing or the owned items change.
 */
import { all, one } from '../shared/dom.ts';
import { Markup, markup } from '../shared/markup.ts';
import { findAvatarItemCost } from './catalogue.ts';
import { GROUP_PREFIXES, theDrawing } from './drawing.ts';
import { avatarItemIsOwned } from './purchase.ts';

const classesOf = (key: string, code: string) => `avatar-item ${key}${avatarItemIsOwned(key, code) ? ' owned' : ''}`;
/**
 * A cost of 0 gives no badge, so free items show no price.
 */
const badge = (cost: number) => (cost > 0 ? markup`<span class="cost">${cost}</span>` : '');

export function wrapAvatarOptions(tiles: string, areColours = false): string {
  return `<div class="options${areColours ? ' colours' : ''}">${tiles}</div>`;
}

/** The tile of a colour or an opacity. */
export function getAvatarOtherItemHTML(
  key: string,
  prefix: string,
  code: string,
  colour: string,
  position?: string,
  text?: string,
): string {
  const style = `background-color: #${colour}${position ? `; background-position: ${position}` : ''}`;
  return String(
    markup`<button type="button" class="${classesOf(key, code)} other-item" id="${prefix}_${code}" data-code="${key}" data-value="${code}" style="${style}" title="${text ?? `#${colour}`}">${text}${badge(findAvatarItemCost(key, code))}</button>`,
  );
}

/** The avatar's own skin with one item on it, cut to a view box. */
function picture(group: string, viewBox: string): Markup {
  const drawing = theDrawing();
  // With no drawing, or no such item in it, the tile keeps an empty picture with the same view
  // box.
  if (!drawing || !one(`.${CSS.escape(group)}`, drawing)) return markup`<svg viewBox="${viewBox}"></svg>`;
  // The shallow copy takes the root element without its children, so only the parts picked below
  // get in.
  const frame = drawing.cloneNode() as SVGSVGElement;
  // A copied id would occur twice in the page.
  for (const attribute of ['id', 'class', 'aria-label']) frame.removeAttribute(attribute);
  frame.setAttribute('viewBox', viewBox);
  frame.setAttribute('aria-hidden', 'true');
  for (const part of all(`.skin, .${CSS.escape(group)}`, drawing)) {
    // An item that the drawing hides through this attribute must still show in its preview.
    frame.appendChild(part.cloneNode(true) as Element).removeAttribute('display');
  }
  return new Markup(frame.outerHTML);
}

export type TileBuilder = (code: string, name: string, defaultCost: number, cost?: number) => string;

const builder =
  (key: string, viewBox: string): TileBuilder =>
  (code, name, defaultCost, cost) => {
    // The button's id is also the class by which picture finds the item in the drawing.
    const id = `${GROUP_PREFIXES[key]}_${code}`;
    // Only a missing cost falls back to the default: a cost of 0 with a default of 50 stays 0 and
    // shows no badge.
    return String(
      markup`<button type="button" class="${classesOf(key, code)}" id="${id}" data-code="${key}" data-value="${code}">${picture(id, viewBox)}<span class="name">${name}</span>${badge(cost ?? defaultCost)}</button>`,
    );
  };

/**
 * View boxes give left, top, width and height, so this one shows a square of 160 units from (100,
 * 90).
 */
const FACE = '100 90 160 160';
const HEAD = '40 20 280 280';

export const getAvatarEyesOption: TileBuilder = builder('eyes', FACE);
export const getAvatarEyebrowsOption: TileBuilder = builder('eyebrows', FACE);
export const getAvatarMouthOption: TileBuilder = builder('mouth', FACE);
export const getAvatarHairStyleOption: TileBuilder = builder('hairstyle', HEAD);
export const getAvatarFacialHairOption: TileBuilder = builder('facialhair', '80 90 200 200');
export const getAvatarClothesOption: TileBuilder = builder('clothes', '55 110 250 250');
export const getAvatarGlassesOption: TileBuilder = builder('glasses', FACE);
export const getAvatarAccessoriesOption: TileBuilder = builder('accessories', HEAD);
