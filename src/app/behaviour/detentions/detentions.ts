import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';

/** The frame around the list of sessions, or around one of them. */
@Component({
  selector: 'detentions',
  imports: [PageFrame, UIView],
  template: '<page-frame><ui-view /></page-frame>',
})
export class Detentions {}
