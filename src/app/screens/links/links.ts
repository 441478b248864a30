import { Component } from '@angular/core';
import { PageFrame } from '../shared/page-frame/page-frame';
import { BLinks } from './b-links/b-links';

/** The web sites that the school recommends to the user. */
@Component({
  selector: 'links',
  imports: [BLinks, PageFrame],
  template: '<page-frame><b-links /></page-frame>',
})
export class Links {}
