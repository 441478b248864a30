import { NgTemplateOutlet } from '@angular/common';
import {
  AfterViewChecked,
  Component,
  DoCheck,
  ElementRef,
  TemplateRef,
  ViewEncapsulation,
  contentChild,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NgSelectComponent, NgSelectModule } from '@ng-select/ng-select';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { BInputContainer } from '../../forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../forms/with-float-label';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { FoundNumber } from '../../layout/found-number';
import { DetectDeviceService } from '../../layout/detect-device-service';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { NotificationService } from '../../notifications/notification-service';
import {
  FORMER_NAME,
  ItemLabel,
  SelectEntry,
  allEntry,
  entryOf,
  findItems,
  sameEntries,
  sameItem,
} from '../select-entries';
import { InfiniteScrollSettings, SelectsService } from '../selects-service';

/** How many chosen names the closed select shows. */
const SHOWN_NAMES = 5;
/** Earlier rows are added when the list is scrolled this near to its top, in pixels. */
const NEAR_TOP = 8;

/**
 * Chooses one record of a list, or several: a searchable list on desktops, the device's own select elsewhere.
 * `value` is the chosen record (or its `itemValue`), with `multiple` a list of them; it shows what its owner keeps, so
 * an owner may turn a choice down. A value that the items lack stays a choice, so that no save drops it.
 * A template `#row` draws the rows: `<ng-template #row let-person>…</ng-template>`.
 */
@Component({
  selector: 'b-select',
  imports: [BInputContainer, FoundNumber, I18nPipe, NgSelectModule, NgTemplateOutlet, SvgUse, WithFloatLabel],
  templateUrl: './b-select.html',
  styleUrl: './b-select.scss',
  // The open list hangs on the page's body, out of reach for styles of this component alone.
  encapsulation: ViewEncapsulation.None,
})
export class BSelect<T = any> implements DoCheck, AfterViewChecked {
  private readonly _selectsService = inject(SelectsService);
  private readonly _languageService = inject(LanguageService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _list = viewChild(NgSelectComponent);
  private readonly _container = viewChild.required(BInputContainer);
  private _seen: unknown[] = [];
  /** The items, after what is chosen without being among them. */
  private _offered: readonly T[] = [];
  private readonly _unnamed = new Map<unknown, T>();
  private _key = '';
  private _settings: InfiniteScrollSettings | null = null;
  private _marked: unknown;
  private _isListStale = true;
  private _drawnCount = 0;
  private _hasMore = false;
  /** A long list is drawn from near its value on: the choices left out at first, and those still left out. */
  private _skipped = 0;
  private _hiddenAbove = 0;
  /** Puts the rows back where they stood, once earlier ones have been drawn above them. */
  private _keepPlace: (() => void) | null = null;

  readonly label = input('');
  readonly placeholder = input('');
  /** Names a select without a label, as in a table's row; the placeholder does if unsaid. */
  readonly spokenName = input('');
  readonly name = input('');
  readonly error = input<string | null>();
  readonly help = input<string | null>();

  readonly items = input.required<readonly T[] | null | undefined>();
  /** Further records, which name a value that is no longer among the items. */
  readonly known = input<readonly T[] | null>();
  /** What names a choice: one of its properties, or a function. */
  readonly itemLabel = input<ItemLabel<T>>('name');
  /** The property to keep of a chosen record; the whole record if unsaid. */
  readonly itemValue = input('');
  readonly value = input<any>();
  readonly valueChange = output<any>();

  readonly multiple = input(false);
  /** The most that can be chosen at a time. */
  readonly limit = input(Infinity);
  /** Offers all choices at once, as the list's first row. */
  readonly hasSelectAll = input(false);
  readonly isSearchable = input(true);
  readonly isClearable = input(false);
  /** A choice is saved as it is made, so none is made by a letter while the list is closed. */
  readonly isSentAtOnce = input(false);
  readonly isRequired = input(false);
  /** The items are on their way. */
  readonly isLoading = input(false);
  readonly isDisabled = input(false);
  /** Keeps to the searchable list on every device. */
  readonly isAlwaysList = input(false);
  /** The paging that all selects of a screen share; this select has one of its own if unsaid. */
  readonly infiniteScrollSettings = input<InfiniteScrollSettings>();

  readonly opened = output<void>();
  readonly closed = output<void>();

  protected readonly row = contentChild<TemplateRef<unknown>>('row');
  protected readonly isTouchDevice = !inject(DetectDeviceService).desktop;
  protected entries: SelectEntry<T>[] = [];
  protected chosen: SelectEntry<T>[] = [];

  /** The list is open; its search text. */
  open = false;
  search = '';
  protected foundCount = 0;

  protected readonly isSameEntry = (a: SelectEntry, b: SelectEntry) => a.key === b.key;
  protected readonly keyOf = (entry: SelectEntry) => entry.key;
  protected readonly showAll = () => true;
  protected readonly fieldAttributes = { spellcheck: 'false' };
  /** A closed list leaves Escape to the dialog around it. */
  protected readonly takesKey = (event: KeyboardEvent) => {
    const isDown = event.key === 'ArrowDown' && this._isAtEndOfPage;
    const isUp = event.key === 'ArrowUp' && this._isAtStartOfPage;
    if (!isDown && !isUp) return event.key !== 'Escape' || this.open;
    // A key that is held down outruns the scrolling, and would lead round to the other end.
    event.preventDefault();
    if (isDown) this.showMore();
    else this._showEarlier();
    return false;
  };

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    element.addEventListener('keydown', (event) => this._keepFromList(event), true);
    // A question, as after Back, would lie beneath the open list.
    const { opening } = inject(ModalDefaultService);
    opening.pipe(takeUntilDestroyed()).subscribe(() => this._list()?.close());
  }

