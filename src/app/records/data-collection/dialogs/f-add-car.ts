import { Component, input } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CarItem } from '../../services/data-collection-records';

@Component({
  selector: 'f-add-car',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form
      action="ACTION_WORD.ADD"
      [save]="() => addCar()({ model: model.value, colour: colour.value, registration: registration.value })"
    >
      <b-input-container caption="CAR.MODEL"><input #model withFloatLabel type="text" required /></b-input-container>
      <b-input-container caption="CAR.COLOUR"><input #colour withFloatLabel type="text" required /></b-input-container>
      <b-input-container caption="CAR.REGISTRATION">
        <input #registration withFloatLabel type="text" required />
      </b-input-container>
    </edit-form>
  `,
})
export class FAddCar {
  readonly addCar = input.required<(car: CarItem) => void>();
}
