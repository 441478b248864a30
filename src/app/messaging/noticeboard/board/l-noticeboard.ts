/*
 * Lists documents as tiles, but renders only as many as the scroll directive's counter allows, so
 * that a long list need not be built at once. A tap on a tile downloads through the service, while
 * a press on its move button passes the whole document up to the parent.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject, input, output } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { fileIcon } from '../../../ui/files/file-icon';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { BTile } from '../b-tile';
import { NoticeboardDocument } from '../noticeboard-records';
import { NoticeboardService } from '../noticeboard-service';

/** Documents as tiles; a tap fetches the file. */
@Component({
  selector: 'l-noticeboard',
  imports: [BTile, ChangeLimitOnScroll, SlicePipe],
  template: `
    <ul #rows="changeLimitOnScroll" class="tiles" [changeLimitOnScroll]="scrollConfig" [limit]="documents().length">
      @for (document of documents() | slice: 0 : rows.counter; track document.id) {
        <li>
          <b-tile
            [name]="document.name"
            [icon]="fileIcon(document.filename)"
            [canMove]="canMove()"
            (opened)="downloadDoc(document)"
            (moved)="moved.emit(document)"
          />
        </li>
      }
    </ul>
  `,
  styleUrl: '../tiles.scss',
})
export class LNoticeboard {
  private readonly _service = inject(NoticeboardService);

  readonly documents = input.required<NoticeboardDocument[]>();
  readonly canMove = input(false);
  readonly moved = output<NoticeboardDocument>();

  /**
   * A template reaches only members of its class, so the imported function is put on a field.
   */
  protected readonly fileIcon = fileIcon;
  protected readonly scrollConfig = { startCount: 16, increaseBy: 12 };

  protected downloadDoc({ id }: NoticeboardDocument): void {
    // The template does not wait for this promise, so a failure has to be caught here or it would
    // go unhandled.
    this._service.download(id).catch(reportFault);
  }
}
