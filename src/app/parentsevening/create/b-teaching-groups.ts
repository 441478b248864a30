import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LPhotosGroup } from '../../people/shared/l-photos-group/l-photos-group';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { GroupChoice, SubjectChoice, namesOf, switchSubject } from './teacher-choice';

const PHOTOS_LIMIT = 1;

/** The classes of a new event by subject, each with the teachers who are to take part. */
@Component({
  selector: 'b-teaching-groups',
  imports: [I18nPipe, LPhotosGroup, SvgUse],
  template: `
    @for (subject of subjects(); track subject) {
      <section>
        <h4>
          <label class="check">
            <input type="checkbox" checked [attr.aria-label]="subject.name || '-'" (change)="switchSubject(subject)" />
          </label>
          <button type="button" [attr.aria-expanded]="!!subject.isOpen" (click)="subject.isOpen = !subject.isOpen">
            {{ subject.name || '-' }}
            <svg-use name="down" />
          </button>
        </h4>
        @if (subject.isOpen) {
          <ul class="modal__rows">
            @for (group of subject.groups; track group) {
              <li>
                <span>
                  <bdi>{{ group.name }}</bdi>
                  <small>{{ namesOf(group.selectedTeachers) }}</small>
                </span>
                <button
                  type="button"
                  class="button _quiet"
                  [attr.aria-label]="('FORM_SELECT.SELECT_TEACHERS' | i18n) + ': ' + group.name"
                  (click)="chooseTeachers(group)"
                >
                  @if (group.selectedTeachers.length) {
                    <l-photos-group [items]="group.selectedTeachers" [count]="photosLimit" />
                  }
                  @if (!group.selectedTeachers.length || group.teachers.length > 1) {
                    <svg-use name="plus" />
                  }
                </button>
              </li>
            }
          </ul>
        }
      </section>
    }
  `,
  styleUrl: './fold.scss',
  styles: `
    ul {
      padding-inline-start: 2.25rem;
    }

    small {
      display: block;
      color: var(--ink-soft);
      font-size: var(--t-small);
    }
  `,
})
export class BTeachingGroups {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();

  readonly subjects = input.required<SubjectChoice[]>();

  protected readonly photosLimit = PHOTOS_LIMIT;
  protected readonly switchSubject = switchSubject;
  protected readonly namesOf = namesOf;

  protected chooseTeachers({ teachers, selectedTeachers }: GroupChoice): void {
    const scope = { teachers, selectedTeachers };
    const title = 'FORM_SELECT.SELECT_TEACHER_CAPITALISE';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-teachers-select', scope, { title }));
  }
}
