/*
 * Turns a list of lookup items and a stored id into the rows and the current row of a b-select,
 * and emits the item that the user picks. The stored value is not changed here: the parent has to
 * feed the new id back through value.
 */
import { Component, computed, input, output } from '@angular/core';
import { sameId } from '../../../core/utilities/same-id';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { LookupItem } from '../../services/data-collection-records';

/** One choice among the active items of a list. A value that is no longer offered still shows, until another is chosen. */
@Component({
  selector: 'lookup-select',
  imports: [BSelect],
  template: `
    <b-select
      placeholder="-"
      itemLabel="description"
      [label]="label()"
      [spokenName]="spokenName()"
      [name]="name()"
      [items]="offered()"
      [value]="current()"
      [isSearchable]="false"
      [isRequired]="isRequired()"
      [isDisabled]="isDisabled()"
      (valueChange)="choose($event)"
    />
  `,
  styles: ':host { display: block }',
})
export class LookupSelect {
  readonly items = input.required<LookupItem[]>();
  /** The chosen item's id. */
  readonly value = input<LookupItem['id'] | null>();
  /** Names a value that the list lacks. */
  readonly unknownName = input<string | undefined>();
  /**
   * When true, inactive items are listed too, and can be picked like the rest.
   */
  readonly offersInactive = input(false);
  readonly label = input('');
  readonly spokenName = input('');
  readonly name = input('');
  readonly isRequired = input(false);
  readonly isDisabled = input(false);
  readonly chosen = output<LookupItem>();

  /**
   * A stored id missing from the offered rows is put first as a disabled row. With item 1 active,
   * item 2 inactive and value 2, the result is a disabled row for 2, named from the full list,
   * then item 1.
   */
  protected readonly offered = computed(() => {
    const id = this.value() ?? '';
    const isCurrent = (item: LookupItem) => sameId(item.id, id);
    const offered = this.items().filter(({ active }) => active || this.offersInactive());
    if (id === '' || offered.some(isCurrent)) return offered;
    const description = this.items().find(isCurrent)?.description ?? this.unknownName() ?? '-';
    return [{ id, description, disabled: true }, ...offered];
  });
  protected readonly current = computed(() => this.offered().find(({ id }) => sameId(id, this.value())));

  protected choose(item: LookupItem | null): void {
    // Picking the current row again emits nothing. Just the id and description go out, so list
    // flags such as active don't end up in the parent's record.
    if (item && item !== this.current()) this.chosen.emit({ id: item.id, description: item.description });
  }
}
