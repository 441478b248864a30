import { Component, DoCheck, Injector, NgZone, afterNextRender, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { Busy } from '../../../../ui/forms/busy';
import { injectFormCheck } from '../../../../ui/forms/form-check';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { NotificationService } from '../../../../ui/notifications/notification-service';
import { CleanHtml } from '../../../../ui/rich-text/clean-html/clean-html';
import { CollectionLookups, DataCollectionUser } from '../../../services/data-collection-records';
import { CollectionField } from '../collection-field/collection-field';
import { RecordEditing } from '../record-editing';

/** About as many fields as a window holds, and the milliseconds left to the user before the next ones are drawn. */
const FIELDS_AT_A_TIME = 6;
const PAUSE = 20;

/** A person's record by category, to be corrected and sent. */
@Component({
  selector: 'f-collection-update',
  imports: [BLoader, Busy, CleanHtml, CollectionField, I18nPipe],
  templateUrl: './f-collection-update.html',
  styleUrl: './f-collection-update.scss',
})
export class FCollectionUpdate implements DoCheck {
  private readonly _injector = inject(Injector);
  private readonly _isComplete = injectFormCheck();
  private readonly _notificationService = inject(NotificationService);
  private readonly _zone = inject(NgZone);
  protected readonly editing = inject(RecordEditing);

  readonly lookups = input.required<CollectionLookups>();

  private _drawnUser?: DataCollectionUser;
  private _drawnCount = 0;
  private _isMoreComing = false;

  /** Another person's record shows its top at once, and the rest follows unasked, a few fields at a time. */
  ngDoCheck(): void {
    if (this._drawnUser !== this.editing.activeUser) {
      this._drawnUser = this.editing.activeUser;
      this._drawnCount = FIELDS_AT_A_TIME;
    }
    if (this._isMoreComing || this._drawnCount === Infinity) return;
    if (this._drawnCount >= Object.values(this.editing.model).flatMap(Object.keys).length) this._drawnCount = Infinity;
    else this._drawMoreSoon();
  }

  protected get sections(): { category: string; names: string[] }[] {
    let room = this._drawnCount;
    return Object.entries(this.editing.model).flatMap(([category, fields]) => {
      const names = Object.keys(fields).slice(0, room);
      room -= names.length;
      return names.length ? [{ category, names }] : [];
    });
  }

  protected async save(event: Event, form: HTMLFormElement): Promise<void> {
    event.preventDefault();
    if (form.querySelector('[name^="day_"]:invalid')) {
      void this._notificationService.showWarningNotification({ text: 'CATERING.WEEKLY_MEAL_PATTERN' });
    }
    if (!this._isComplete(form)) return;
    const focused = document.activeElement as HTMLElement | null;
    await this.editing.save();
    // The fields were out of reach meanwhile, which took the focus from whoever saved with Enter.
    const giveBack = () => document.activeElement === document.body && focused?.focus({ preventScroll: true });
    if (form.isConnected) afterNextRender(giveBack, { injector: this._injector });
  }

  private _drawMoreSoon(): void {
    this._isMoreComing = true;
    const drawMore = () => {
      this._isMoreComing = false;
      this._drawnCount += FIELDS_AT_A_TIME;
    };
    this._zone.runOutsideAngular(() => requestAnimationFrame(() => setTimeout(() => this._zone.run(drawMore), PAUSE)));
  }
}
