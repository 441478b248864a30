/*
 * Edits what stands before the @ of a reply address. Each input event goes through type(), which
 * drops the school's own domain and writes the rest to the emailPrefix model; the template and
 * isElsewhere read that model. Another domain stays in the model as typed, so FSend can tell it by
 * its '@'.
 */
import { Component, input, model } from '@angular/core';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';

/** The address that replies go to: its first part is typed, the domain is the school's. */
@Component({
  selector: 'b-editable-email-input',
  imports: [BInputContainer, WithFloatLabel],
  template: `
    <b-input-container
      caption="COMMUNICATOR.REPLY_ADDRESS"
      [error]="isElsewhere ? 'COMMUNICATOR.REPLY_ELSEWHERE' : null"
    >
      <input
        #prefix
        withFloatLabel
        type="text"
        name="reply_to"
        dir="ltr"
        autocomplete="off"
        autocapitalize="none"
        [title]="emailPrefix() + '@' + emailDomain()"
        [value]="emailPrefix()"
        (input)="type(prefix)"
      />
      @if (!emailPrefix().includes('@')) {
        <div class="address" dir="ltr" aria-hidden="true">
          <span>{{ emailPrefix() }}</span>{{ '@' + emailDomain() }}
        </div>
      }
    </b-input-container>
  `,
  styles: `
    // An unseen copy of what is typed pushes the domain along.
    .address {
      position: absolute;
      inset: 1.5rem 0.8125rem 0.375rem;
      align-content: center;
      overflow: hidden;
      white-space: pre;
      color: var(--ink-soft);
      pointer-events: none;
    }

    span {
      visibility: hidden;
    }
  `,
})
export class BEditableEmailInput {
  readonly emailDomain = input('');
  readonly emailPrefix = model('');

  /** Something else than the school's domain follows, or begins to. */
  protected get isElsewhere(): boolean {
    const [, domain] = this.emailPrefix().split('@');
    // With the domain 'school.example', 'ann' has no second part and passes; 'ann@' and 'ann@sch'
    // pass as beginnings of it; 'ann@other' is elsewhere.
    return domain !== undefined && !this.emailDomain().toLowerCase().startsWith(domain.trim().toLowerCase());
  }

  /** Whoever pastes a whole address of the school means its first part. */
  protected type(field: HTMLInputElement): void {
    const [prefix, domain] = field.value.trim().split('@');
    if (domain?.toLowerCase() === this.emailDomain().toLowerCase()) field.value = prefix;
    this.emailPrefix.set(field.value);
  }
}
