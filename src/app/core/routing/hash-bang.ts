import { HashLocationService, UIRouter } from '@uirouter/core';

/** Keeps the pages' addresses behind "#!". */
class HashBangLocationService extends HashLocationService {
  /** Of two quick changes only the last counts: told of one address twice, the router would put the old one back. */
  override onChange(listener: EventListener) {
    return super.onChange((event) => {
      if ((event as HashChangeEvent).newURL === location.href) listener(event);
    });
  }

  override _get(): string {
    return super._get().replace(/^!/, '');
  }

  /** The router's own service never replaces: an address that redirects would stay in the history and block Back. */
  override _set(_state: unknown, _title: string, url: string, replace: boolean): void {
    if (replace) location.replace(`${location.href.split('#')[0]}#!${url}`);
    else location.hash = `!${url}`;
  }
}

export function useHashBang(router: UIRouter): void {
  router.locationService.dispose?.(router);
  router.locationService = new HashBangLocationService(router);
  router.locationConfig.hashPrefix = () => '!';
}