  ngDoCheck(): void {
    const values = this._values;
    const items = this.items() ?? [];
    const seen = [items, items.length, this.search, this._shownCount, this._hiddenAbove, this.open, ...values];
    if (seen.length === this._seen.length && seen.every((part, index) => part === this._seen[index])) return;
    this._seen = seen;
    this._draw(items, values);
  }

  // The list takes its value once it has its rows.
  ngAfterViewChecked(): void {
    const list = this._list();
    if (list && this.open) this._tieList(list);
    if (!list || !this._isListStale) return;
    this._isListStale = false;
    this._container().valueId = this.chosen.length ? this.valueId : '';
    this._container().input = list.searchInput()!.nativeElement;
    list.writeValue(this.multiple() ? this.chosen : this.chosen[0]);
    const { filteredItems } = list.itemsList;
    const marked = filteredItems.find((option) => (option.value as SelectEntry).key === this._marked);
    if (this.open) list.itemsList.markItem(marked ?? filteredItems.find((option) => !option.disabled)!);
    list.detectChanges();
    this._keepPlace?.();
    this._keepPlace = null;
  }

  protected get isNative(): boolean {
    return this.isTouchDevice && !this.isAlwaysList();
  }

  protected get id(): string {
    return `_${this._key}`;
  }

  protected get valueId(): string {
    return `${this.id}-value`;
  }

  /** The first names, and how many more there are. */
  protected get chosenNames(): string {
    const names = this.chosen.filter(({ kind }) => kind !== 'all').map(({ label }) => label);
    const rest = names.length - SHOWN_NAMES;
    return names.slice(0, SHOWN_NAMES).join(', ') + (rest > 0 ? ` +${rest}` : '');
  }

  protected toggle(isOpen: boolean): void {
    this.open = isOpen;
    this._marked = this.chosen[0]?.key;
    this._selectsService.handleSelectToggling(this._key, this._paging);
    if (!isOpen) this.find('');
    (isOpen ? this.opened : this.closed).emit();
  }

  protected find(text: string): void {
    if (text === this.search) return;
    this.search = text;
    this._skipped = this._hiddenAbove = 0;
    this._marked = undefined;
  }

