/*
 * Hands the samples to the modal service and keeps the answer to a question for the template.
 * `open` passes on a sample's id, scope and title as they are, while `ask` waits for a yes or no
 * and turns it into a word. `stack` uses both, and waits for no dialog before it opens the next.
 */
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

  protected open({ id, title, scope }: Sample): void {
    this._modalDefaultService.showModalWithTemplates(id, scope, { title });
  }

  protected async ask(): Promise<void> {
    const isYes = await this._modalDefaultService.confirm({
      title: 'Delete group',
      message: 'Delete the group <b>8B Science</b>? Its 24 learners stay at the school.',
      about: '8B Science',
      deletes: true,
    });
    this.answer = isYes ? 'Deleted' : 'Kept';
  }

  /** A question over a dialog over a dialog. */
  protected stack(): void {
    // Taken by position: the fourth of `Lists` is `People`, the first of `Choices` is `Variables`.
    // A new order in `samples` would open others here.
    this.open(samples['Lists'][3]);
    this.open(samples['Choices'][0]);
    void this.ask();
  }

  protected toast(type: ToastKind): void {
    void this._notificationService.showNotification({ type, title: type, text: 'The register of 8B has been saved.' });
  }
}
