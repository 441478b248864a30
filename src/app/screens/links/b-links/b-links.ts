import { Component, inject } from '@angular/core';
import { PHONE_SHELL } from '../../../core/shell/phone-shell';
import { openSafely, safeLink, safePicture } from '../../../core/utilities/safe-url';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ExternalLink, ExternalLinksService } from '../../services/external-links-service';

/** Each site with its picture; one whose address has not come yet does nothing. */
@Component({
  selector: 'b-links',
  imports: [UiEmpty, UiPageContainer],
  templateUrl: './b-links.html',
  styleUrl: './b-links.scss',
})
export class BLinks {
  private readonly _externalLinksService = inject(ExternalLinksService);
  private readonly _shell = inject(PHONE_SHELL);
  protected readonly safeLink = safeLink;
  protected readonly safePicture = safePicture;

  protected get links(): ExternalLink[] {
    return this._externalLinksService.externalLinks ?? [];
  }

  /** Inside the app a link would replace the client. */
  protected openOutside(event: Event, link: ExternalLink): void {
    if (!this._shell) return;
    event.preventDefault();
    openSafely(link.url, this._shell);
  }
}
