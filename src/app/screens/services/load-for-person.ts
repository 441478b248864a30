import { DestroyRef, NgZone, afterEveryRender, inject } from '@angular/core';
import { UserService } from '../../core/session/user-service';
import { MenuService } from './menu-service';

/** What a page shows of one person; null while it loads. */
export interface PersonData<T> {
  value: T | null;
}

/**
 * Loads what a page shows of the person being looked at, and loads again as soon as that is somebody else.
 * Called where a page's fields are set; a load that fails leads home.
 */
export function loadForPerson<T>(load: (id: string) => Promise<T>): PersonData<T> {
  const userService = inject(UserService);
  const menuService = inject(MenuService);
  const zone = inject(NgZone);
  const data: PersonData<T> = { value: null };
  let shownId: string | null = null;
  let isOpen = true;

  const currentId = () => userService.user?.idFromLastAction ?? null;
  const follow = () => {
    const id = currentId();
    if (!isOpen || id === shownId) return;
    shownId = id;
    data.value = null;
    if (id === null) return;
    load(id).then(
      (value) => {
        if (id === shownId) data.value = value;
      },
      () => {
        if (id === shownId) menuService.goHome();
      },
    );
  };

  follow();
  afterEveryRender(() => {
    // A load changes what is shown, so it waits until the drawing has ended.
    if (currentId() !== shownId) void Promise.resolve().then(() => zone.run(follow));
  });
  inject(DestroyRef).onDestroy(() => {
    isOpen = false;
    shownId = null;
  });
  return data;
}
