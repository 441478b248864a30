import * as catalogue from './avatar/catalogue.ts';
import * as configuration from './avatar/configuration.ts';
import { DEFAULT_CONFIG } from './avatar/drawing.ts';
import { refreshAvatarOptions, setUpEditor, updateAvatarOptions } from './avatar/editor.ts';
import { avatarItemIsOwned, showAvatarItemPurchaseModal } from './avatar/purchase.ts';
import * as tiles from './avatar/tiles.ts';
import { whenReady } from './shared/dom.ts';

export const names = {
  ...catalogue,
  ...configuration,
  ...tiles,
  avatarConfig: { ...DEFAULT_CONFIG },
  /** What an undo goes back to. */
  originalAvatarConfig: { ...DEFAULT_CONFIG },
  avatarItemIsOwned,
  refreshAvatarOptions,
  showAvatarItemPurchaseModal,
  updateAvatarOptions,
};

Object.assign(window, names);
whenReady(setUpEditor);
