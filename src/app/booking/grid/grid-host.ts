import { GridConfig } from './config/grid-config';
import { GridAction } from './table-action';
import { Translate } from './view/dom';

/** All that the grid knows of the client around it. */
export interface GridHost {
  /** The element that scrolls. */
  root: HTMLElement;
  /** Its child, which the table is drawn into and all positions are measured from. */
  wrapper: HTMLElement;
  config: GridConfig;
  isTouch: boolean;
  isMac: boolean;
  translate: Translate;
  hasDialog: () => boolean;
  send: (action: GridAction) => void;
}
