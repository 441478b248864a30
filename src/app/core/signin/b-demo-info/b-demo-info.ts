import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { RouteClassService } from '../../routing/route-class-service';
import { BBack } from '../b-back/b-back';

const TITLES: Record<string, string> = {
  employee: 'DEMO.EMPLOYEE_DEMO',
  parent: 'DEMO.PARENT_DEMO',
  learner: 'DEMO.LEARNER_DEMO',
};

/** Names the demo role in the address, with the way back to the choice. */
@Component({
  selector: 'b-demo-info',
  imports: [BBack, I18nPipe, SvgUse, UIRouterModule],
  template: `
    <b-back>
      <a class="button _quiet" uiSref="demo">
        <svg-use class="_small _turns" name="back" />{{ 'ACTION_WORD.BACK' | i18n }}
      </a>
    </b-back>
    <h1>{{ title | i18n }}</h1>
  `,
  styles: ':host { display: grid; gap: var(--s4); }',
})
export class BDemoInfo {
  protected readonly title = TITLES[inject(RouteClassService).secondPartOfCurrentState];
}
