import { MenuService } from './menu-service';

/** Changes whose items and picture the menu shows at home: the circle comes to the centre, and changes while unseen. */
export function changeMenu(menuService: MenuService, isCentred: boolean, change: () => void): void {
  const { MENU_IN, MENU_HIDE, MENU_INIT, MENU_EMPTY } = menuService.eventsName;
  const [promises, params] = isCentred
    ? [[MENU_EMPTY, MENU_HIDE, MENU_INIT, MENU_EMPTY], undefined]
    : [
        [MENU_IN, MENU_HIDE, MENU_INIT, MENU_EMPTY],
        [[2], [3]],
      ];
  menuService.setEvents(promises, params, [null, null, change, 'bindEvents']);
}
