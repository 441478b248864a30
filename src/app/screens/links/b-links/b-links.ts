import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PHONE_SHELL } from '../../../core/shell/phone-shell';
import { openSafely, safeLink, safePicture } from '../../../core/utilities/safe-url';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ExternalLink, ExternalLinksService } from '../../services/external-links-service';

/** Each site with its picture; one whose address has not come yet does nothing. */
@Component({
  selector: 'b-links',
  imports: [I18nPipe, SvgUse],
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
