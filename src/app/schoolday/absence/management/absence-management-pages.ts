import { RequestService } from '../../../core/request/request-service';
import { PagePart } from '../../../core/routing/page-state';
import { MenuService } from '../../../screens/services/menu-service';
import { LoadContext, pageLoad } from '../../../screens/services/page-loads';
import { DeviceService } from '../../../ui/layout/device-service';
import { whenLeft } from '../../../screens/services/when-left';
import { AbsenceService } from '../absence-service';
import { AbsenceManagement } from './absence-management';
import { Absences } from './absences';
import { TRegistersMissing } from './t-registers-missing';

/** These pages are for the desk: a narrow window goes home. */
const wideLoad = (token: string, load: (context: LoadContext) => unknown) =>
  pageLoad(token, (context) =>
    context.get(DeviceService).isMobileScreen() ? context.get(MenuService).goHome() : load(context),
  );

export const absenceManagementPage: PagePart = { component: AbsenceManagement };

export const absencesPage: PagePart = {
  component: Absences,
  resolve: [
    wideLoad('absenceManagementPrepService', ({ get }) =>
      get(AbsenceService).getAbsenceManagement(get(RequestService).getDateToRequest()),
    ),
  ],
  onExit: whenLeft('absences', AbsenceService),
};

export const registersPage: PagePart = {
  component: TRegistersMissing,
  resolve: [wideLoad('registers', ({ get }) => get(AbsenceService).getAbsenceRegisterMissing())],
};
