import { Directive, ElementRef, inject } from '@angular/core';
import { DeviceService } from './device-service';

/** On phones a tap on a card of a learner list shows its buttons, and hides those of the other cards. */
@Directive({ selector: '[slideToggleButtons]', host: { '(click)': 'toggle()' } })
export class SlideToggleButtons {
  private readonly _element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly _deviceService = inject(DeviceService);

  protected toggle(): void {
    const card = this._element.closest('.l-student-search__item');
    if (!card || !this._deviceService.isMobileScreen()) return;
    const list = card.closest('[role=list]') ?? card.parentElement!;
    for (const other of list.querySelectorAll('.l-student-search__item')) {
      other.classList.toggle('_opened', other === card && !card.classList.contains('_opened'));
    }
  }
}
