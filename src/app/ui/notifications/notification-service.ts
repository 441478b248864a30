import { EnvironmentInjector, Injectable, inject } from '@angular/core';
import type { ActiveToast, IndividualConfig } from 'ngx-toastr';
import { buildSettings } from '../../../settings';
import { OVERTAKEN, SESSION_ENDED } from '../../core/faults/faults';
import { LanguageService } from '../../core/i18n/language-service';
import { MessageParams } from '../../core/i18n/message-format-interpolation';
import { PressGuard } from '../forms/press-guard';
import { ModalDefaultService } from '../modals/modal-default-service';
import { TITLE_BELOW } from './b-toast/b-toast';
import { Toaster, createToaster } from './toaster';

export type ToastKind = 'success' | 'warning' | 'error';

export interface ToastOptions extends Partial<
  Pick<IndividualConfig, 'timeOut' | 'extendedTimeOut' | 'tapToDismiss' | 'disableTimeOut' | 'payload'>
> {
  onTap?: () => void;
}

/** What is told to the user; texts are translation keys or literal texts. */
export interface NotificationRequest {
  text?: string;
  title?: string;
  type?: ToastKind;
  params?: MessageParams;
  options?: ToastOptions;
  /** The record of a failure, shown when the toast is tapped. */
  error?: any;
  translate?: (keys: string[], params?: MessageParams) => Promise<Record<string, string>>;
  /** Shows an error although the device is offline. */
  forceHandleNetworkError?: boolean;
}

const OFFLINE_TEXT = 'ERROR_NOTIFICATION.INTERNET_DISCONNECTED';

/** Shows short messages over the page. Its code comes with the first page: it must be there when the network is not. */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _injector = inject(EnvironmentInjector);
  private readonly _pressGuard = inject(PressGuard);
  private _toaster: Toaster | null = null;

  /** The last message that there is no network: a call that gets through closes it. */
  offlineToast: ActiveToast<unknown> | null = null;

  showSuccessNotification(request: NotificationRequest): Promise<ActiveToast<unknown>> {
    request.title ||= 'SUCCESS_NOTIFICATION.SUCCESS';
    request.type ||= 'success';
    return this.showNotification(request);
  }

  showWarningNotification(request: NotificationRequest): Promise<ActiveToast<unknown>> {
    request.title ||= 'COMMON.WARNING';
    request.type ||= 'warning';
    return this.showNotification(request);
  }

  /** Gives nothing when the toast is held back: the device is offline, or the call was the last user's. */
  showErrorNotification(request: NotificationRequest): Promise<ActiveToast<unknown>> | undefined {
    request.text ||= 'ERROR_NOTIFICATION.UNKNOWN_ERROR';
    request.title ||= 'ERROR_NOTIFICATION.ERROR';
    request.type ||= 'error';

    const { error } = request;
    const isSilent = (silent: { message: string }) =>
      error === silent || request.params?.['ERROR_MESSAGE'] === silent.message;
    if ([OVERTAKEN, SESSION_ENDED].some(isSilent)) return undefined;
    if (error?.status === -1 && error.request?.method === 'School.FromCode') {
      request.params = { ...request.params, ORIGIN: `${buildSettings.provisioningUrl} (port 443)` };
      request.text = 'ERROR_NOTIFICATION.SCHOOL_LIST_UNREACHABLE';
      error.message = this._languageService.translate(request.text, request.params);
    }
    if (error) {
      request.options = {
        ...request.options,
        tapToDismiss: false,
        timeOut: 8000,
        extendedTimeOut: 8000,
        onTap: () => this._showError(request),
      };
    }
    const requestId = error?.request?.result?.metrics?.uniqid;
    if (requestId) {
      request.params = { ...request.params, UNIQID: requestId };
      request.title = 'ERROR_NOTIFICATION.REQUEST_ID';
      request.options = { ...request.options, payload: TITLE_BELOW };
    }

    const isShown = navigator.onLine || request.text === OFFLINE_TEXT || request.forceHandleNetworkError;
    return isShown ? this.showNotification(request) : undefined;
  }

  async showNotification(request: NotificationRequest): Promise<ActiveToast<unknown>> {
    const { text = '', title = '', type = 'success', params, options } = request;
    const texts = await request.translate?.([title, text], params);
    const translated = (key: string) => (texts ? texts[key] : key && this._languageService.translate(key, params));
    this._toaster ??= createToaster(this._injector);
    const toast = this._toaster.open(
      { kind: type, text: translated(text), title: translated(title), hasRecord: !!request.error },
      options,
    );
    if (text === OFFLINE_TEXT) this.offlineToast = toast;
    if (type === 'error') this._closeWithNextTry(toast);
    return toast;
  }

  /** For the next try: what was wrong with the last one would lie over what comes. */
  closeAll(): void {
    this._toaster?.closeAll();
  }

  /** Whoever presses the same again has seen to it, and the message would stand beside the success. */
  private _closeWithNextTry({ toastRef }: ActiveToast<unknown>): void {
    const close = () => toastRef.manualClose();
    this._pressGuard.pressed?.addEventListener('click', close, { capture: true, once: true });
  }

  private _showError({ error, text = '', params }: NotificationRequest): void {
    if (this._modalDefaultService.data.some(({ scope }) => scope === error)) return;
    const title =
      error.status == null
        ? 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE'
        : 'ERROR_NOTIFICATION.ERROR_WITH_STATUS_AND_MESSAGE';
    this._modalDefaultService.showModalWithTemplates('modal-debug', error, {
      title,
      params: { ERROR_MESSAGE: this._languageService.translate(text, params), ERROR_STATUS: error.status },
    });
  }
}
