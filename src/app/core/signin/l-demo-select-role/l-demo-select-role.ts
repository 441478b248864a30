/*
 * Offers the demo roles and signs in as the one that is tapped. Opening the page already ends a
 * real session and turns the demo mode on, so the later sign-in runs as a demo one and then leads
 * home.
 */
import { Component, inject } from '@angular/core';
import { buildSettings } from '../../../../settings';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { Action } from '../../flow/action';
import { I18nPipe } from '../../i18n/i18n-pipe';
import { BBack } from '../b-back/b-back';
import { LoginService } from '../login-service';

const DEMO_ROLES = [
  { title: 'DEMO.PARENT_DEMO', login: 'parent', icon: 'several-users' },
  { title: 'DEMO.EMPLOYEE_DEMO', login: 'employee', icon: 'teacher' },
  { title: 'DEMO.LEARNER_DEMO', login: 'learner', icon: 'learner' },
] as const;

/** The people of the demo school whose view one can try. */
@Component({
  selector: 'l-demo-select-role',
  imports: [BBack, I18nPipe, SvgUse],
  templateUrl: './l-demo-select-role.html',
  styleUrl: './l-demo-select-role.scss',
})
export class LDemoSelectRole {
  protected readonly loginService = inject(LoginService);
  protected readonly roles = DEMO_ROLES;
  protected readonly opening = new Action();
  protected openingRole: string | null = null;

  constructor() {
    this.loginService.enterDemo();
    // The tap on a role is its first call.
    import('../../request/demo-reply').catch(() => undefined);
  }

  async onDemoRoleClick(login: string): Promise<void> {
    // The role is marked inside the action, so the mark changes when the sign-in really starts and
    // not on the tap itself.
    const signIn = () => {
      this.openingRole = login;
      // No school id or address is passed. LoginService leaves out its warning about that in demo
      // mode.
      return this.loginService.signIn(login, buildSettings.demoPassword);
    };
    await this.opening.run(signIn, { done: () => this.loginService.goHome() });
  }
}
