import type { StateService } from '@uirouter/core';
import type { NotificationRequest } from '../../ui/notifications/notification-service';
import type { BaseQueryArgs } from './base-api';

/** What code outside the services may call of them. */
export interface ServiceBridge {
  $state: StateService;
  goHome: () => void;
  showErrorNotification: (request: NotificationRequest) => unknown;
  showWarningNotification: (request: NotificationRequest) => unknown;
  showSuccessNotification: (request: NotificationRequest) => unknown;
  query: (args: BaseQueryArgs) => Promise<unknown>;
}

export const serviceBridge = {} as ServiceBridge;

/** Filled once at start, before any screen exists; a member that comes again replaces the earlier one. */
export function registerServiceBridge(members: Partial<ServiceBridge>): void {
  Object.assign(serviceBridge, members);
}

// The members are looked up at the call, not before.
export const bridgeNotifySuccess = (request: NotificationRequest) => serviceBridge.showSuccessNotification(request);
export const bridgeNotifyError = (request: NotificationRequest) => serviceBridge.showErrorNotification(request);
