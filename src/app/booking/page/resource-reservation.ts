import { Component } from '@angular/core';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { BResourceBooking } from './b-resource-booking';

/** The page on which staff reserve rooms and things. */
@Component({
  selector: 'resource-reservation',
  imports: [BResourceBooking, PageFrame],
  template: '<page-frame><b-resource-booking /></page-frame>',
})
export class ResourceReservation {}
