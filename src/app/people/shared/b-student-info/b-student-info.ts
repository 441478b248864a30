import { Component, inject, input } from '@angular/core';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { PersonalDetails } from '../../../records/services/personal-data-service';
import { DeviceService } from '../../../ui/layout/device-service';
import { BStudentTitle } from '../b-student-title/b-student-title';
import { LStudentInfo } from '../l-student-info/l-student-info';
import { PrChildSelector } from '../pr-child-selector/pr-child-selector';

/** Who a page is about, and what the school holds on them. */
@Component({
  selector: 'b-student-info',
  imports: [BStudentTitle, LStudentInfo, PrChildSelector],
  templateUrl: './b-student-info.html',
  styleUrl: './b-student-info.scss',
})
export class BStudentInfo {
  protected readonly deviceService = inject(DeviceService);
  protected readonly routeClassService = inject(RouteClassService);

  /** The page's record. */
  readonly data = input<PersonalDetails | null>();
}
