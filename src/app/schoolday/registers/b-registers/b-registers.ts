import { Component, inject } from '@angular/core';
import { UIRouterGlobals, UIRouterModule } from '@uirouter/angular';
import { RegisterPlan } from '../../../people/shared/seating/register-plan/register-plan';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';

/** The registers pages: whose day it is at the left, the registers or the class at the right. */
@Component({
  selector: 'b-registers',
  imports: [PageFrame, RegisterPlan, UIRouterModule, UiPageContainer],
  templateUrl: './b-registers.html',
  styleUrl: '../../../screens/shared/teacher-selector/teacher-columns.scss',
  styles: ':host { display: block; }',
})
export class BRegisters {
  private readonly _globals = inject(UIRouterGlobals);

  protected get isRegister(): boolean {
    return this._globals.current.name === 'registers.register';
  }

  protected get page(): string {
    return this.isRegister ? this._globals.params['page'] : '';
  }
}
