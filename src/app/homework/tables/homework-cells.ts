/*
 * Small cells for homework tables, each drawing one aspect of an item: when it is due, its subject
 * and class, when it becomes available, or a yes/no mark. They take their value as a signal input
 * and send nothing back. What has to be worked out, the colour and the class name, is computed
 * from that input and so follows it when the row's item is replaced.
 */
import { Component, computed, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { DateFilter } from '../../ui/dates/date-filter';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { homeworkStatus } from '../services/homework-lists';
import { AnyHomeworkItem } from '../services/homework-records';

/** When it is due, in the colour of its urgency. */
@Component({
  selector: 'homework-due',
  imports: [DateFilter],
  template: `
    @if (item().due_text) {
      <span class="tag" [class]="colour()"><bdi>{{ item().due_text }}</bdi></span>
    }
    <small class="day">{{ item().due_date | date: 'dd/MM/yyyy' }}</small>
  `,
  styleUrl: './homework-cells.scss',
})
export class HomeworkDue {
  readonly item = input.required<AnyHomeworkItem>();

  /**
   * Turns the status into a style class, so orange becomes _amber. Without a status the class is
   * empty and the tag keeps its plain look. A new status needs an entry in this map.
   */
  protected readonly colour = computed(() => {
    const status = homeworkStatus(this.item());
    return status ? { green: '_green', red: '_red', orange: '_amber' }[status] : '';
  });
}

/**
 * The subject, with the name of the class in small print after it.
 */
@Component({
  selector: 'homework-subject',
  template: '<bdi>{{ item().subject }}</bdi> <small><bdi>{{ className() }}</bdi></small>',
  styleUrl: './homework-cells.scss',
})
export class HomeworkSubject {
  /**
   * Read once when the cell is made. It is undefined without a user, an establishment or groups,
   * and className then falls back to an empty text.
   */
  private readonly _classes = inject(UserService).user?.establishment?.teaching_groups;

  readonly item = input.required<AnyHomeworkItem>();

  /**
   * The item carries only the group's id, so the name is looked up among the user's own groups. A
   * homework of a group that is not among them shows no class name.
   */
  protected readonly className = computed(() => {
    const { teaching_group_id } = this.item();
    return this._classes?.find(({ id }) => sameId(id, teaching_group_id))?.name ?? '';
  });
}

/**
 * The moment is drawn to the minute, while the due date is drawn as a day.
 */
@Component({
  selector: 'homework-available',
  imports: [DateFilter],
  template: `<bdi class="day">{{ item().available_date | date: 'dd/MM/yyyy HH:mm' }}</bdi>
    <small><bdi>{{ item().available_text }}</bdi></small>`,
  styleUrl: './homework-cells.scss',
})
export class HomeworkAvailable {
  readonly item = input.required<AnyHomeworkItem>();
}

/** A tick, a cross, or nothing for what is not said. */
@Component({
  selector: 'homework-mark',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (value() === true || value() === false) {
      <span role="img" [class._yes]="value()" [attr.aria-label]="(value() ? 'COMMON.YES' : 'COMMON.NO') | i18n">
        <svg-use class="_small" [name]="value() ? 'check' : 'cross'" />
      </span>
    }
  `,
  styles: `
    span {
      display: inline-flex;
      vertical-align: middle;
      color: var(--ink-faint);
    }

    ._yes {
      color: var(--green);
    }
  `,
})
export class HomeworkMark {
  /**
   * The template tests for true and false strictly, so a 0 or 1 let through from the server would
   * draw nothing, just as null does.
   */
  readonly value = input<boolean | null>();
}
