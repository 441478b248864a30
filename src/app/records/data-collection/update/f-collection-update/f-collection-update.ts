import { Component, Injector, afterNextRender, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { Busy } from '../../../../ui/forms/busy';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { CleanHtml } from '../../../../ui/rich-text/clean-html/clean-html';
import { CollectionLookups } from '../../../services/data-collection-records';
import { injectFormCheck } from '../../editors/form-check';
import { CollectionField } from '../collection-field/collection-field';
import { RecordEditing } from '../record-editing';

/** A person's record by category, to be corrected and sent. */
@Component({
  selector: 'f-collection-update',
  imports: [BLoader, Busy, CleanHtml, CollectionField, I18nPipe],
  templateUrl: './f-collection-update.html',
  styleUrl: './f-collection-update.scss',
})
export class FCollectionUpdate {
  private readonly _injector = inject(Injector);
  private readonly _isComplete = injectFormCheck();
  private readonly _notificationService = inject(NotificationService);
  protected readonly editing = inject(RecordEditing);
  protected readonly namesOf = Object.keys;

  readonly lookups = input.required<CollectionLookups>();

  protected async save(event: Event, form: HTMLFormElement): Promise<void> {
    event.preventDefault();
    if (form.querySelector('[name^="day_"]:invalid')) {
      void this._notificationService.showWarningNotification({ text: 'CATERING.WEEKLY_MEAL_PATTERN' });
    }
    if (!this._isComplete(form)) return;
    const focused = document.activeElement as HTMLElement | null;
    await this.editing.save();
    // The fields were out of reach meanwhile, which took the focus from whoever saved with Enter.
    if (form.isConnected) afterNextRender(() => focused?.focus({ preventScroll: true }), { injector: this._injector });
  }
}
