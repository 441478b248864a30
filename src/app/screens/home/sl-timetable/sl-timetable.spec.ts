import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { StatusService } from '../../../core/session/status-service';
import { SlTimetable } from './sl-timetable';

it('follows the school’s day, but not under a finger', () => {
  TestBed.configureTestingModule({ providers: [{ provide: UIRouter, useValue: {} }] });
  const statusService = TestBed.inject(StatusService);
  const strip = TestBed.createComponent(SlTimetable);
  const element: HTMLElement = strip.nativeElement;
  const report = (subject: string) => {
    statusService.status = { lessons: { current: { teaching_group: { subject } } } };
    strip.detectChanges();
    return element.querySelector('b')?.textContent;
  };
  expect(report('Physics')).toBe('Physics');
  expect(report('History')).toBe('History');
  element.dispatchEvent(new Event('pointerdown'));
  expect(report('Art')).toBe('History');
  element.dispatchEvent(new Event('pointerup'));
  expect(report('Music')).toBe('Music');
});
