import { one, setDisabled, setHidden } from '../shared/dom.ts';
import { fill, markup } from '../shared/markup.ts';
import { findAvatarItemCost, getAvatarItem } from './catalogue.ts';

const PANEL = '#avatar-modal .confirm-panel';

/** The item that the panel offers, and the one for which "yes" was pressed last, each as "key code". */
let offered: string | null = null;
let ordered: string | null = null;

export function avatarItemIsOwned(key: string, code: string): boolean {
  return (
    window.itemInInventory?.('avatar', key, code) ?? !!window.reportApp?.inventory['avatar']?.[key]?.includes(code)
  );
}

/** Says whether the panel was shown. */
export function closePurchasePanel(): boolean {
  const panel = one(`${PANEL}.displayed`);
  panel?.classList.remove('displayed');
  offered = null;
  return !!panel;
}

/** The item in the panel is being paid for. */
export const isOfferTaken = () => offered === ordered && !!one(`${PANEL} .yes:disabled`);

function buy(key: string, code: string): void {
  if (!window.purchaseItem) return;
  const item = (ordered = offered);
  setDisabled(`${PANEL} .yes`, true);
  window.purchaseItem('avatar', key, code, () => {
    setDisabled(`${PANEL} .yes`, false);
    if (offered && offered !== item) {
      // The learner has gone on to another item, whose panel and choice stay.
      window.updateAvatarOptions(one('#avatar-sections .section.active')?.dataset['code'] ?? '');
      return;
    }
    closePurchasePanel();
    window.refreshAvatarOptions();
  });
}

export function showAvatarItemPurchaseModal(key: string, code: string): void {
  const panel = one(PANEL);
  if (!panel) return;
  const cost = findAvatarItemCost(key, code);
  const isAffordable = cost <= window.reportApp.tarvid;
  // Of a hair colour's three, the front one.
  const swatch = markup`<span class="swatch" style="background: #${code.split('_')[0]}"></span>`;
  const name = key === 'glassopacity' ? `${Number(code) * 100}%` : getAvatarItem(key, code)?.name;
  offered = `${key} ${code}`;
  setHidden(`${PANEL} .enabled`, !isAffordable);
  setHidden(`${PANEL} .not-enabled`, isAffordable);
  fill(one('.item .name', panel), name ?? swatch);
  fill(one('.item .cost', panel), `x${cost}`);
  const cancel = () => window.cancelAvatarChange();
  for (const [kind, act] of Object.entries({ yes: () => buy(key, code), no: cancel, ok: cancel })) {
    const button = one(`.${kind}`, panel);
    if (button) button.onclick = act;
  }
  panel.classList.add('displayed');
}
