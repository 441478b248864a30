import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';

/** Lays out the two views of a behaviour page. */
@Component({
  selector: 'b-behaviour',
  imports: [UIView],
  template: '<ui-view name="behaviourLeft" /><ui-view name="behaviourRight" />',
  styleUrls: ['../../../people/shared/halves.scss', './b-behaviour.scss'],
})
export class BBehaviour {}
