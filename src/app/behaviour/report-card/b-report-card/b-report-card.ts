import { Component, OnInit, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { Draft } from '../../../core/flow/draft';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { sameId } from '../../../core/utilities/same-id';
import { DateService } from '../../../ui/dates/date-service';
import { formatDate } from '../../../ui/dates/dates';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { BehaviourDataService } from '../../services/behaviour-data-service';
import { EditedReportCard, ReportCardDay, ReportCardRecord } from '../report-card-record';
import { TReportCard } from '../t-report-card/t-report-card';

/** A report card, a day at a time; what is edited stays here until it is saved. */
@Component({
  selector: 'b-report-card',
  imports: [Busy, ColonPipe, I18nPipe, SvgUse, TReportCard],
  templateUrl: './b-report-card.html',
  styleUrl: './b-report-card.scss',
})
export class BReportCard implements OnInit {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _dateService = inject(DateService);

  readonly reportCard = input.required<ReportCardRecord>();
  readonly readonly = input<boolean>();
  readonly save = input<(edited: EditedReportCard) => Promise<unknown>>();
  readonly cancel = input<() => unknown>();

  protected days: ReportCardDay[] = [];
  protected day: ReportCardDay | undefined;
  protected reason = '-';
  protected readonly saving = new Action();
  /** What was ticked or written. */
  readonly draft = new Draft(() => this.days);

  ngOnInit(): void {
    const { card } = this.reportCard();
    this.days = structuredClone(card.days.filter(({ classes }) => classes?.length));
    this.draft.settle();
    this.setFirstDay();
    this.reason = this.getReasonForOnReport();
  }

  protected setFirstDay(): void {
    const today = formatDate(new Date(), this._dateService.getDateFormat('defaultDate'));
    this.day = this.days.find(({ date }) => date === today) ?? this.days[0];
  }

  protected getReasonForOnReport(): string {
    const types = this._behaviourDataService.behaviourAchievementLookups?.behaviour_types ?? [];
    const reasonId = this.reportCard().card.behaviour_incident_type_id;
    return types.find(({ id }) => sameId(id, reasonId))?.description || '-';
  }

  protected get isDisabledPrevButton(): boolean {
    return this.day === this.days[0];
  }

  protected get isDisabledNextButton(): boolean {
    return this.day === this.days.at(-1);
  }

  protected goToPrevDay(): void {
    this._step(-1);
  }

  protected goToNextDay(): void {
    this._step(1);
  }

  protected async onSave(): Promise<void> {
    await this.saving.run(() => this.save()?.({ days: this.days, reportCardId: this.reportCard().card.id }));
  }

  private _step(by: number): void {
    this.day = this.days[this.days.indexOf(this.day!) + by] ?? this.day;
  }
}
