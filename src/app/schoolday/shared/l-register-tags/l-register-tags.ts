import { Component, OnInit, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { RegisterLearner, RegisterTag } from '../../services/registers-records';
import { tagsOf } from '../register-tags';

/** A learner's tags; that somebody is on report or has a detention shows also when the others are hidden. */
@Component({
  selector: 'l-register-tags',
  imports: [I18nPipe],
  template: `
    @if (student().on_report) {
      @let meaning = 'REGISTER.ON_REPORT' | i18n;
      <b class="tag _now" role="img" [title]="meaning" [attr.aria-label]="meaning">{{ 'REPORT_CARD.R' | i18n }}</b>
    }
    @if (student().has_detention) {
      @let meaning = 'REGISTER.HAS_DETENTION' | i18n;
      <b class="tag _red" role="img" [title]="meaning" [attr.aria-label]="meaning">{{ 'DETENTION.D' | i18n }}</b>
    }
    @if (!isHidden()) {
      @for (tag of tags; track $index) {
        <span
          class="tag _own"
          [style.background-color]="tag.background_colour"
          [attr.role]="tag.meaning && 'img'"
          [attr.aria-label]="tag.meaning"
          [attr.title]="tag.meaning"
          >{{ tag.name }}</span
        >
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s1);
    }
    .tag {
      font-size: var(--t-note);
      line-height: 1.3;
    }
    /* Ink reads on every colour under this white. */
    ._own {
      background-image: linear-gradient(rgb(255 255 255 / 0.4) 0 0);
    }
  `,
})
export class LRegisterTags implements OnInit {
  private readonly _languageService = inject(LanguageService);

  readonly student = input.required<Partial<RegisterLearner>>();
  readonly isHidden = input(false);
  protected tags: RegisterTag[] = [];

  ngOnInit(): void {
    this.tags = tagsOf(this.student(), (key) => this._languageService.translate(key));
  }
}
