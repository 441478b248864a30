import { Component, computed, input, output } from '@angular/core';
import { sameId } from '../../../core/utilities/same-id';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { LookupItem } from '../../services/data-collection-records';

/** Several choices among the active items of a list. One that is no longer offered stays until it is taken off. */
@Component({
  selector: 'multiple-choice',
  imports: [BSelect],
  template: `
    <b-select
      placeholder="-"
      itemLabel="description"
      [multiple]="true"
      [spokenName]="spokenName()"
      [items]="offered()"
      [value]="chosen()"
      [hasSelectAll]="offersAll()"
      [isClearable]="offersAll()"
      [isDisabled]="isDisabled()"
      (valueChange)="choose($event)"
    />
  `,
})
export class MultipleChoice {
  readonly items = input.required<LookupItem[]>();
  /** Each has an `id` at least. */
  readonly value = input<LookupItem[] | null>();
  readonly valueChange = output<LookupItem[]>();
  readonly offersAll = input(true);
  readonly spokenName = input('');
  readonly isDisabled = input(false);

  protected readonly chosen = computed(() =>
    (this.value() ?? []).map(
      (own) => this.items().find(({ id }) => sameId(id, own.id)) ?? { description: '-', ...own },
    ),
  );
  protected readonly offered = computed(() => [
    ...this.items().filter(({ active }) => active),
    ...this.chosen().filter((item) => !item.active || !this.items().includes(item)),
  ]);

  /** What stays chosen keeps its place and its record, so that a tick set and taken off again is no change. */
  protected choose(items: LookupItem[]): void {
    const isAmong = (list: LookupItem[], { id }: LookupItem) => list.some((item) => sameId(item.id, id));
    const kept = (this.value() ?? []).filter((own) => isAmong(items, own));
    this.valueChange.emit([...kept, ...items.filter((item) => !isAmong(kept, item))]);
  }
}
