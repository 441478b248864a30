import { Component, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Action } from '../../core/flow/action';
import { Creation } from '../../core/flow/creation';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LanguageService } from '../../core/i18n/language-service';
import { mapToIds } from '../../people/services/learner-records';
import { noPicks } from '../../people/services/user-picks';
import { nameLearners } from '../../people/shared/name-learners';
import { PickContext } from '../../people/shared/people-additions';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { AllocationValues } from './dialogs/f-add-time-test';
import { MedicalTestDataService, MedicalTestParticipant, ScheduledMedicalTest } from './medical-test-data-service';
import { TMedicalTests } from './t-medical-tests';
import { testTabs } from './test-tabs';

/** Who is to be tested when, with the results so far, and the way to further tests. */
@Component({
  selector: 'medicaltest',
  imports: [ChangeLimitOnScroll, I18nPipe, PageFrame, PageTabs, TMedicalTests, UiEmpty, UiPageContainer],
  template: `
    <page-frame>
      <page-tabs [menu]="menu" [params]="true" />
      <ui-page-container padded>
        @if (service.medicaltest; as participants) {
          <div
            #shown="changeLimitOnScroll"
            class="participants"
            [changeLimitOnScroll]="{ startCount: 6, increaseBy: 12 }"
            [limit]="participants.length"
          >
            @for (participant of shown.firstOf(participants); track $index) {
              <t-medical-tests [participant]="participant" (chosen)="openSubmitResultModal(participant, $event)" />
            } @empty {
              <ui-empty icon="medicaltest" heading="COMMON.NO_DATA" text="MEDICAL.NO_TESTS" />
            }
          </div>
        }
        <button sheetBar type="button" class="button _main" (click)="addLearn()">
          {{ 'MEDICAL.ADD_TESTS' | i18n }}
        </button>
      </ui-page-container>
    </page-frame>
  `,
  styleUrl: './medical-test.scss',
})
export class MedicalTest {
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  /** Outlives the form, which can be closed and opened again while its tests are on their way. */
  private readonly _allocating = new Action();
  /** It outlives the form, as no list has the tests of others one by one. */
  private readonly _creating = new Creation();
  protected readonly service = inject(MedicalTestDataService);
  protected readonly menu = testTabs();

  protected openSubmitResultModal({ name }: MedicalTestParticipant, test: ScheduledMedicalTest): void {
    const title = 'MEDICAL.SUBMIT_MEDICAL_TEST';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-medical-test-submit', { name, test }, { title }));
  }

  /** The dates live as long as the picker, so that one can go back to it and pick somebody else. */
  protected addLearn(): void {
    const sessions: string[] = [];
    const picks = noPicks();
    const scope = {
      type: 'medicaltest',
      picks,
      onNext: (picks: PickContext) => this._openAddTimeTestModal(picks, sessions, picker),
    };
    const title = 'FORM_SELECT.SELECT_USERS';
    const picker: ModalHandle = this._modalDefaultService.showModalWithTemplates('modal-select-users', scope, {
      title,
    });
    picker.holdsMore = () => [sessions, ...Object.values(picks)].some((list) => list?.length);
    this._own(picker);
  }

  private _openAddTimeTestModal({ selected, usersType }: PickContext, sessions: string[], picker: ModalHandle): void {
    const ids = mapToIds([...selected]);
    const isStaff = usersType === 'employees';
    const [learner_ids, employee_ids] = isStaff ? [[], ids] : [ids, []];
    const countStaff = (count: number) => `${this._languageService.translate('ROLE.EMPLOYEES')} (${count})`;
    const submitMedicalData = async (values: AllocationValues) => {
      const allocation = { ...values, learner_ids, employee_ids, times: [...sessions] };
      await this._creating
        .send(allocation, (once) => this.service.submitAddMedicalTestData(allocation, once))
        // After a lost answer too, for whoever closes the form and looks.
        .finally(() => void this.service.getMedicalTestDataFromDb().catch(reportFault));
      sessions.length = 0;
      picker.close();
    };
    const form = this._modalDefaultService.showModalWithTemplates(
      'modal-add-time-test',
      { sessions, hasLearners: !!learner_ids.length, saving: this._allocating, onSubmit: submitMedicalData },
      {
        title: 'MEDICAL.MY_MEDICAL_TESTS_INFO',
        about: nameLearners(selected, this._languageService, isStaff ? countStaff : undefined),
      },
    );
    void picker.closed.then(() => form.close());
  }
}
