import { PagePart } from '../../core/routing/page-state';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { ExternalLinksService } from '../services/external-links-service';
import { PageLoads } from '../services/page-loads';
import { Links } from './links';

/** The page opens with the list; each address follows by itself. */
async function loadLinks(service: ExternalLinksService, demoModeService: DemoModeService): Promise<void> {
  const { links } = await service.getExternalLinks();
  service.externalLinks = links;
  if (demoModeService.isDemoMode) return;
  for (const link of links) {
    service.getExternalLinkFetch({ link_id: link.id }).then(
      ({ url }) => (link.url = url),
      // The request layer has told it, and the entry stays without an address.
      () => undefined,
    );
  }
}

export const linksPage: PagePart = {
  component: Links,
  resolve: [
    {
      token: 'linksPrepService',
      deps: [ExternalLinksService, DemoModeService, PageLoads],
      resolveFn: (service: ExternalLinksService, demoModeService: DemoModeService, pageLoads: PageLoads) =>
        pageLoads.orHome(() => loadLinks(service, demoModeService)),
    },
  ],
};
