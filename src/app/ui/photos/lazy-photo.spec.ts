/*
 * Draws small lists with the directives and checks which ids are asked for, in which batches, and
 * which photo each row ends up with. A played IntersectionObserver records what is watched, and
 * `show` reports elements as in view by their position in that record. Loading is asynchronous and
 * rests between batches, so the tests move fake time forward to let the next batch start.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { LazyPhoto, LazyPhotoConfig } from './lazy-photo';
import { PhotoBlock } from './photo-block';
import { PhotoElement } from './photo-element';
import { PhotoRow } from './photo-row';

/** Plays the browser, which tells what has come into view. */
let show: (...positions: number[]) => Promise<void>;

@Component({
  imports: [LazyPhoto, PhotoElement],
  template: `
    <ul [lazyPhoto]="config">
      @for (row of rows; track row) {
        <li [photoElement]="row"></li>
      }
    </ul>
  `,
})
class List {
  rows: PhotoRow[] = [];
  config: LazyPhotoConfig = {};
}

@Component({ selector: 'some-rows', hostDirectives: [PhotoBlock], template: '<ng-content />' })
class SomeRows {}

/**
 * Tracking by `$index` keeps each paragraph when the rows are replaced, so an element in view
 * comes to show somebody else without being observed anew. The last test rests on this.
 */
@Component({
  imports: [LazyPhoto, PhotoElement, SomeRows],
  template: `
    <div [lazyPhoto]="config">
      <some-rows>
        @for (row of rows; track $index) {
          <p [photoElement]="row"></p>
        }
      </some-rows>
    </div>
  `,
})
class ListInBlocks extends List {}

