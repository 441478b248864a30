/*
 * Keeps listeners by the name of their event and calls them synchronously, in the order in which
 * they were added.
 */
import { Emits } from '../video-rooms';

export class Emitter<Events extends Record<string, unknown[]>> implements Emits<Events> {
  private _listeners: { [Name in keyof Events]?: ((...details: Events[Name]) => void)[] } = {};

  on<Name extends keyof Events>(name: Name, listener: (...details: Events[Name]) => void): void {
    // A new array each time, so a listener added during an emit is not called by that emit.
    this._listeners[name] = [...(this._listeners[name] ?? []), listener];
  }

  emit<Name extends keyof Events>(name: Name, ...details: Events[Name]): void {
    for (const listener of this._listeners[name] ?? []) listener(...details);
  }

  removeAllListeners(): void {
    this._listeners = {};
  }
}
