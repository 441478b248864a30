import { Component, input } from '@angular/core';
import { imagesConstants } from '../../../core/images-constants';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';

export interface UserWithError {
  forename: string;
  surname: string;
  photo?: string | null;
  error: string;
  errorClassName?: string;
}

/** A person whom something could not be done for, and why. */
@Component({
  selector: 'pr-user-error',
  imports: [BPhoto],
  template: `
    <b-photo [photo]="user().photo || defaultPhoto" />
    <span>
      <bdi>{{ user().forename }} {{ user().surname }}</bdi>
      <small [class]="user().errorClassName">{{ user().error }}</small>
    </span>
  `,
  styleUrl: '../person.scss',
  host: { class: 'person' },
})
export class PrUserError {
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;

  readonly user = input.required<UserWithError>();
}