describe('photos of a list', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    // In the order in which they came to be observed; the positions given to `show` count from
    // here.
    const elements: Element[] = [];
    // A block and the rows within it can have different observers, so each element remembers the
    // callback of its own.
    const tell = new Map<Element, IntersectionObserverCallback>();
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(private readonly _callback: IntersectionObserverCallback) {}
        observe = (element: Element) => {
          elements.push(element);
          tell.set(element, this._callback);
        };
        unobserve = () => undefined;
        disconnect = () => undefined;
      },
    );
    show = async (...positions) => {
      const entries = positions.map((position) => ({ target: elements[position], isIntersecting: true }));
      // The entries go in one call to the observer of the first position, so positions given
      // together must share an observer. They also arrive together, and can form one batch.
      tell.get(elements[positions[0]])!(entries as unknown as IntersectionObserverEntry[], null!);
      // Moves no time, but lets the promises of a batch settle.
      await vi.advanceTimersByTimeAsync(0);
    };
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const draw = (rows: PhotoRow[], config: LazyPhotoConfig) => {
    const fixture = TestBed.createComponent(List);
    // Must come before the first drawing, because the directive reads part of its config once,
    // when it starts.
    Object.assign(fixture.componentInstance, { rows, config });
    fixture.detectChanges();
    return fixture;
  };
  const photosOf = (ids: string[]) => Promise.resolve(ids.map((id) => ({ id, photo: `p${id}` })));

  it('asks for the rows in view only, in batches with a rest between them', async () => {
    const getPhotoCallback = vi.fn(photosOf);
    const rows: PhotoRow[] = ['1', '2', '3', '4'].map((id) => ({ id }));
    draw(rows, { getPhotoCallback, prefix: 'data:' });
    await show(0, 1);
    await show(2);
    // Row 3 came into view during the rest of 500 ms after the first batch, so it is not asked for
    // yet.
    expect(getPhotoCallback.mock.calls).toEqual([[['1', '2'], undefined]]);
    await vi.advanceTimersByTimeAsync(500);
    expect(getPhotoCallback.mock.lastCall).toEqual([['3'], undefined]);
    // Row 4 was never in view and stays without a photo.
    expect(rows.map(({ photo }) => photo)).toEqual(['data:p1', 'data:p2', 'data:p3', undefined]);
  });

  it('asks once for who has no photo, and again after a failure when the list moves', async () => {
    const getPhotoCallback = vi.fn<NonNullable<LazyPhotoConfig['getPhotoCallback']>>().mockResolvedValue([]);
    const rows: PhotoRow[] = [{ id: '1', genders: ['F'] }, { id: '2' }];
    draw(rows, { getPhotoCallback, getDefaultPhotoCallback: (gender) => `grey${gender ?? ''}` });
    // Goes before the standing answer, for one call only: the first request fails and the next
    // gets an empty list.
    getPhotoCallback.mockRejectedValueOnce(new Error('offline'));
    await show(0);
    await vi.advanceTimersByTimeAsync(5000);
    // After a failure the rest ends without a new load, so even 5000 ms bring no second request.
    expect(getPhotoCallback).toHaveBeenCalledTimes(1);
    await show(1);
    await vi.advanceTimersByTimeAsync(5000);
    // The second row's coming into view starts a batch with both rows, since the failed one was
    // not settled. Both then have a default picture, and nothing more is asked for.
    expect(getPhotoCallback).toHaveBeenCalledTimes(2);
    expect(rows.map(({ photo }) => photo)).toEqual(['greyF', 'grey']);
  });

  it('asks for each role on its own, and for groups by their type', async () => {
    const getPhotoCallback = vi.fn(photosOf);
    const message: PhotoRow = {
      id: 'm1',
      ids: ['1', '2', '3', '4', '5'],
      roles: ['learner', 'employee', 'Learner', 'parent', 'employee'],
    };
    const group: PhotoRow = { id: '9', ids: ['9'], roles: ['UserGroup'], groupType: 'class' };
    draw([message, group], { getPhotoCallback, checkRole: true, limit: 4, groupedRole: 'usergroup' });
    await show(0, 1);
    // The limit of 4 drops the fifth person, and 'learner' and 'Learner' make one request. The id
    // of the grouped role is looked up among the rows, so '9' is asked for as 'class'.
    expect(getPhotoCallback.mock.calls).toEqual([
      [['1', '3'], 'learner'],
      [['2'], 'employee'],
      [['4'], 'parent'],
      [['9'], 'class'],
    ]);
    // The photos come in the order of the requests, not in that of the row's ids.
    expect(message.photos?.map(({ id }) => id)).toEqual(['1', '3', '2', '4']);
    expect(group.photo).toBe('p9');
  });

  it("gives nobody the photo of another role's person with the same id", async () => {
    const rows: PhotoRow[] = [
      { ids: ['7'], roles: ['Learner'] },
      { ids: ['7'], roles: ['Parent'] },
    ];
    draw(rows, { getPhotoCallback: async (ids, role) => (role === 'learner' ? photosOf(ids) : []), checkRole: true });
    await show(0, 1);
    // Both rows hold id 7, but the answer for learners goes only to rows with that role, and the
    // one for parents is empty.
    expect(rows.map(({ photo }) => photo)).toEqual(['p7', undefined]);
  });

  it('finds whose photo it is where the school writes the id as a number', async () => {
    const rows: PhotoRow[] = [{ ids: ['7', '8'] }];
    const getPhotoCallback = async () => [{ id: 7 as unknown as string, photo: 'p7' }];
    draw(rows, { getPhotoCallback, getDefaultPhotoCallback: () => 'grey', limit: 2 });
    await show(0);
    // The number 7 finds the row's '7', and the row keeps its own text id. Nothing came for '8',
    // so it gets the default picture.
    expect(rows[0].photos).toEqual([
      { id: '7', photo: 'p7' },
      { id: '8', photo: 'grey' },
    ]);
  });

  it('gives a photo to the first row that wants it, and to the next one a batch later', async () => {
    const getPhotoCallback = vi.fn(photosOf);
    const rows: PhotoRow[] = [{ id: '7' }, { id: '7' }];
    draw(rows, { getPhotoCallback, isUniqueElements: true });
    await show(0, 1);
    // The second row waits, as its id is already taken in this batch. It asks again once the rest
    // is over.
    expect(rows.map(({ photo }) => photo)).toEqual(['p7', undefined]);
    await vi.advanceTimersByTimeAsync(500);
    expect(rows[1].photo).toBe('p7');
  });

  it('watches the rows of a block once it is near, and asks for whoever comes to stand there', async () => {
    const getPhotoCallback = vi.fn(photosOf);
    const fixture = TestBed.createComponent(ListInBlocks);
    Object.assign(fixture.componentInstance, { rows: [{ id: '1' }, { id: '2' }], config: { getPhotoCallback } });
    fixture.detectChanges();
    // Position 0 is the block itself. It brings its rows under observation, as positions 1 and 2,
    // but loads nothing.
    await show(0);
    expect(getPhotoCallback).not.toHaveBeenCalled();
    await show(2);
    expect(getPhotoCallback.mock.calls).toEqual([[['2'], undefined]]);
    fixture.componentInstance.rows = [{ id: '3' }, { id: '4' }];
    fixture.changeDetectorRef.markForCheck();
    fixture.detectChanges();
    await vi.advanceTimersByTimeAsync(1000);
    // Nothing new was reported as in view: the second paragraph still is, and now shows '4'. The
    // time covers the rest after the last batch.
    expect(getPhotoCallback.mock.lastCall).toEqual([['4'], undefined]);
  });
});
