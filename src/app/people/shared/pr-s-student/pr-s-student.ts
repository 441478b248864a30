import { Component, inject, input } from '@angular/core';
import { imagesConstants } from '../../../core/images-constants';
import { UserService } from '../../../core/session/user-service';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { LearnerRecord } from '../../services/learner-records';

/** A learner in a list: photo, name, year and form. */
@Component({
  selector: 'pr-s-student',
  imports: [BPhoto],
  template: `
    <b-photo [photo]="student().photo || defaultPhoto" />
    <span>
      <bdi>{{ student().forename }} {{ student().surname }}</bdi>
      @if (groups) {
        <small>{{ groups }}</small>
      }
    </span>
  `,
  styleUrl: '../person.scss',
  host: { class: 'person' },
})
export class PrSStudent {
  private readonly _userService = inject(UserService);
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;

  readonly student = input.required<LearnerRecord>();

  protected get groups(): string {
    const { year_group_id, form_group_id } = this.student();
    const year = year_group_id && this._userService.getYearGroupNameFromId(year_group_id);
    const form = form_group_id && this._userService.getFormGroupNameFromId(form_group_id);
    return [year, form].filter(Boolean).join(', ');
  }
}
