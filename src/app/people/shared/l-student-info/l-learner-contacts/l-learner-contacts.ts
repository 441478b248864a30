import { Component, input } from '@angular/core';
import { ColonPipe } from '../../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { injectStaffView } from '../../../services/own-family';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';

/** Somebody whom the school can call about a learner. */
export interface LearnerContact {
  id: string;
  title?: string;
  forename?: string;
  surname?: string;
  address?: string;
  phone?: string;
  mobile_phone?: string;
  email?: string;
  /** What the person is to the learner who was asked about. */
  learners?: {
    relationship?: string;
    parental_responsibility?: boolean;
    court_order?: boolean;
    priority?: number | string;
  }[];
}

export interface ImportantNote {
  type_name: string;
  comment: string;
}

/** A learner's contacts; staff also see the important notes and court orders, but not those of their own family. */
@Component({
  selector: 'l-learner-contacts',
  imports: [ColonPipe, I18nPipe, SvgUse],
  templateUrl: './l-learner-contacts.html',
  styleUrl: './l-learner-contacts.scss',
})
export class LLearnerContacts {
  readonly contacts = input.required<LearnerContact[]>();
  readonly importantNotes = input<ImportantNote[] | null>();

  protected readonly isStaffView = injectStaffView();
}
