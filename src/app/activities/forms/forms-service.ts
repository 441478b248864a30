import { Injectable, inject } from '@angular/core';
import { Once, UNSEEN } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { EstablishmentService } from '../../core/session/establishment-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { joinName } from '../../core/utilities/join-name';
import { sameId } from '../../core/utilities/same-id';
import { LearnersLoader } from '../../people/services/learners-loader';
import { TeachersService } from '../../people/services/teachers-service';
import { ContactsDataService } from '../../records/services/contacts-data-service';
import { FormAnswer, FormIds, FormListEntry, FormParams, FormRecord, FormRespondent, FormsQuery } from './form-records';
import { idsOf, joinEmployees, joinLearners, nameParents, splitByAnswer } from './join-respondents';

/** Leaves out the members that are not given. */
const given = (params: object) => Object.fromEntries(Object.entries(params).filter(([, value]) => value != null));

/** The school server's side of forms. */
@Injectable({ providedIn: 'root' })
export class FormsService {
  private readonly _contactsDataService = inject(ContactsDataService);
  private readonly _establishmentService = inject(EstablishmentService);
  private readonly _requestService = inject(RequestService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);

  async getFormsDataFromDb(query: FormsQuery, unseen?: typeof UNSEEN): Promise<FormListEntry[]> {
    const reply = await this._requestService.getData<{ forms?: FormListEntry[] }>(
      'forms',
      'forms',
      { ...query },
      unseen,
    );
    const forms = reply.forms ?? [];
    if (query.for !== 'parent') return forms;
    return forms.map((entry) => {
      const child = this._userService.user?.children?.find(({ id }) => sameId(id, entry.learner_id));
      return child ? { ...entry, childName: joinName(child) } : entry;
    });
  }

  async getFormDataFromDb(ids: FormIds): Promise<{ form: FormRecord }> {
    const { form } = await this._requestService.getData<{ form: FormRecord }>('forms', 'form', given(ids));
    return { form: { ...form, fields: form.fields ?? [] } };
  }

  /** For staff the respondents get their names, and those who have not answered stand apart. */
  async getForm(ids: FormIds): Promise<FormRecord> {
    const { form } = await this.getFormDataFromDb(ids);
    if (!this._roleFlagsService.isEmployee) return form;
    if (form.learners) {
      [form.learners, form.learners_no_submitted] = splitByAnswer(await this._nameLearners(form.learners));
    }
    // A form to staff may come with an empty list of learners.
    if (form.employees && !form.learners?.length && !form.learners_no_submitted?.length) {
      [form.employees, form.employees_no_submitted] = splitByAnswer(await this._nameEmployees(form.employees));
    }
    return form;
  }

  createForm(params: FormParams, once: Once): Promise<unknown> {
    const sent = given({ ...params, form_id: null, archived: null });
    return this._requestService.getData('forms', 'form_create', sent, once);
  }

  updateForm({ archived, recipient_type, ...params }: FormParams): Promise<unknown> {
    const sent = {
      ...params,
      archived: archived ? true : null,
      recipient_type: params.learner_ids?.length ? recipient_type : null,
    };
    return this._requestService.getData('forms', 'form_update', given(sent));
  }

  submitForm(params: FormIds & { fields: FormAnswer[] }): Promise<unknown> {
    return this._requestService.getData('forms', 'form_submit', given(params));
  }

  /** Takes an answer back, so that the form can be filled in again. */
  reactivateForm(ids: FormIds): Promise<unknown> {
    return this._requestService.getData('forms', 'form_reactivate', given(ids));
  }

  private async _nameLearners(respondents: FormRespondent[]): Promise<FormRespondent[]> {
    const learner_ids = idsOf(respondents, 'learner_id');
    // To the server no ids can mean everybody.
    if (!learner_ids.length) return respondents;
    const school = this._establishmentService.establishment;
    // Past the shared directory, so that no leaver stays behind in it for the next page's picker.
    const loading = new LearnersLoader(this._requestService).loadByIds(learner_ids);
    const [joined, { contacts }] = await Promise.all([
      // The parents' reply is the longer one, and on its way meanwhile.
      loading.then((learners) =>
        joinLearners(respondents, { learners, forms: school?.form_groups, years: school?.year_groups }),
      ),
      respondents.some(({ parent_id }) => parent_id)
        ? this._contactsDataService.getRelatedParentsFromDb({ learner_ids, only_parents: true })
        : { contacts: [] },
    ]);
    return nameParents(joined, contacts);
  }

  private async _nameEmployees(respondents: FormRespondent[]): Promise<FormRespondent[]> {
    const employee_ids = idsOf(respondents, 'employee_id');
    if (!employee_ids.length) return respondents;
    const { employees } = await this._teachersService.getEmployeesFromDb({ employee_ids });
    return joinEmployees(respondents, employees);
  }
}
