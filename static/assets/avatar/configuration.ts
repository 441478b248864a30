import { all, one } from '../shared/dom.ts';
import { findAvatarItemCost } from './catalogue.ts';
import { type AvatarConfig, copyOfDrawing, drawPart } from './drawing.ts';
import { avatarItemIsOwned, closePurchasePanel, showAvatarItemPurchaseModal } from './purchase.ts';

export function backupAvatarConfig(config: AvatarConfig = window.avatarConfig): void {
  window.originalAvatarConfig = { ...config };
}

export function updateAvatarElement(key: string, code: string, checksPurchase = false, backsUp = false): void {
  if (backsUp) backupAvatarConfig();
  drawPart(key, code, window.avatarConfig['hairstyle']);
  if (checksPurchase && findAvatarItemCost(key, code) && !avatarItemIsOwned(key, code)) {
    showAvatarItemPurchaseModal(key, code);
  }
}

/** The same from the editor, which scrolls up to where the avatar is seen. */
export function selectAvatarElement(key: string, code: string, checksPurchase = false, backsUp = false): void {
  one('#avatar-modal .modal-body')?.scrollTo(0, 0);
  updateAvatarElement(key, code, checksPurchase, backsUp);
}

/** Applies a whole configuration, whose items then count as owned; without one, draws the present one again. */
export function updateAvatar(config?: AvatarConfig): void {
  if (config) window.avatarConfig = config;
  backupAvatarConfig();
  for (const [key, code] of Object.entries(window.avatarConfig)) {
    window.addItemToInventory?.('avatar', key, code);
    updateAvatarElement(key, code);
  }
  for (const holder of all(`.profile-avatar-clone${config ? '' : ':not(.not-default-avatar)'}`)) {
    holder.replaceChildren(copyOfDrawing() ?? '');
  }
}

export function undoLastAvatarElementChange(): void {
  Object.assign(window.avatarConfig, window.originalAvatarConfig);
  for (const [key, code] of Object.entries(window.avatarConfig)) updateAvatarElement(key, code);
}

/** Takes back the item that waits to be bought, if there is one. */
export function cancelAvatarChange(): void {
  if (closePurchasePanel()) undoLastAvatarElementChange();
}
