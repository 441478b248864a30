import { HashLocationStrategy, LocationStrategy } from '@angular/common';
import { Injector } from '@angular/core';
import { HashLocationService, UIRouter } from '@uirouter/core';
import { readRaw } from '../store/browser-storage';

/** Keeps the pages' addresses behind "#!". */
class HashBangLocationService extends HashLocationService {
  /** Of two quick changes only the last counts: told of one address twice, the router would put the old one back. */
  override onChange(listener: EventListener) {
    return super.onChange((event) => {
      if ((event as HashChangeEvent).newURL === location.href) listener(event);
    });
  }

  override _get(): string {
    return super
      ._get()
      .replace(/^(!|%21)/, '')
      .replace(/(%[\da-f]{2})+|%/gi, letters);
  }

  /**
   * The router's own service never replaces: an address that redirects would stay in the history and block Back. One that
   * replaces has to be heard of, since it can lead on; one that is added follows its page, and need not halt it.
   */
  override _set(_state: unknown, _title: string, url: string, replace: boolean): void {
    const address = `${location.href.split('#')[0]}#!${url}`;
    if (replace) location.replace(address);
    else history.pushState(null, '', address);
  }
}

/** What is no encoded letter stands for itself: some servers send a bare "%", and mail programs cut long links off. */
function letters(encoded: string): string {
  try {
    // The build leaves out a call whose result is not used.
    return decodeURIComponent(encoded) && encoded;
  } catch {
    return encodeURIComponent(encoded);
  }
}

/**
 * Writes out the first page's address where there is none, before the router reads it: its own correction takes a turn
 * more, and so does the way that leads a stranger from home to the login page.
 */
export function writeOutFirstPage(): void {
  const page = readRaw('sessionStorage', 'aToken') === null ? '/login' : '/';
  if (!location.hash) history.replaceState(history.state, '', `${location.href.split('#')[0]}#!${page}`);
}

export function useHashBang(router: UIRouter, injector: Injector): void {
  router.locationService.dispose?.(router);
  // The framework's strategy would go on listening for nothing. Each change of address then holds the drawing of the new
  // page back until the browser has laid it out half-finished.
  (injector.get(LocationStrategy) as HashLocationStrategy).ngOnDestroy();
  router.locationService = new HashBangLocationService(router);
  router.locationConfig.hashPrefix = () => '!';
}
