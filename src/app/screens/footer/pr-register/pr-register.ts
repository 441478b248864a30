import { Component, inject, input, output } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { LanguageService } from '../../../core/i18n/language-service';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { StatusLesson, StatusService } from '../../../core/session/status-service';
import { sameId } from '../../../core/utilities/same-id';
import { CardConfig, CardData, CardTap } from '../footer-card';
import { PrCouple } from '../pr-couple/pr-couple';

/** The register of the lesson going on; a tap opens it. */
@Component({
  selector: 'pr-register',
  imports: [PrCouple],
  template: '<pr-couple [config]="config" [data]="data" />',
})
export class PrRegister {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _languageService = inject(LanguageService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _statusService = inject(StatusService);

  readonly lesson = input<StatusLesson | null>();
  readonly callback = output<CardTap>();

  protected readonly config: CardConfig = {
    background: 'linear-gradient(135deg, #6e76c0, #3988c6)',
    svgName: 'registers',
    callback: (event) => void this.goToRegister(event),
  };

  protected get data(): CardData {
    return {
      title: this._languageService.translate('REGISTER.CURRENT_REGISTER'),
      body: this.lesson()?.period_name ?? '',
      footer: '',
    };
  }

  protected async goToRegister(event: Event): Promise<void> {
    event.preventDefault();
    const { transitionHistory } = this._globals;
    const lastMove = transitionHistory.peekTail();
    const named = this.lesson()?.register_id;
    await this._statusService.followLesson();
    // Whoever has gone elsewhere meanwhile stays there.
    if (lastMove !== transitionHistory.peekTail()) return;
    // In a break it is still the register that the card has named.
    const id = this._statusService.status?.lessons?.current?.register_id ?? named;
    const { '#': _hash, ...shown } = this._globals.params;
    const { rootStateName } = this._routeClassService;
    if (rootStateName === 'registers' && sameId(id, shown['id'])) return;
    const page = rootStateName === 'communicator' ? 'plan' : 'marks';
    const params = { ...shown, date: null, id, page };
    this.callback.emit({ e: event, config: { state: 'registers.register', params } });
  }
}
