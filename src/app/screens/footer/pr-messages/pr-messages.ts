import { Component, computed, inject, input, output } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { LanguageService } from '../../../core/i18n/language-service';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { CardConfig, CardData, CardTap } from '../footer-card';
import { PrCouple } from '../pr-couple/pr-couple';

/** How many messages wait; a tap opens the mailbox, or shows there what has come. */
@Component({
  selector: 'pr-messages',
  imports: [PrCouple],
  template: '<pr-couple [config]="config" [data]="data()" />',
})
export class PrMessages {
  private readonly _appEvents = inject(AppEvents);
  private readonly _languageService = inject(LanguageService);
  private readonly _routeClassService = inject(RouteClassService);

  readonly messages = input<number>();
  readonly callback = output<CardTap>();

  protected readonly config: CardConfig = {
    background: 'linear-gradient(135deg, #fd6b5c, #eb5756)',
    svgName: 'envelope',
    callback: (event) => this.goToMessages(event),
  };

  protected readonly data = computed((): CardData => ({
    title: this._languageService.translate('COMMUNICATOR.MESSAGES'),
    body: this._languageService.translate('COMMUNICATOR.NEW_MESSAGE_FOOTER', {
      COUNT: Math.max(this.messages() ?? 0, 0),
    }),
    footer: '',
  }));

  protected goToMessages(event: Event): void {
    if (this._routeClassService.rootStateName === 'communicator') return this._appEvents.emit('messages.asked', {});
    this.callback.emit({ e: event, config: { state: 'communicator.mailbox' } });
  }
}
