import { Component, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { reportFault } from '../../../core/faults/faults';
import { MenuService } from '../../../screens/services/menu-service';
import { PrTeacher } from '../../../screens/shared/teacher-selector/pr-teacher/pr-teacher';
import { BTitle } from '../../../ui/forms/b-title/b-title';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { loadTeachers } from '../../services/load-employees';
import { TeachersService } from '../../services/teachers-service';
import { ProfilesService } from '../profiles-service';

/** The teacher whose profiles are shown, and the session once one is chosen. */
@Component({
  selector: 'b-profiles-teacher-info',
  imports: [BTitle, PrTeacher, UiPageContainer],
  template: `
    <ui-page-container padded>
      <b-title name="PROFILE.PROFILES" (goBack)="goBack()" />
      <pr-teacher [searchLink]="isSessions ? 'profiles.search' : ''">
        @if (!isSessions) {
          <p>{{ profilesService.currentSessionName || '' }}</p>
        }
      </pr-teacher>
    </ui-page-container>
  `,
  styles: `
    b-title:empty {
      display: none;
    }

    p {
      color: var(--ink-soft);
      text-align: center;
      overflow-wrap: anywhere;
    }

    @media (width <= 740px) {
      p {
        text-align: start;
      }
    }
  `,
})
export class BProfilesTeacherInfo {
  private readonly _menuService = inject(MenuService);
  private readonly _stateService = inject(StateService);
  private readonly _page = inject(UIRouterGlobals).current;
  protected readonly profilesService = inject(ProfilesService);
  protected readonly isSessions = this._page.name === 'profiles.sessions';

  constructor() {
    loadTeachers(inject(TeachersService)).catch(reportFault);
  }

  protected goBack(): void {
    const { parentState, parentStateParams } = this._page.data;
    if (parentState === 'home') this._menuService.goHome();
    else void this._stateService.go(parentState, parentStateParams).catch(reportFault);
  }
}
