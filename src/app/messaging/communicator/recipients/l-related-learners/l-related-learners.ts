import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { joinName } from '../../../../core/utilities/join-name';
import { LearnerRecord } from '../../../../people/services/learner-records';
import { StudentsService } from '../../../../people/services/students-service';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { BPhoto } from '../../../../ui/photos/b-photo/b-photo';
import { LazyPhoto, LazyPhotoConfig } from '../../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../../ui/photos/photo-element';

/** The learners of one parent; where something was asked for each, whether it is done. */
@Component({
  selector: 'l-related-learners',
  imports: [BPhoto, I18nPipe, LazyPhoto, PhotoElement, SvgUse],
  template: `
    <ul class="modal__body modal__rows" [lazyPhoto]="lazyPhotoConfig">
      @for (learner of learners(); track learner) {
        <li [photoElement]="learner">
          <span class="person">
            <b-photo [photo]="learner.photo" [forename]="learner.forename" [surname]="learner.surname" />
            <span>
              <bdi>{{ joinName(learner) }}</bdi>
              <small>{{ groupsOf(learner) }}</small>
            </span>
          </span>
          @if (learner.completed !== undefined) {
            <span role="img" [attr.aria-label]="(learner.completed ? 'COMMON.YES' : 'COMMON.NO') | i18n">
              <svg-use [name]="learner.completed ? 'check' : 'cross'" />
            </span>
          }
        </li>
      }
    </ul>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.OK' | i18n }}</button>
    </div>
  `,
  styleUrl: '../../../../people/shared/person.scss',
})
export class LRelatedLearners {
  private readonly _studentsService = inject(StudentsService);
  protected readonly modalHandle = inject(ModalHandle);

  readonly learners = input.required<(LearnerRecord & { completed?: boolean })[]>();

  protected readonly joinName = joinName;
  protected readonly lazyPhotoConfig: LazyPhotoConfig = {
    prefix: 'data:image/png;base64,',
    reserveScroll: 150,
    getPhotoCallback: (ids) => this._studentsService.students.getPhotos(ids),
    getDefaultPhotoCallback: () => this._studentsService.getDefaultPhoto(),
  };

  protected groupsOf({ community_group, form_group }: LearnerRecord): string {
    return [community_group, form_group].filter(Boolean).join(', ');
  }
}
