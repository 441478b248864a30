import { MenuAction, MenuEvent } from '../services/menu-config';

/** The methods of a menu that a programme can name. */
export type MenuMethods = Partial<Record<Extract<MenuAction, string>, () => void>>;

/** By then the page shows what the actions before have changed. */
export const nextTurn = () => new Promise<void>((resolve) => setTimeout(resolve));

/** Does the actions of one step, in order. */
export function doActions(actions: NonNullable<MenuEvent['actions']>[number] | undefined, methods: MenuMethods): void {
  for (const action of [actions ?? []].flat() as MenuAction[]) {
    if (typeof action === 'function') action();
    else methods[action]?.();
  }
}
