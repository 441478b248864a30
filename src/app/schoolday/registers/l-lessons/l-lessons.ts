import { Component, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { RecordId, RegisterListEntry } from '../../services/registers-records';

/** A day's registers; a tap opens one. */
@Component({
  selector: 'l-lessons',
  imports: [I18nPipe, SvgUse],
  templateUrl: './l-lessons.html',
  styleUrl: './l-lessons.scss',
})
export class LLessons {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _stateService = inject(StateService);

  readonly registers = input.required<RegisterListEntry[]>();
  protected isLoading = false;

  protected async openRegister(id: RecordId): Promise<void> {
    if (this.isLoading) return;
    this.isLoading = true;
    try {
      await this._stateService.go('registers.register', { id, page: 'marks', date: this._globals.params['date'] });
    } catch {
      // Whatever held the move has been told by who held it.
    } finally {
      this.isLoading = false;
    }
  }
}
