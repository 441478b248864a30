import { reportFault } from '../../core/faults/faults';
import { PagePart } from '../../core/routing/page-state';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { ExternalLinksService } from '../services/external-links-service';
import { pageLoad } from '../services/page-loads';
import { Links } from './links';

/** The page opens with the list; each address follows by itself. */
async function loadLinks(service: ExternalLinksService, demoModeService: DemoModeService): Promise<void> {
  const links = (await service.getExternalLinks()).links ?? [];
  service.externalLinks = links;
  if (demoModeService.isDemoMode) return;
  for (const link of links) {
    service.getExternalLinkFetch({ link_id: link.id }).then(({ url }) => (link.url = url), reportFault);
  }
}

export const linksPage: PagePart = {
  component: Links,
  resolve: [pageLoad('linksPrepService', ({ get }) => loadLinks(get(ExternalLinksService), get(DemoModeService)))],
};
