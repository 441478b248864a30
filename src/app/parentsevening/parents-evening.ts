import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../screens/shared/page-frame/page-frame';

/** Holds the pages of parents' evenings, each of which brings its own sheet. */
@Component({
  selector: 'parents-evening',
  imports: [PageFrame, UIView],
  template: '<page-frame><ui-view /></page-frame>',
  styles: 'ui-view { display: block; }',
})
export class ParentsEvening {}
