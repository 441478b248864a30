import { HashLocationService, UIRouter } from '@uirouter/core';

/** Keeps the pages' addresses behind "#!". */
class HashBangLocationService extends HashLocationService {
  override _get(): string {
    return super._get().replace(/^!/, '');
  }

  override _set(state: unknown, title: string, url: string, replace: boolean): void {
    super._set(state, title, `!${url}`, replace);
  }
}

export function useHashBang(router: UIRouter): void {
  router.locationService.dispose?.(router);
  router.locationService = new HashBangLocationService(router);
  router.locationConfig.hashPrefix = () => '!';
}
