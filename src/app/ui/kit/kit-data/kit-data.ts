/*
 * Feeds the template with made-up data for charts, sortable tables and photo lists, built as the
 * component is created. The people go out unchanged for the photos, and are reshaped into rows
 * with sums for the table of marks. Both tables pass through `useSortableItems`, which gets a
 * function for its rows and the key of a column. A hit on a chart comes back through `chooseYear`,
 * which turns a position into a label.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { BChart } from '../../charts/b-chart/b-chart';
import { GraphsService } from '../../charts/graphs-service';
import { ChartHit } from '../../charts/qvr-chart';
import { ClickOutside } from '../../layout/click-outside';
import { Draggable, DraggableConfig } from '../../layout/draggable';
import { UiPageContainer } from '../../layout/ui-page-container/ui-page-container';
import { BPhoto } from '../../photos/b-photo/b-photo';
import { ChangeLimitOnScroll } from '../../layout/change-limit-on-scroll';
import { LazyPhoto, LazyPhotoConfig } from '../../photos/lazy-photo';
import { PhotoElement } from '../../photos/photo-element';
import { BtnTreeState } from '../../tables/btn-tree-state/btn-tree-state';
import { compareDates } from '../../tables/comparators';
import { UiSortButton } from '../../tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../tables/ui-table/ui-table';
import { useSortableItems } from '../../tables/use-sortable-items';
import { loadPhotos, people } from './people';

/** Charts, tables, lists of people and what helps to lay them out. */
@Component({
  selector: 'kit-data',
  imports: [
    BChart,
    BPhoto,
    BtnTreeState,
    ChangeLimitOnScroll,
    ClickOutside,
    Draggable,
    LazyPhoto,
    PhotoElement,
    SlicePipe,
    UiPageContainer,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './kit-data.html',
  styleUrl: './kit-data.scss',
})
export class KitData {
  private readonly _graphsService = inject(GraphsService);

  protected readonly years = {
    labels: ['Year 7', 'Year 8', 'Year 9', 'Year 10', 'Year 11'],
    datasets: [{ label: 'Homework due', data: [12, 19, 8, 15, 4] }],
  };
  protected readonly weeks = {
    labels: ['3 Nov', '10 Nov', '17 Nov', '24 Nov', '1 Dec'],
    datasets: [
      { label: 'Present', data: [96, 94, 97, 91, 95] },
      { label: 'On time', data: [90, 88, 93, 85, 92] },
    ],
  };
  /**
   * Field initialisers run from top to bottom, so the service has to be injected above this line.
   */
  protected readonly attendance = this._graphsService.handleChartData({ Present: 172, Absent: 9, Late: 6 }, 0);
  protected hitYear = '';

  protected readonly homework = [
    { id: 1, title: 'Rivers and coasts', subject: 'Geography', due: '2025-11-21', received: true as boolean | null },
    { id: 2, title: 'A poem about the sea', subject: 'English', due: '2025-11-24', received: null },
    { id: 3, title: 'Adding fractions with unlike denominators', subject: 'Maths', due: '2025-11-19', received: false },
  ];
  protected opened = '';
  protected readonly homeworkRows = useSortableItems(() => this.homework, {
    key: 'due',
    columns: { due: { compare: compareDates, thenBy: ['title'] } },
  });
  /**
   * The first person has the marks 0, 11, 22 and so on up to 99, so `sum` is 495. It is worked out
   * once, and a later change to a mark would not reach it.
   */
  protected readonly marks = people.map(({ id, forename, surname, marks }) => ({
    id,
    name: `${forename} ${surname}`,
    sum: marks.reduce((sum, mark) => sum + mark, 0),
    marks,
  }));
  protected readonly markRows = useSortableItems(() => this.marks, { key: 'name' });
  /**
   * Counted from the first person alone, so everyone needs as many marks: ten give `Task 1` to
   * `Task 10`.
   */
  protected readonly columns = people[0].marks.map((_mark, index) => `Task ${index + 1}`);

  protected readonly people = people;
  /**
   * `loadPhotos` answers with bare base64, which needs this prefix to become the address of an
   * image. It leaves out ids that divide by three, so those people get no photo.
   */
  protected readonly photoConfig: LazyPhotoConfig = {
    getPhotoCallback: loadPhotos,
    prefix: 'data:image/svg+xml;base64,',
    reserveScroll: 150,
  };
  protected readonly cardConfig: DraggableConfig = {
    leftBlock: '.name',
    leftBounce: 2,
    leftBounceTablet: 2.5,
    leftShiftDesktop: 0.73,
    leftShiftTablet: 0.5,
    leftBlockResistance: 0.685,
    leftBlockResistanceTablet: 0.8,
  };

  /**
   * The position in the chart is also the position in `labels`: 1 gives `Year 8`. An empty
   * `active` clears the year.
   */
  protected chooseYear({ active }: ChartHit): void {
    this.hitYear = active.length ? this.years.labels[active[0].index] : '';
  }
}
