import { Component, inject, input } from '@angular/core';
import { Creation } from '../../core/flow/creation';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { SenDataService, Strategy } from './sen-data-service';

@Component({
  selector: 'f-add-strategy',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form
      action="ACTION_WORD.ADD"
      complaint="FORM_FIELD.FILL_FIELDS"
      [save]="() => add({ title: title.value, strategy: strategy.value })"
      [reload]="reload"
    >
      <b-input-container caption="SEN.TITLE">
        <input #title withFloatLabel type="text" autocomplete="off" required />
      </b-input-container>
      <b-input-container caption="SEN.STRATEGY">
        <input #strategy withFloatLabel type="text" autocomplete="off" required />
      </b-input-container>
    </edit-form>
  `,
})
export class FAddStrategy {
  private readonly _senDataService = inject(SenDataService);

  readonly learnerId = input.required<string>();

  private readonly _creating = new Creation<Omit<Strategy, 'id'>>({
    read: async ({ title }, unseen) => {
      const { strategies } = await this._senDataService.read(this.learnerId(), unseen);
      return (strategies ?? []).filter((strategy) => strategy.title === title);
    },
  });
  protected readonly reload = () => this._senDataService.addNewSenStrategyFromDb(this.learnerId());

  protected add(texts: Omit<Strategy, 'id'>): Promise<unknown> {
    return this._creating.send(texts, (once) => this._senDataService.addStrategy(this.learnerId(), texts, once));
  }
}
