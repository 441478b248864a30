import type { BaseQueryArgs } from './base-api';

/** What the store, which lives outside the injector, may call of the services. */
interface ServiceBridge {
  query: (args: BaseQueryArgs) => Promise<unknown>;
}

export const serviceBridge = {} as ServiceBridge;

/** Filled once at start, before any screen exists. */
export function registerServiceBridge(members: ServiceBridge): void {
  Object.assign(serviceBridge, members);
}
