import { NgComponentOutlet } from '@angular/common';
import { Component, DoCheck, Injector, OnInit, Type, inject, input } from '@angular/core';
import { ModalContent, ModalEntry } from '../modal-catalogue';
import { ModalDefaultService } from '../modal-default-service';
import { ModalHandle } from '../modal-handle';

/** Draws a component in a dialog and keeps its inputs equal to what the dialog's scope holds. */
@Component({
  selector: 'modal-outlet',
  imports: [NgComponentOutlet],
  template: '<ng-container *ngComponentOutlet="component(); inputs: inputs; injector: injector" />',
  styles: ':host { display: block }',
})
export class ModalOutlet implements OnInit, DoCheck {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _parentInjector = inject(Injector);

  readonly entry = input.required<ModalEntry>();
  readonly component = input.required<Type<unknown>>();
  readonly bind = input<ModalContent['bind']>();

  protected readonly inputs: Record<string, unknown> = {};
  protected injector!: Injector;

  ngOnInit(): void {
    const handle = this._modalDefaultService.handleOf(this.entry());
    this.injector = Injector.create({
      providers: [{ provide: ModalHandle, useValue: handle }],
      parent: this._parentInjector,
    });
  }

  ngDoCheck(): void {
    for (const [name, value] of Object.entries(this._read())) {
      const isKnownCall = typeof value === 'function' && typeof this.inputs[name] === 'function';
      if (!isKnownCall) this.inputs[name] = typeof value === 'function' ? this._callLater(name) : value;
    }
  }

  private _read(): Record<string, unknown> {
    const entry = this.entry();
    return this.bind()?.(entry) ?? { scope: entry.scope };
  }

  /** One function for as long as the dialog is open: a new one at each redraw would redraw the content for nothing. */
  private _callLater(name: string): (...values: unknown[]) => unknown {
    return (...values) => (this._read()[name] as Function | undefined)?.apply(this.entry().scope, values);
  }
}
