import { Component, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { DocumentAttachment } from '../../../records/services/documents-service';
import { fileIcon } from '../../../ui/files/file-icon';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ClickOutside } from '../../../ui/layout/click-outside';
import { DeviceService } from '../../../ui/layout/device-service';

/** A button for one of a document's files; where there are several, it lists them first. */
@Component({
  selector: 'file-choice',
  imports: [ClickOutside, I18nPipe, SvgUse],
  template: `
    @let areSeveral = files().length > 1;
    <div (clickOutside)="closeIfWide()">
      <button
        #opener
        type="button"
        class="button _quiet"
        [attr.aria-label]="(label() | i18n) + ': ' + subject()"
        [attr.aria-expanded]="areSeveral ? isOpen : null"
        [attr.aria-disabled]="isResting()"
        (click)="press()"
      >
        <svg-use [name]="icon()" />
        @if (areSeveral) {
          <bdi>({{ files().length }})</bdi>
        }
      </button>
      @if (isOpen) {
        <ul>
          @for (file of files(); track $index) {
            <li>
              <button type="button" class="button _quiet" [attr.aria-disabled]="isResting()" (click)="choose(file)">
                <svg-use [name]="fileIcon(file.name)" />
                <bdi>{{ file.name || ('DOCUMENT.CONTENT' | i18n) }}</bdi>
              </button>
            </li>
          }
        </ul>
      }
    </div>
  `,
  styleUrl: './file-choice.scss',
  host: { '(keydown.escape)': 'close()' },
})
export class FileChoice {
  private readonly _deviceService = inject(DeviceService);
  private readonly _opener = viewChild.required<ElementRef<HTMLElement>>('opener');

  readonly files = input.required<DocumentAttachment[]>();
  readonly icon = input.required<string>();
  /** A translation key; it is spoken with `subject`. */
  readonly label = input.required<string>();
  readonly subject = input.required<string>();
  readonly isResting = input.required<boolean>();
  readonly chosen = output<DocumentAttachment>();

  protected readonly fileIcon = fileIcon;
  protected isOpen = false;

  protected press(): void {
    if (this.isResting()) return;
    if (this.files().length > 1) this.isOpen = !this.isOpen;
    else this.chosen.emit(this.files()[0]);
  }

  protected choose(file: DocumentAttachment): void {
    if (this.isResting()) return;
    this.chosen.emit(file);
    if (!this._deviceService.isMobileScreen()) this.close();
  }

  protected close(): void {
    this.isOpen = false;
    this._opener().nativeElement.focus();
  }

  protected closeIfWide(): void {
    if (!this._deviceService.isMobileScreen()) this.isOpen = false;
  }
}
