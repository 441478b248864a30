import { Component, Injector, inject, input, runInInjectionContext } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { RegisterRecord } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterAdditions, RegisterButton, RegisterContext } from '../../shared/register-additions';
import { RegisterDialogs } from '../register-dialogs';
import { RegisterSelection } from '../register-selection';

/** The buttons that features have added to the register. */
@Component({
  selector: 'register-buttons',
  imports: [I18nPipe, SvgUse],
  template: `
    @for (button of buttons; track button) {
      <button
        type="button"
        class="button _quiet"
        [title]="button.label | i18n"
        [attr.aria-label]="button.label | i18n"
        [attr.aria-disabled]="(action().isRunning && !button.isUrgent) || null"
        [disabled]="!!button.needsPick && !selection.learners.length"
        (click)="press(button)"
      >
        <svg-use [name]="button.icon" />
        <span>{{ button.label | i18n }}</span>
      </button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    .button {
      min-inline-size: var(--touch);
      padding-inline: var(--s2);
    }
    @media (width < 1240px) {
      span {
        display: none;
      }
    }
  `,
})
export class RegisterButtons {
  private readonly _injector = inject(Injector);
  private readonly _permissionService = inject(PermissionService);
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _registersService = inject(RegistersService);
  protected readonly selection = inject(RegisterSelection);
  protected readonly buttons = inject(RegisterAdditions).buttons.filter(
    ({ capability }) => !capability || this._permissionService.hasCapability(capability),
  );

  readonly register = input.required<RegisterRecord>();
  /** One dialog at a time is on its way, besides the urgent ones. */
  readonly action = input.required<Action>();

  protected async press(button: RegisterButton): Promise<void> {
    const register = this.register();
    const isOpen = () => register === this._registersService.register;
    const context: RegisterContext = {
      register,
      selected: this.selection.learners,
      clearSelection: () => isOpen() && this.selection.selectAll(false),
      keep: (dialog) => (isOpen() ? this._registerDialogs.keep(dialog) : dialog.close()),
    };
    const run = () => runInInjectionContext(this._injector, () => button.run(context));
    if (button.isUrgent) run();
    else await this.action().run(run);
  }
}
