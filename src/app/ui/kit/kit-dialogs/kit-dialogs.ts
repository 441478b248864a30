import { Component, inject } from '@angular/core';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { NotificationService, ToastKind } from '../../notifications/notification-service';
import { Sample, samples } from './samples';

/** Opens each dialog and toast. */
@Component({
  selector: 'kit-dialogs',
  templateUrl: './kit-dialogs.html',
  styles: '.line { display: flex; flex-wrap: wrap; gap: var(--s2); margin-block: var(--s2) var(--s5) }',
})
export class KitDialogs {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);

  protected readonly groups = Object.entries(samples);
  protected readonly toasts: ToastKind[] = ['success', 'warning', 'error'];
  protected answer = '';

  protected open({ id, title, scope, isPushed }: Sample): void {
    if (isPushed) this._modalDefaultService.push({ id, title, scope });
    else this._modalDefaultService.showModalWithTemplates(id, scope, { title });
  }

  protected async ask(): Promise<void> {
    const question = this._modalDefaultService.showModalWithTemplates(
      'modal-confirm',
      {
        message: 'Delete the group <b>8B Science</b>? Its 24 learners stay at the school.',
        confirm: () => question.close(),
        cancel: () => question.cancel(),
      },
      { title: 'Delete group' },
    );
    const { isCancel } = await question.closed;
    this.answer = isCancel ? 'Kept' : 'Deleted';
  }

  /** A question over a dialog over a dialog. */
  protected stack(): void {
    this.open(samples['Lists'][3]);
    this.open(samples['Choices'][0]);
    void this.ask();
  }

  protected toast(type: ToastKind): void {
    void this._notificationService.showNotification({ type, title: type, text: 'The register of 8B has been saved.' });
  }
}
