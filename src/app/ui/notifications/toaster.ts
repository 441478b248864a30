import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { ActiveToast, ToastrService, provideToastr } from 'ngx-toastr';
import { BToast } from './b-toast/b-toast';
import type { ToastKind, ToastOptions } from './notification-service';

/** Opens a toast, or gives back the open one that says the same. */
export type OpenToast = (kind: ToastKind, text: string, title: string, options?: ToastOptions) => ActiveToast<unknown>;

export function createToaster(parent: EnvironmentInjector): OpenToast {
  const defaults = provideToastr({
    closeButton: true,
    timeOut: 5000,
    extendedTimeOut: 2500,
    preventDuplicates: true,
    includeTitleDuplicates: true,
    toastComponent: BToast,
    positionClass: 'toasts',
    iconClasses: { success: '_success', warning: '_warning', error: '_error' },
  });
  const toastrService = createEnvironmentInjector([defaults, ToastrService], parent).get(ToastrService);

  return (kind, text, title, { onTap, ...options } = {}) => {
    const open = new Set(toastrService.toasts);
    const toast = toastrService[kind](text, title, options);
    if (onTap && !open.has(toast)) toast.onTap.subscribe(onTap);
    return toast;
  };
}
