import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Busy } from './busy';

@Component({
  imports: [Busy],
  template: `
    <form (submit)="$event.preventDefault(); heard.push('submit')">
      <button [busy]="work" (click)="heard.push('click')">Save</button>
    </form>
  `,
})
class Form {
  readonly work = { isRunning: true };
  readonly heard: string[] = [];
}

it('a busy button keeps the focus, but takes no press and submits nothing', () => {
  const fixture = TestBed.createComponent(Form);
  const { work, heard } = fixture.componentInstance;
  fixture.detectChanges();
  const button: HTMLButtonElement = fixture.nativeElement.querySelector('button');
  button.focus();
  button.click();
  expect([heard, button.className, document.activeElement]).toEqual([[], '_busy', button]);
  work.isRunning = false;
  button.click();
  expect(heard).toEqual(['click', 'submit']);
});
