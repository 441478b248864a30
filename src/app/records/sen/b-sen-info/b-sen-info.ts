import { Component, Pipe, PipeTransform, inject, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { PersonRef } from '../../../core/session/person-ref';
import { UserService } from '../../../core/session/user-service';
import { joinName } from '../../../core/utilities/join-name';
import { injectStaffView } from '../../../people/services/own-family';
import { PersonalDataService } from '../../../people/services/personal-data-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownDialogs, ownQuestions } from '../../../ui/modals/own-dialogs';
import { asMarkup } from '../../../ui/rich-text/as-markup';
import { CleanHtml } from '../../../ui/rich-text/clean-html/clean-html';
import { linkAddresses } from '../../../ui/rich-text/link-addresses';
import { DocumentFiles } from '../../parts/document-files';
import { RecordTable } from '../../parts/record-table';
import { SenDataService, SenDetails, Strategy } from '../sen-data-service';

@Pipe({ name: 'withLinks' })
export class WithLinks implements PipeTransform {
  transform(text: string | undefined): string {
    return linkAddresses(asMarkup(text));
  }
}

/** A learner's special needs; without a record it says nothing, not even that there are none. */
@Component({
  selector: 'b-sen-info',
  imports: [CleanHtml, ColonPipe, DocumentFiles, I18nPipe, RecordTable, SvgUse, UiEmpty, WithLinks],
  templateUrl: './b-sen-info.html',
  styleUrls: ['../../parts/record-block.scss', './b-sen-info.scss'],
})
export class BSenInfo {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  private readonly _questions = ownQuestions();
  private readonly _personalDataService = inject(PersonalDataService);
  private readonly _senDataService = inject(SenDataService);
  private readonly _userService = inject(UserService);

  readonly data = input<SenDetails | null>();

  private readonly _isManager = inject(PermissionService).hasCapability('sen.strategy_manager');
  private readonly _isStaffView = injectStaffView();

  protected get mayChange(): boolean {
    return this._isManager && this._isStaffView();
  }

  protected statusOf({ status_code, status_code_description }: SenDetails): string {
    return [status_code, status_code_description].filter(Boolean).join(' - ');
  }

  protected isEmpty(sen: SenDetails): boolean {
    const lists = [sen.current_needs, sen.exam_access_arrangements, sen.documents, sen.sen_events, sen.strategies];
    return !this.statusOf(sen) && !this.mayChange && !lists.some((list) => list?.length);
  }

  protected openStrategyAddModal(): void {
    const learner = this._learner;
    const options = {
      title: 'SEN.ADD_STRATEGY',
      about: joinName(this._personalDataService.of(learner) ?? this._userService.user!.activeStudent),
    };
    this._own(
      this._modalDefaultService.showModalWithTemplates('modal-add-strategy', { learnerId: learner.id }, options),
    );
  }

  protected showDeletingModal({ id, title }: Strategy): void {
    const learnerId = this._learner.id;
    void this._modalDefaultService.confirm({
      title: 'SEN.DELETE_STRATEGY',
      message: 'SEN.CONFIRM_DELETION',
      about: title,
      deletes: true,
      signal: this._questions,
      onYes: () => this._senDataService.deleteStrategy(learnerId, id),
    });
  }

  private get _learner(): PersonRef<'learner'> {
    return this._userService.user!.shownLearner!;
  }
}
