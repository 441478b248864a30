import { inject } from '@angular/core';
import { PagePart } from '../../core/routing/page-state';
import { OwnViewService } from '../../screens/services/own-view-service';

export const mailboxPage: PagePart = {
  // The mailbox is one's own, so the way back lets go of the learner or child that was shown before.
  header: { wayBack: () => ({ state: 'home', go: () => inject(OwnViewService).show() }) },
};
