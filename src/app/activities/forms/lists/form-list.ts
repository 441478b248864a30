import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { EmployeeRecord, TeachersService } from '../../../people/services/teachers-service';
import { FormListEntry, FormsQuery, Id } from '../form-records';
import { FormsService } from '../forms-service';

/** Whom the header names in the user's place. */
export function shownColleague(
  { selectedTeacher }: TeachersService,
  { user }: UserService,
): EmployeeRecord | undefined {
  return !selectedTeacher || sameId(selectedTeacher.id, user?.data.id) ? undefined : selectedTeacher;
}

/** What a tab of the staff's page asks for, of the user or of a colleague. */
export function staffQuery(page: string | null | undefined, colleagueId?: Id): FormsQuery {
  return {
    ...(page === 'personal' ? { for: 'employee_personal', employee_personal: true } : { for: 'owner' }),
    ...(page === 'archived' && { archived_only: true }),
    ...(colleagueId != null && { employee_id: colleagueId }),
  };
}

/** The forms that a page lists, and what it has asked for. */
export class FormList {
  private readonly _loading = new Latest();

  private constructor(
    private readonly _formsService: FormsService,
    readonly query: FormsQuery,
    public forms: FormListEntry[],
  ) {}

  static async load(formsService: FormsService, query: FormsQuery): Promise<FormList> {
    return new FormList(formsService, query, await formsService.getFormsDataFromDb(query));
  }

  /** Gives the forms as they are shown then: after a failure the old list stays. */
  readonly reload = async (): Promise<FormListEntry[]> => {
    const load = () => this._formsService.getFormsDataFromDb(this.query);
    await this._loading.run(load, (forms) => (this.forms = forms)).catch(reportFault);
    return this.forms;
  };
}
