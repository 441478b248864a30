import { Component, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { StatusService } from '../../../core/session/status-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { RecordId, RegisterListEntry } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';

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
  private readonly _listing = inject(RegistersService).listing;
  private readonly _statusService = inject(StatusService);
  private readonly _move = new Action('load');

  readonly registers = input.required<RegisterListEntry[]>();

  /** A list that is about to be replaced rests too: it may be another teacher's than the panel names. */
  protected get isLoading(): boolean {
    return this._move.isRunning || this._listing.isRunning;
  }

  /** The lesson that the footer names. */
  protected isNow({ id }: RegisterListEntry): boolean {
    return this._statusService.isRegisterNow(id);
  }

  protected async openRegister(id: RecordId): Promise<void> {
    const { date } = this._globals.params;
    await this._move.run(() => this._stateService.go('registers.register', { id, page: 'marks', date }));
  }
}
