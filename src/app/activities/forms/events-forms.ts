import { Component } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';

/** The frame around the lists of forms, or around the builder. */
@Component({
  selector: 'events-forms',
  imports: [PageFrame, UIView],
  template: '<page-frame><ui-view /></page-frame>',
})
export class EventsForms {}
