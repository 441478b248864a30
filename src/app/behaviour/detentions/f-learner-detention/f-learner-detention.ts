/*
 * Edits a private copy of a learner's detention data and hands it, with a reason id, to the
 * function given by the opener. The copy is made once at the start, and the template's fields work
 * on it. Submitting checks the form, runs the opener's function through an action and then asks
 * for a reload.
 */
import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BCheckbox } from '../../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { LearnerData } from '../../services/detention-records';
import { NOT_ATTENDED } from '../../services/detention-rules';
import { DetentionsService } from '../../services/detentions-service';

/** Why learners are put into a detention; or, for one who is in it, whether they came. */
@Component({
  selector: 'f-learner-detention',
  imports: [BCheckbox, BInputContainer, BSelect, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  templateUrl: './f-learner-detention.html',
})
export class FLearnerDetention implements OnInit {
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _isComplete = injectFormCheck();

  /**
   * May be left out; the form then starts with no data.
   */
  readonly model = input<LearnerData>();
  readonly isEditForm = input<boolean>();
  /** Gets all that the form holds, hidden fields too; the button rests until it settles. */
  readonly onSubmit = input.required<(data: LearnerData, reasonId: number | null) => Promise<void>>();
  readonly reload = input.required<() => unknown>();

  protected readonly attendTypes = this._detentionsService.attendTypes;
  protected readonly reasons = this._detentionsService.detentionReasons;
  protected readonly isReasonRequired = this._detentionsService.isReasonRequired;
  protected readonly saving = new Action();
  protected data: LearnerData = {};
  protected reasonId: number | null = null;

  /**
   * Inputs have no value yet in the constructor, so the copy is made here. It keeps typing from
   * changing the opener's object, and a model that is replaced later is not taken over.
   */
  ngOnInit(): void {
    this.data = { ...this.model() };
  }

  /**
   * Looks the chosen code up among the attendance types. Several of them may be marked absent;
   * without a code, or with an unknown one, the answer is no.
   */
  protected get isAbsent(): boolean {
    return this.attendTypes.some(({ code, absent }) => absent && code === this.data.attended_code);
  }

  /**
   * Narrower than the check above: one single code counts here, whatever the types say about
   * absence.
   */
  protected get takesReason(): boolean {
    return this.data.attended_code === NOT_ATTENDED;
  }

  protected submit(event: Event): void {
    event.preventDefault();
    if (!this._isComplete(event.target as HTMLFormElement)) return;
    // Copied once more, so that edits made during the request don't alter what was handed over. A
    // save that worked triggers the reload even if the form has been closed meanwhile; a failed
    // one does so only while the form still exists.
    const save = () => this.onSubmit()({ ...this.data }, this.reasonId);
    // After a refusal too: a colleague may have changed who is in it.
    void this.saving.run(save).then((hasWorked) => (hasWorked || !this._destroyRef.destroyed) && this.reload()());
  }
}
