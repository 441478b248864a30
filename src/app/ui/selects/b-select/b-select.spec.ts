/*
 * Puts the select into a host component that keeps its value, works it by DOM events as a person
 * would, and reads back the host's value and what is drawn. `create` sets the device and the
 * host's fields before the first drawing; its helpers for keys, text and clicks then wait until
 * Angular has settled. Desktop cases read the rows of the searchable list, while those with
 * `desktop` false work on the native select.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DetectDeviceService } from '../../layout/detect-device-service';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { BSelect } from './b-select';

@Component({
  imports: [BSelect],
  template: `
    <b-select
      label="People"
      [items]="people"
      [known]="known"
      [multiple]="multiple"
      [limit]="limit"
      [hasSelectAll]="multiple"
      [isSearchable]="isSearchable"
      [isSentAtOnce]="isSentAtOnce"
      [itemValue]="itemValue"
      [value]="value"
      (valueChange)="take($event)"
    />
  `,
})
class Owner {
  /**
   * The id equals the index, so `people[29]` is Person 29.
   */
  people: { id: number; name: string; custom?: boolean; disabled?: boolean }[] = Array.from(
    { length: 30 },
    (_, id) => ({
      id,
      name: `Person ${id}`,
    }),
  );
  known: { id: number; name: string }[] = [];
  multiple = false;
  limit = Infinity;
  /**
   * Empty means that the whole record is the value, not one of its properties.
   */
  itemValue = '';
  isSearchable = true;
  isSentAtOnce = false;
  value: any = null;
  /**
   * A field rather than a method, so that a case can pass in an owner that refuses the choice.
   */
  take = (value: any) => (this.value = value);
}

