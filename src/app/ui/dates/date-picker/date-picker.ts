import { AfterViewChecked, Component, ElementRef, OnChanges, inject, input, output } from '@angular/core';
import { Dayjs } from 'dayjs';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { PageName, PickerCell, PickerRange, PickerView, cellsOf, pages } from '../picker-views';

const BROAD_PAGES: PageName[] = ['decade', 'year'];

/** The open calendar and clock of a date field: from years down to minutes, a page at a time. */
@Component({
  selector: 'date-picker',
  imports: [I18nPipe, SvgUse],
  templateUrl: './date-picker.html',
  styleUrl: './date-picker.scss',
  host: {
    '(keydown)': 'onKeyDown($event)',
  },
})
export class DatePicker implements OnChanges, AfterViewChecked {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private _isFocusWanted = true;

  readonly chosen = input.required<Dayjs | null>();
  /** Where the picker opens when nothing is chosen. */
  readonly start = input.required<Dayjs>();
  readonly range = input.required<PickerRange>();
  /** The pages to go through, the broadest first. */
  readonly pageNames = input.required<PageName[]>();
  readonly startView = input<PickerView>('month');
  readonly minutesStep = input(5);
  readonly showHeader = input(true);
  /** A day, an hour or whatever else the last page has; a year or a month that only leads to days is none. */
  readonly picked = output<{ date: Dayjs; isLast: boolean }>();
  readonly closed = output<void>();

  protected page!: PageName;
  protected at!: Dayjs;
  protected cells: PickerCell[] = [];

  ngOnChanges(): void {
    if (this.page) return this._goTo(this.at);
    const names = this.pageNames();
    const wanted = names.indexOf(this.startView() as PageName);
    this.page = names[wanted < 0 ? 0 : wanted];
    this._goTo(this.chosen() ?? this.start());
  }

  ngAfterViewChecked(): void {
    if (!this._isFocusWanted) return;
    this._isFocusWanted = false;
    this._element.querySelector<HTMLElement>('.cell[tabindex="0"]')?.focus({ preventScroll: true });
  }

  /** The hours of a time alone belong to no day: there is nothing to name, and no other page to turn to. */
  protected get hasHeader(): boolean {
    return this.showHeader() && !(this._isTimeOnly && this.page === 'day');
  }

  protected get title(): string {
    return this._isTimeOnly ? this.at.format('HH:00') : pages[this.page].title(this.at);
  }

  protected get columns(): number {
    return pages[this.page].columns;
  }

  /** The cell that the keyboard stands on. */
  protected get current(): PickerCell {
    const { unit } = pages[this.page];
    return this.cells.findLast(({ date }) => !date.isAfter(this.at, unit)) ?? this.cells[0];
  }

  protected get isBroadest(): boolean {
    return this.page === this.pageNames()[0];
  }

  protected turn(count: number): void {
    const [length, unit] = pages[this.page].step;
    this._goTo(this.at.add(count * length, unit));
  }

  protected zoomOut(): void {
    this._openPage(-1);
    this._goTo(this.at);
  }

  protected choose({ date, isDisabled }: PickerCell): void {
    if (isDisabled) return;
    const isLast = this.page === this.pageNames().at(-1);
    const isValue = isLast || !BROAD_PAGES.includes(this.page);
    if (!isLast) this._openPage(1);
    this._isFocusWanted = true;
    this._goTo(date);
    if (isValue) this.picked.emit({ date, isLast });
  }

  protected onKeyDown(event: KeyboardEvent): void {
    if (!(event.target as HTMLElement).matches('.cell')) return;
    const forward = document.documentElement.dir === 'rtl' ? -1 : 1;
    const steps = { ArrowLeft: -forward, ArrowRight: forward, ArrowUp: -this.columns, ArrowDown: this.columns }[
      event.key
    ];
    const turns = { PageUp: -1, PageDown: 1 }[event.key];
    if (!steps && !turns) return;
    event.preventDefault();
    this._isFocusWanted = true;
    if (turns) this.turn(turns);
    else
      this._goTo(
        this.current.date.add(steps! * (this.page === 'hour' ? this.minutesStep() : 1), pages[this.page].unit),
      );
  }

  private get _isTimeOnly(): boolean {
    return this.pageNames()[0] === 'day';
  }

  private _openPage(count: number): void {
    const names = this.pageNames();
    this.page = names[names.indexOf(this.page) + count];
  }

  private _goTo(date: Dayjs): void {
    if (this._isTimeOnly && this.at && !date.isSame(this.at, 'day')) return;
    this.at = date;
    this.cells = cellsOf(this.page, date, this.chosen(), this.range(), this.minutesStep());
  }
}
