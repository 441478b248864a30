/*
 * Lists the people as buttons with photo and name, and emits the one clicked. It keeps no choice
 * itself: the mark moves only when the parent passes in another active user.
 */
import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BPhoto } from '../../../../ui/photos/b-photo/b-photo';
import { DataCollectionUser } from '../../../services/data-collection-records';

/** The people whose records the user may correct. */
@Component({
  selector: 'l-collection-users',
  imports: [BPhoto, I18nPipe],
  template: `
    <ul [attr.aria-label]="'FORM_SELECT.SELECT_USER' | i18n">
      @for (user of users(); track user) {
        <li>
          <button type="button" [attr.aria-current]="user === activeUser() || null" (click)="onSelect.emit(user)">
            <b-photo [photo]="user.photo" />
            <bdi>{{ user.fullName }}</bdi>
          </button>
        </li>
      }
    </ul>
  `,
  styleUrl: './l-collection-users.scss',
  host: { class: 'sheet' },
})
export class LCollectionUsers {
  readonly users = input.required<DataCollectionUser[]>();
  /**
   * Must be the same object as in users, because the template compares by identity; a copy would
   * leave nobody marked.
   */
  readonly activeUser = input.required<DataCollectionUser>();
  readonly onSelect = output<DataCollectionUser>();
}
