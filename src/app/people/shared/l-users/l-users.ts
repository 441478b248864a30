import { SlicePipe } from '@angular/common';
import { Component, OnInit, input } from '@angular/core';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { ChangeLimitOnScroll, ScrollLimitConfig } from '../../../ui/layout/change-limit-on-scroll';
import { LazyPhoto, LazyPhotoConfig } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { PhotoRow } from '../../../ui/photos/photo-row';

export interface UsersListConfig {
  lazyPhoto: LazyPhotoConfig;
  scroll: ScrollLimitConfig;
  /** Called once when the list has been drawn. */
  emitScrollInit?: () => void;
}

/** People by photo and name; a long list grows as it is scrolled. */
@Component({
  selector: 'l-users',
  imports: [BPhoto, ChangeLimitOnScroll, LazyPhoto, PhotoElement, SlicePipe],
  template: `
    <ul
      class="modal__body modal__rows"
      [lazyPhoto]="configs().lazyPhoto"
      [changeLimitOnScroll]="configs().scroll"
      [limit]="users().length"
      #rows="changeLimitOnScroll"
    >
      @for (user of users() | slice: 0 : rows.counter; track user) {
        <li class="person" [photoElement]="user">
          <b-photo [photo]="user.photo" [forename]="user.forename" [surname]="user.surname" />
          <bdi>{{ user.forename }} {{ user.surname }}</bdi>
        </li>
      }
    </ul>
  `,
  styleUrl: '../person.scss',
})
export class LUsers implements OnInit {
  readonly users = input.required<(PhotoRow & { forename: string; surname: string })[]>();
  readonly configs = input.required<UsersListConfig>();

  ngOnInit(): void {
    setTimeout(() => this.configs().emitScrollInit?.());
  }
}