  protected showMore(): void {
    // The last page that was asked for is still to be drawn.
    if (this._drawnCount !== this._shownCount) return;
    this._marked = (this._list()?.itemsList.markedItem?.value as SelectEntry)?.key;
    this._selectsService.addNewItemsToSelect(this._paging.selects[this._key], this._paging.numToAdd);
  }

  protected choose(entries: SelectEntry<T> | SelectEntry<T>[] | null | undefined): void {
    const chosen = [entries ?? []].flat();
    this._marked = (this._list()?.itemsList.markedItem?.value as SelectEntry)?.key;
    // Whatever the owner makes of it, the list then shows the owner's value.
    this._seen = [];
    this._isListStale = true;
    if (!this.multiple()) {
      this.valueChange.emit(chosen.length ? this._valueOf(chosen[0].item!) : null);
      return;
    }
    const wasAll = this.chosen.some(({ kind }) => kind === 'all');
    const isAll = chosen.some(({ kind }) => kind === 'all');
    const items = wasAll === isAll ? chosen.filter(({ kind }) => kind !== 'all').map(({ item }) => item!) : null;
    this.valueChange.emit((items ?? (isAll ? this._free : [])).map((item) => this._valueOf(item)));
  }

  protected chooseNative(select: HTMLSelectElement): void {
    const chosen = [...select.selectedOptions].filter(({ value }) => value).map(({ value }) => this.entries[+value]);
    const limit = this.limit();
    if (chosen.length > limit) {
      void this._notificationService.showWarningNotification({ text: 'FORM_SELECT.LIMIT', params: { COUNT: limit } });
    }
    // What was chosen before comes first.
    const kept = chosen.toSorted((a, b) => Number(b.isChosen) - Number(a.isChosen)).slice(0, limit);
    this.choose(chosen.filter((entry) => kept.includes(entry)));
    // The redraw then marks what the owner has made of it.
    for (const option of select.options) {
      option.selected = option.value ? this.entries[+option.value].isChosen : !this.chosen.length;
    }
  }

  /** A list without a search takes any letter for a choice, also that of "Copy". */
  private _keepFromList(event: KeyboardEvent): void {
    const { key, ctrlKey, metaKey, altKey } = event;
    // A browser that fills a field in sends keys without a name.
    if (this.isNative || key?.length !== 1) return;
    const isLetter = key !== ' ' && !this.isSearchable();
    if (ctrlKey || metaKey || altKey || (isLetter && this.isSentAtOnce() && !this.open)) event.stopPropagation();
  }

  private get _values(): unknown[] {
    return this.multiple() ? (this.value() ?? []) : [this.value()];
  }

  private get _paging(): InfiniteScrollSettings {
    return (this._settings ??= this.infiniteScrollSettings() ?? this._selectsService.getInfiniteScrollSettings());
  }

  private get _shownCount(): number {
    if (!this._key) {
      this._key = this._selectsService.generateHash(this._paging.selects);
      this._selectsService.setItemsNumber(this._paging, this._key);
    }
    return this._paging.selects[this._key].currentItems;
  }

  private get _isAtEndOfPage(): boolean {
    const rows = this._list()?.itemsList;
    return this.open && this._hasMore && rows?.markedItem === rows?.filteredItems.findLast(({ disabled }) => !disabled);
  }

  private get _isAtStartOfPage(): boolean {
    const rows = this._list()?.itemsList;
    return (
      this.open && !!this._hiddenAbove && rows?.markedItem === rows?.filteredItems.find(({ disabled }) => !disabled)
    );
  }

  /** The part of the open list that scrolls. */
  private get _box(): Element | null | undefined {
    return document.getElementById(this._list()!.dropdownId)?.querySelector('.ng-dropdown-panel-items');
  }

  /** All that can be chosen now. */
  private get _free(): T[] {
    return this._offered.filter((item) => !entryOf(item, this.itemLabel()).disabled);
  }

  private _showEarlier(): void {
    const box = this._box;
    if (!box || !this._hiddenAbove || this._keepPlace) return;
    const fromEnd = box.scrollHeight - box.scrollTop;
    this._keepPlace = () => (box.scrollTop = box.scrollHeight - fromEnd);
    this._marked = (this._list()?.itemsList.markedItem?.value as SelectEntry)?.key;
    this._hiddenAbove = Math.max(0, this._hiddenAbove - this._paging.numToAdd);
  }

