import { Component, inject, input, output } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { LanguageService } from '../../../core/i18n/language-service';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { StatusLesson, StatusService } from '../../../core/session/status-service';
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
  private readonly _stateService = inject(StateService);
  private readonly _statusService = inject(StatusService);

  readonly lesson = input<StatusLesson | null>();
  readonly callback = output<CardTap>();

  protected readonly config: CardConfig = {
    background: 'linear-gradient(135deg, #6e76c0, #3988c6)',
    svgName: 'registers',
    callback: (event) => this.goToRegister(event),
  };

  protected get data(): CardData {
    return {
      title: this._languageService.translate('REGISTER.CURRENT_REGISTER'),
      body: this.lesson()?.period_name ?? '',
      footer: '',
    };
  }

  protected goToRegister(event: Event): void {
    event.preventDefault();
    const { rootStateName } = this._routeClassService;
    if (rootStateName === 'registers') {
      const isOpen = this._statusService.isRegisterNow(this._globals.params['id']);
      if (!isOpen) void this._stateService.go('registers.register', this._params('marks'));
      return;
    }
    const page = rootStateName === 'communicator' ? 'plan' : 'marks';
    this.callback.emit({ e: event, config: { state: 'registers.register', params: this._params(page) } });
  }

  private _params(page: 'marks' | 'plan'): Record<string, unknown> {
    const { '#': _hash, ...params } = this._globals.params;
    return { ...params, date: null, id: this.lesson()?.register_id, page };
  }
}
