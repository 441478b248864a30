import { Component, inject } from '@angular/core';
import { buildSettings } from '../../../../settings';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { RouteClassService } from '../../routing/route-class-service';
import { BBook } from '../b-book/b-book';
import { BDemoInfo } from '../b-demo-info/b-demo-info';
import { LDemoSelectRole } from '../l-demo-select-role/l-demo-select-role';
import { LStores } from '../l-stores/l-stores';

/** Tries the client without a school: the choice of a role, or the title of the one in the address. */
@Component({
  selector: 'demo',
  imports: [BBook, BDemoInfo, I18nPipe, LDemoSelectRole, LStores],
  templateUrl: './demo.html',
  styleUrl: './demo.scss',
})
export class Demo {
  private readonly _routeClassService = inject(RouteClassService);
  protected readonly makerUrl = buildSettings.makerUrl;

  protected get isRoleChoice(): boolean {
    return this._routeClassService.secondPartOfCurrentState === 'demo';
  }

  protected get isRole(): boolean {
    return this._routeClassService.fullStateName.startsWith('demo.');
  }
}
