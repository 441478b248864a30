import { Component, provideZoneChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';

/** The least page that this framework can show with a field and a button: what the client's start is measured by. */
@Component({
  selector: 'app-root',
  template: `
    <label>Name <input /></label>
    <button type="button" (click)="isOpen = true">Open</button>
    @if (isOpen) {
      <h1>Home</h1>
    }
  `,
})
class Bare {
  isOpen = false;
}

void bootstrapApplication(Bare, { providers: [provideZoneChangeDetection({ eventCoalescing: true })] });
