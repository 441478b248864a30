/*
 * Edits two filter records and the shared list of picked learners while the panel is open. Opening
 * keeps references to all three, the handlers replace records rather than change them, and Cancel
 * can therefore put the kept ones back. The form learns of a cancel through the closed output.
 */
import {
  Component,
  ElementRef,
  OnChanges,
  SimpleChanges,
  afterRenderEffect,
  computed,
  inject,
  input,
  model,
  output,
} from '@angular/core';
import { ColonPipe } from '../../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { ReportLearners } from '../../report-learners';
import { ReportPicks } from '../../report-picks';
import { N_A } from '../filter-settings';
import { AnalyticsFiltersScope, FilterModel, initDefaultModels } from '../query-params';

/**
 * The panel that narrows an overview. Its changes hold at once; Cancel puts back what it opened with.
 * It is made with the form and waits hidden: making its many selects takes longer than a tap may.
 */
@Component({
  selector: 'optional-filters',
  imports: [BSelect, ColonPipe, I18nPipe, ReportLearners, SvgUse],
  templateUrl: './optional-filters.html',
  styleUrl: './optional-filters.scss',
  host: {
    role: 'group',
    tabindex: '-1',
    'aria-labelledby': 'optional-filters-title',
    '[class._closed]': '!isOpen()',
    '[attr.aria-hidden]': '!isOpen() || null',
  },
})
export class OptionalFilters implements OnChanges {
  private readonly _picks = inject(ReportPicks);
  /**
   * Unset until the panel first opens, so cancelling relies on an earlier opening.
   */
  private _filtersPrevState!: {
    filter: FilterModel;
    userFilter: FilterModel;
    selectedLearners: ReportPicks['learners'];
  };

  readonly isOpen = input.required<boolean>();
  readonly scope = input.required<AnalyticsFiltersScope>();
  readonly filter = model.required<FilterModel>();
  readonly userFilter = model.required<FilterModel>();
  readonly closed = output<void>();

  /**
   * Each setting travels with the model signal that stores its choice, so one handler can serve
   * both records. Tri-boolean settings are left to questions.
   */
  protected readonly selects = computed(() => [
    ...(this.scope().otherFiltersSettings ?? []).map((setting) => ({ setting, model: this.filter })),
    ...this.scope()
      .userFiltersSettings.filter(({ isTriBoolean }) => !isTriBoolean)
      .map((setting) => ({ setting, model: this.userFilter })),
  ]);
  protected readonly questions = computed(() => this.scope().userFiltersSettings.filter((one) => one.isTriBoolean));

  constructor() {
    const panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Runs after rendering, when the panel is no longer marked closed, and again when isOpen
    // changes. The host's tabindex of -1 is what lets it take focus.
    afterRenderEffect(() => this.isOpen() && panel.focus({ preventScroll: true }));
  }

  ngOnChanges({ isOpen }: SimpleChanges): void {
    // Changes to other inputs arrive without isOpen, so edits made while the panel is open do not
    // overwrite the kept state.
    if (!isOpen?.currentValue) return;
    const selectedLearners = this._picks.learners;
    this._filtersPrevState = { filter: this.filter(), userFilter: this.userFilter(), selectedLearners };
  }

  protected set(model: typeof this.filter, key: string, chosen: FilterModel[string]): void {
    model.update((others) => ({ ...others, [key]: chosen }));
  }

  /** A select's entry for all leaves it empty. */
  protected onFilterChange(model: typeof this.filter, key: string, chosen: FilterModel[string]): void {
    // Picking a gender entry whose id is N_A stores null, the same as its unset value; arrays pass
    // through untouched.
    this.set(model, key, !Array.isArray(chosen) && chosen?.id === N_A ? null : chosen);
  }

  protected resetOptionalFilters(): void {
    this.filter.set(initDefaultModels(this.scope().otherFiltersSettings));
    this.userFilter.set(initDefaultModels(this.scope().userFiltersSettings));
    // A new array is assigned, not the old one emptied, because the kept state may still refer to
    // that one. The panel stays open, so a reset can itself be cancelled.
    this._picks.learners = [];
  }

  protected cancelOptionalFilters(): void {
    this.filter.set(this._filtersPrevState.filter);
    this.userFilter.set(this._filtersPrevState.userFilter);
    this._picks.learners = this._filtersPrevState.selectedLearners;
    // Emitted last, so that a listener finds the restored choices.
    this.closed.emit();
  }
}
