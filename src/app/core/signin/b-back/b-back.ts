import { Component } from '@angular/core';

/** The line at the top of the book's label for the ways back. */
@Component({
  selector: 'b-back',
  template: `<ng-content />`,
  styleUrl: './b-back.scss',
})
export class BBack {}
