import { Component } from '@angular/core';
import { BStudentInfo } from '../../../people/shared/b-student-info/b-student-info';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';

/** The child whose absence is reported; the form joins as the block of this page. */
@Component({
  selector: 'absence',
  imports: [BStudentInfo, PageFrame],
  template: '<page-frame><b-student-info /></page-frame>',
})
export class Absence {}
