import { Injectable } from '@angular/core';
import { device } from './device';

/** Tells the kind of device. */
@Injectable({ providedIn: 'root' })
export class DetectDeviceService {
  readonly device = device;
  readonly desktop = device.desktop();
}
