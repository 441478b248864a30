/*
 * Lists the groups that ProfilesService holds for the current session, with their number in the
 * heading; missing groups count as none, which gives (0) and an empty list. Each link carries both
 * the session's id and the group's own, because the learners page loads by these two parameters.
 */
import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ProfilesService } from '../profiles-service';

/** The groups of the current session. */
@Component({
  selector: 'l-profiles-groups',
  imports: [I18nPipe, SvgUse, UIRouterModule, UiPageContainer],
  template: `
    @let groups = profilesService.groups ?? [];
    <ui-page-container>
      <h2 sheetHead>{{ 'GROUP.GROUPS' | i18n }} ({{ groups.length }})</h2>
      <ul>
        @for (group of groups; track group.id) {
          <li>
            <a
              uiSref="profiles.learners"
              [uiParams]="{ sessionId: profilesService.currentSessionId, groupId: group.id }"
            >
              <bdi>{{ group.name }}</bdi>
              <svg-use name="next" class="_small _turns" />
            </a>
          </li>
        }
      </ul>
    </ui-page-container>
  `,
  styleUrl: '../../shared/link-list.scss',
})
export class LProfilesGroups {
  /**
   * Protected and not private, because the template reads it.
   */
  protected readonly profilesService = inject(ProfilesService);
}
