import { Component, input } from '@angular/core';

/** The description of something that can be booked. */
@Component({
  selector: 'modal-show-resource-info',
  template: '<div class="modal__body"><p>{{ scope() }}</p></div>',
  styles: 'p { white-space: pre-line }',
})
export class ModalShowResourceInfo {
  readonly scope = input<string>();
}
