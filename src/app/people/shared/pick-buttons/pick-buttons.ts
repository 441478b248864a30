import { Component, EnvironmentInjector, inject, input, runInInjectionContext } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { PeopleAdditions, PickButton, PickContext } from '../people-additions';

/** The buttons by which features take the picked people to their next step. */
@Component({
  selector: 'pick-buttons',
  imports: [I18nPipe],
  template: `
    @for (button of buttons; track button) {
      <button
        type="button"
        class="button _main"
        [class._busy]="busy === button"
        [disabled]="busy || (button.needsPick && !context()().selected.length)"
        (click)="run(button)"
      >
        {{ labelOf(button) | i18n }}
      </button>
    }
  `,
  styles: ':host { display: contents }',
})
export class PickButtons {
  private readonly _additions = inject(PeopleAdditions);
  private readonly _injector = inject(EnvironmentInjector);
  private readonly _routeClassService = inject(RouteClassService);

  readonly place = input.required<PickButton['place']>();
  /** Asked anew whenever a button is drawn or pressed. */
  readonly context = input.required<() => PickContext>();

  protected busy: PickButton | null = null;

  constructor() {
    void this._additions.prepare();
  }

  protected get buttons(): PickButton[] {
    return this._additions.buttonsOf(this.place(), this._routeClassService, this.context()());
  }

  protected labelOf({ label }: PickButton): string {
    return typeof label === 'string' ? label : label(this.context()());
  }

  protected async run(button: PickButton): Promise<void> {
    this.busy = button;
    try {
      await runInInjectionContext(this._injector, () => button.run(this.context()()));
    } catch {
      // The request layer has told it; the picks stay for another try.
    } finally {
      this.busy = null;
    }
  }
}
