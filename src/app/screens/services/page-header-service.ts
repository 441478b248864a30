import { EnvironmentInjector, Injectable, inject, runInInjectionContext } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { HeaderButton, HeaderPerson, PageHeader, TeacherSwitch } from '../../core/routing/page-header';
import { UserSwitch, WayBack } from '../../core/routing/page-header';
import { PageState } from '../../core/routing/page-state';

/** Reads what the open page has declared for the header. */
@Injectable({ providedIn: 'root' })
export class PageHeaderService {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _injector = inject(EnvironmentInjector);
  private readonly _stateService = inject(StateService);

  get teacherSwitch(): TeacherSwitch | undefined {
    return this._declared('teacherSwitch');
  }

  get userSwitch(): UserSwitch | null {
    return this._ask(() => this._declared('userSwitch')?.()) ?? null;
  }

  get button(): HeaderButton | null {
    return this._ask(() => this._declared('button')?.()) ?? null;
  }

  /** The page's own way, else to its `parentState`; `learnerId` is that of the learner whose pages are open. */
  wayBack(learnerId?: string): WayBack {
    const own = this._ask(() => this._declared('wayBack')?.(this._globals.params));
    if (own) return own;
    const { name, data } = this._globals.current as PageState;
    const params = name.startsWith('student.') ? { studentId: learnerId } : data?.parentStateParams;
    return { state: data?.parentState ?? 'home', params };
  }

  followTeacher(teacher: HeaderPerson): Promise<void> {
    const onPick = this.teacherSwitch?.onPick ?? (() => this._reloadPage());
    return this.run(() => onPick(teacher));
  }

  /** Does what a feature has declared for a tap. */
  async run(step: () => unknown): Promise<void> {
    try {
      await this._ask(step);
    } catch (failure) {
      reportFault(failure);
    }
  }

  private _declared<Field extends keyof PageHeader>(field: Field): PageHeader[Field] {
    const headers = this._globals.$current.path.map(({ self }) => (self as PageState).header?.[field]);
    return headers.findLast(Boolean);
  }

  private _ask<T>(question: () => T): T {
    return runInInjectionContext(this._injector, question);
  }

  private _reloadPage(): Promise<unknown> {
    const { name } = this._globals.current;
    return this._stateService.go(name!, this._globals.params, { inherit: false, reload: name });
  }
}
