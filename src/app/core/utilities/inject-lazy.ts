import { Injector, ProviderToken, inject } from '@angular/core';

/** For two services that need each other: the later one is looked up when it is first used. */
export function injectLazy<T>(token: () => ProviderToken<T>): () => T {
  const injector = inject(Injector);
  let service: T | undefined;
  return () => (service ??= injector.get(token()));
}
