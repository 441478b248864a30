import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { ActiveToast, ToastrService, provideToastr } from 'ngx-toastr';
import { BToast } from './b-toast/b-toast';
import type { ToastKind, ToastOptions } from './notification-service';

export interface ToastContent {
  kind: ToastKind;
  text: string;
  title: string;
  /** It tells of a failure with a record, so its title may carry a reference that no other has. */
  hasRecord: boolean;
}

export interface Toaster {
  /** Opens a toast, or gives back the open one that says the same. */
  open: (content: ToastContent, options?: ToastOptions) => ActiveToast<unknown>;
  closeAll: () => void;
}

export function createToaster(parent: EnvironmentInjector): Toaster {
  const defaults = provideToastr({
    closeButton: true,
    timeOut: 5000,
    extendedTimeOut: 2500,
    toastComponent: BToast,
    positionClass: 'toasts',
    iconClasses: { success: '_success', warning: '_warning', error: '_error' },
  });
  const toastrService = createEnvironmentInjector([defaults, ToastrService], parent).get(ToastrService);
  const contents = new WeakMap<ActiveToast<unknown>, ToastContent>();

  const open: Toaster['open'] = (content, { onTap, ...options } = {}) => {
    const same = toastrService.toasts.find(
      (toast) => stateOf(toast) !== 'removed' && saysTheSame(contents.get(toast)!, content),
    );
    if (same) {
      // Told again, it stays as long as a new one would.
      if (stateOf(same) === 'active' && !options.disableTimeOut) same.toastRef.onDuplicate(true, false);
      return same;
    }
    const toast = toastrService[content.kind](content.text, content.title, options);
    contents.set(toast, content);
    if (onTap) toast.onTap.subscribe(onTap);
    // While a template of the page keeps throwing, the drawing of the page breaks off before it gets here.
    toast.onShown.subscribe(() => toast.portal.changeDetectorRef.detectChanges());
    return toast;
  };
  return { open, closeAll: () => toastrService.clear() };
}

/** A toast that was closed is listed for a moment longer, and can't stand for a new message. */
function stateOf({ portal }: ActiveToast<unknown>): string {
  return (portal.instance as BToast).state();
}

function saysTheSame(a: ToastContent, b: ToastContent): boolean {
  return a.text === b.text && (a.title === b.title || a.hasRecord || b.hasRecord);
}