describe('a select', () => {
  const create = async (settings: Partial<Owner> = {}, desktop = true) => {
    // Has to come before the component is created, since the select reads the device once, as it
    // is built.
    TestBed.configureTestingModule({ providers: [{ provide: DetectDeviceService, useValue: { desktop } }] });
    const fixture = TestBed.createComponent(Owner);
    const owner = Object.assign(fixture.componentInstance, settings);
    const element = fixture.nativeElement as HTMLElement;
    fixture.autoDetectChanges();
    const settle = () => fixture.whenStable();
    await settle();
    const press = async (key: string) => {
      element.querySelector('input')!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
      await settle();
    };
    const type = async (text: string) => {
      const input = element.querySelector('input')!;
      input.value = text;
      input.dispatchEvent(new Event('input'));
      await settle();
    };
    // Searches the whole document, because the open list doesn't lie within the fixture's element.
    const rows = () => [...document.querySelectorAll<HTMLElement>('.ng-option')];
    const click = async (name: string) => {
      rows()
        .find((row) => row.textContent!.trim() === name)!
        .click();
      await settle();
    };
    const shown = () => element.querySelector('.ng-value')?.textContent!.trim();
    return { fixture, owner, element, settle, press, type, rows, click, shown };
  };

  it.each([
    [false, () => 7, 'Person 7'],
    [true, () => [7, 9], 'Person 7, Person 9'],
  ])('tells a screen reader what is chosen (several: %s)', async (multiple, value, text) => {
    const { element, owner, press } = await create({ multiple, itemValue: 'id', value: value() });
    const described = () => element.querySelector('input')!.getAttribute('aria-describedby');
    expect(document.getElementById(described()!)!.textContent).toBe(text);
    owner.value = null;
    // Setting a plain field tells nobody of the change; a key that chooses nothing brings on the
    // check that redraws.
    await press('Shift');
    expect(described()).toBeNull();
  });

  it('shows twelve rows, and finds those beyond by their name', async () => {
    const { owner, press, type, rows, click, shown } = await create();
    await press('Enter');
    expect(rows()).toHaveLength(12);
    // The search goes through all 30 items before the page is cut: Person 2 and 20 to 29 make
    // eleven rows, though only 0 to 11 were drawn before. The capitals show that case doesn't
    // matter.
    await type('SON 2');
    expect(rows().map((row) => row.textContent!.trim())).toEqual([
      'Person 2',
      ...ids(20, 29).map((id) => `Person ${id}`),
    ]);
    await click('Person 29');
    expect(owner.value).toBe(owner.people[29]);
    expect(shown()).toBe('Person 29');
    expect(rows()).toHaveLength(0);
  });

  it('closes its list when a dialog comes', async () => {
    const { press, rows, settle } = await create();
    await press('Enter');
    TestBed.inject(ModalDefaultService).opening.next();
    await settle();
    expect(rows()).toHaveLength(0);
  });

  // Both are matched by id, text against number in the first case; the name then comes from the
  // item, so "Old name" doesn't show.
  it.each([
    ['an id as text', { itemValue: 'id', value: '25' }],
    ['another copy of the record', { value: { id: 25, name: 'Old name' } }],
  ])('names a choice beyond the first rows, known by %s', async (_what, settings) => {
    expect((await create(settings)).shown()).toBe('Person 25');
  });

  it('goes back to what its owner keeps when the owner turns a choice down', async () => {
    // The value stays null, so no input changes; the select must redraw after a choice all the
    // same, or the list would go on showing Person 3.
    const { press, click, shown } = await create({ take: () => undefined });
    await press('Enter');
    await click('Person 3');
    expect(shown()).toBeUndefined();
  });

  it('chooses several up to the limit, and neither captions nor disabled choices', async () => {
    const people = [
      { id: 1, name: 'Mine', custom: true },
      { id: 2, name: 'Ada' },
      { id: 3, name: 'Ben', disabled: true },
      { id: 4, name: 'Cem' },
      { id: 5, name: 'Dot' },
    ];
    const { owner, press, click } = await create({ people, multiple: true, limit: 2, itemValue: 'id' });
    await press('Enter');
    // Mine and Ben are disabled from the start, and Dot becomes so once Ada and Cem fill the limit
    // of two.
    for (const { name } of people) await click(name);
    expect(owner.value).toEqual([2, 4]);
    // A chosen row can still be clicked when the limit is reached; taking Ada out makes room for
    // Dot.
    await click('Ada');
    await click('Dot');
    expect(owner.value).toEqual([4, 5]);
  });

  it('chooses all that can be chosen, also beyond the first rows, and none again', async () => {
    const { owner, press, rows } = await create({ multiple: true });
    // Lies beyond the twelve drawn rows, so 30 - 1 = 29 shows that choosing all goes by the items,
    // not by the rows.
    owner.people[20].disabled = true;
    await press('Enter');
    rows()[0].click();
    expect(owner.value).toHaveLength(29);
    // Chooses nothing in a searchable list, but gives the select time to redraw with all chosen;
    // only then does the next click mean none.
    await press('x');
    rows()[0].click();
    expect(owner.value).toEqual([]);
  });

  it.each([
    ['a record', { value: { id: 77, name: 'Zoe' } }, 'Zoe'],
    ['an id that is known by another list', { itemValue: 'id', value: '77', known: [{ id: 77, name: 'Zoe' }] }, 'Zoe'],
    ['an id that nobody knows', { itemValue: 'id', value: 77 }, 'FORM_SELECT.NO_LONGER_OFFERED'],
  ])('keeps and names %s that is no longer offered', async (_what, settings, name) => {
    const { press, rows, shown } = await create(settings);
    expect(shown()).toBe(name);
    await press('Enter');
    // What is no longer offered is put ahead of the items, hence the first row.
    expect(
      rows()
        .slice(0, 2)
        .map((row) => row.textContent!.trim()),
    ).toEqual([name, 'Person 0']);
  });

  it('keeps on phones what is no longer offered, and the first choices when there are too many', async () => {
    const value = [{ id: 77, name: 'Zoe' }];
    const { owner, element, settle } = await create({ multiple: true, limit: 3, value }, false);
    const select = element.querySelector('select')!;
    const names = () => [...select.selectedOptions].map(({ text }) => text);
    expect(names()).toEqual(['Zoe']);
    // Zoe takes index 0, so these are Person 2, 4 and 6. With Zoe that makes four for a limit of
    // three; earlier choices go first, and Person 6 drops out.
    for (const index of [3, 5, 7]) select.options[index].selected = true;
    select.dispatchEvent(new Event('change'));
    await settle();
    expect(owner.value.map(({ name }: { name: string }) => name)).toEqual(['Zoe', 'Person 2', 'Person 4']);
    expect(names()).toEqual(['Zoe', 'Person 2', 'Person 4']);
  });

  it.each([
    ['a letter', 'a choice', {}, {}, 7],
    ["a letter that is the browser's", 'nothing', {}, { ctrlKey: true }, null],
    ['a letter that would be sent at once', 'nothing', { isSentAtOnce: true }, {}, null],
  ])('closed and without a search, takes %s for %s', async (_what, _for, settings, modifiers, id) => {
    const people = [{ id: 7, name: 'Cem' }];
    const { owner, element, settle } = await create({ people, isSearchable: false, ...settings });
    element
      .querySelector('input')!
      .dispatchEvent(new KeyboardEvent('keydown', { key: 'c', bubbles: true, ...modifiers }));
    // The library gathers letters typed in quick succession and chooses after a pause. Without
    // this wait the cases that expect nothing would pass whatever the key did.
    await new Promise((done) => setTimeout(done, 250));
    await settle();
    expect(owner.value?.id ?? null).toBe(id);
  });

  it("is the device's own select on phones and tablets", async () => {
    const { owner, element, settle } = await create({ value: { id: 7, name: '' } }, false);
    const select = element.querySelector('select')!;
    // Thirty people and the empty option that stands for no choice.
    expect(select.options).toHaveLength(31);
    expect(select.selectedOptions[0].text).toBe('Person 7');
    // An option's value is the index of its entry, not an id; the two agree here as nothing is put
    // ahead of the items.
    select.value = '9';
    select.dispatchEvent(new Event('change'));
    await settle();
    expect(owner.value).toBe(owner.people[9]);
    expect(select.selectedOptions[0].text).toBe('Person 9');
  });
});

/**
 * Both ends are included: 20 to 29 gives ten ids.
 */
function ids(from: number, to: number): number[] {
  return Array.from({ length: to - from + 1 }, (_, index) => from + index);
}
