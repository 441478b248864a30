import { NgComponentOutlet } from '@angular/common';
import { Component, OnInit, Type, input, signal } from '@angular/core';

/** A part of the page whose code comes after it. Its `load` may go on trying, which `@defer` does not. */
@Component({
  selector: 'coming-part',
  imports: [NgComponentOutlet],
  template: `
    @if (component(); as component) {
      <ng-container *ngComponentOutlet="component; inputs: inputs()" />
    } @else {
      <ng-content />
    }
  `,
  styles: ':host { display: contents }',
})
export class ComingPart implements OnInit {
  readonly load = input.required<() => Promise<Type<unknown>>>();
  readonly inputs = input<Record<string, unknown>>();
  protected readonly component = signal<Type<unknown> | null>(null);

  ngOnInit(): void {
    void this.load()().then((component) => this.component.set(component));
  }
}
