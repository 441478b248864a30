import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LazyPhoto } from '../../../../ui/photos/lazy-photo';
import { StudentsService } from '../../../services/students-service';
import { PickableLearner } from '../../b-student-select/b-student-select';
import { LearnerRows } from './learner-rows';

@Component({
  imports: [LazyPhoto, LearnerRows],
  template: `<div [lazyPhoto]="{}"><learner-rows kind="picks" [students]="students" /></div>`,
})
class List {
  students: PickableLearner[] = ['1', '2'].map((id) => ({ id, forename: `F${id}`, surname: `S${id}` }));
}

it('rows show what becomes of their learners elsewhere, and the learners of the next search', () => {
  const fixture = TestBed.createComponent(List);
  const { students } = fixture.componentInstance;
  const studentsService = TestBed.inject(StudentsService);
  const row = (place: number) => {
    fixture.changeDetectorRef.markForCheck();
    fixture.detectChanges();
    const element = (fixture.nativeElement as HTMLElement).querySelectorAll('.row')[place];
    const { checked, disabled } = element.querySelector('input')!;
    return {
      name: element.querySelector('bdi')!.textContent,
      photo: element.querySelector('img')!.src,
      checked,
      disabled,
    };
  };
  expect(row(1)).toMatchObject({ name: 'F2 S2', checked: false, disabled: false });
  studentsService.selectedStudents = [students[1]];
  expect(row(1).checked).toBe(true);
  students[1].photo = 'data:image/png;base64,AAAA';
  expect(row(1).photo).toBe('data:image/png;base64,AAAA');
  students[1].isNotAvailable = true;
  expect(row(1).disabled).toBe(true);
  fixture.componentInstance.students = [students[1], { id: '3', forename: 'F3', surname: 'S3' }];
  expect(row(0)).toMatchObject({ name: 'F2 S2', checked: true, disabled: true });
  expect(row(1)).toMatchObject({ name: 'F3 S3', checked: false, disabled: false });
});