  /** A value beyond the first page stands in the middle of the page that the list opens with. */
  private _skipTo(items: readonly T[], item: T | null | undefined): void {
    const index = this.multiple() || item == null ? -1 : items.indexOf(item);
    const count = this._shownCount;
    this._skipped = this._hiddenAbove =
      index < count ? 0 : Math.min(index - Math.ceil(count / 2), items.length - count);
  }

  private _valueOf(item: T): unknown {
    return this.itemValue() ? (item as Record<string, unknown>)[this.itemValue()] : item;
  }

  private _draw(offered: readonly T[], values: unknown[]): void {
    const label = this.itemLabel();
    const former = values
      .filter((value) => value && this._itemOf(offered, value) === undefined)
      .map((value) => this._formerItem(value, offered.length > 0))
      .filter((item): item is T & {} => item !== undefined);
    const items: readonly T[] = former.length ? [...former, ...offered] : offered;
    this._offered = items;
    const chosen = values.flatMap((value) => {
      const item = this._itemOf(items, value);
      return item === undefined ? [] : [entryOf<T>(item, label, true)];
    });
    const chosenItems = new Set(chosen.map(({ item }) => item));
    const isFull = this.multiple() && values.length >= this.limit();
    const found = this.isNative ? items : findItems(items, this.search, label);
    this.foundCount = found.length;
    // An open list keeps its rows, unless they are gone.
    if (!this.open || this._skipped >= found.length) this._skipTo(found, chosen[0]?.item);
    const end = this._skipped + this._shownCount;
    const shown = this.isNative ? found : found.slice(this._hiddenAbove, end);
    this._drawnCount = this._shownCount;
    this._hasMore = end < found.length;
    const entries = shown.map((item) => entryOf(item, label, chosenItems.has(item), isFull));
    if (this.hasSelectAll() && this.multiple() && !this.isNative && !this.search && items.length) {
      const isChosen = this._free.every((item) => chosenItems.has(item));
      const all = allEntry<T>(this._languageService.translate('FORM.SELECT_ALL'), isChosen);
      entries.unshift(all);
      if (isChosen) chosen.push(all);
    }
    // The list draws itself anew for every new array.
    if (sameEntries(entries, this.entries) && sameEntries(chosen, this.chosen)) return;
    this.entries = entries;
    this.chosen = chosen;
    this._isListStale = true;
  }

  /**
   * The library points the field at the frame of the open list; screen readers look for the list itself.
   * Nor does it tell when the list is scrolled to its top.
   */
  private _tieList({ dropdownId, searchInput }: NgSelectComponent): void {
    const listbox = document.getElementById(dropdownId)?.querySelector('[role=listbox]');
    if (!listbox || listbox.id) return;
    listbox.id = `${dropdownId}-list`;
    searchInput()!.nativeElement.setAttribute('aria-controls', listbox.id);
    const box = this._box;
    box?.addEventListener('scroll', () => box.scrollTop < NEAR_TOP && this._showEarlier(), { passive: true });
  }

  /** A record names itself; a bare id is named by the known records, and else said to be no longer on offer. */
  private _formerItem(value: unknown, isLoaded: boolean): T | undefined {
    const key = this.itemValue();
    if (!key) return value as T;
    const known = this._itemOf(this.known() ?? [], value);
    if (known || !isLoaded) return known;
    if (!this._unnamed.has(value)) {
      const name = this._languageService.translate('FORM_SELECT.NO_LONGER_OFFERED');
      this._unnamed.set(value, { [key]: value, [FORMER_NAME]: name } as T);
    }
    return this._unnamed.get(value);
  }

  private _itemOf(items: readonly T[], value: unknown): T | undefined {
    if (!this.itemValue() && items.includes(value as T)) return value as T;
    return items.find((item) => sameItem(this._valueOf(item), value));
  }
}
