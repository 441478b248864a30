import { Component, inject } from '@angular/core';
import { buildSettings } from '../../../../settings';
import { ConfigService } from '../../session/config-service';

/** Where the phone app is to be had; inside the app there is nothing to say. */
@Component({
  selector: 'l-stores',
  templateUrl: './l-stores.html',
  styleUrl: './l-stores.scss',
})
export class LStores {
  protected readonly stores = inject(ConfigService).isPhoneShellEnv
    ? []
    : [
        { name: 'Google Play', address: buildSettings.playStoreUrl },
        { name: 'App Store', address: buildSettings.appStoreUrl },
      ].filter(({ address }) => address);
}
