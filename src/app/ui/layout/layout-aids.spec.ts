import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ChangeViewport } from './change-viewport';
import { SlideToggleButtons } from './slide-toggle-buttons';
import { WindowWidthService } from './window-width-service';

@Component({
  imports: [SlideToggleButtons],
  template: `
    @for (card of ['a', 'b']; track card) {
      <div class="l-student-search__item"><p slideToggleButtons></p></div>
    }
  `,
})
class Cards {}

it('on phones one card of a list shows its buttons at a time', () => {
  const fixture = TestBed.createComponent(Cards);
  fixture.detectChanges();
  const cards: HTMLElement[] = [...fixture.nativeElement.children];
  const tap = (card: number, windowWidth: number) => {
    TestBed.inject(WindowWidthService).windowWidth = windowWidth;
    cards[card].querySelector('p')!.click();
    return cards.map(({ classList }) => classList.contains('_opened'));
  };
  expect(tap(0, 741)).toEqual([false, false]);
  expect(tap(0, 740)).toEqual([true, false]);
  expect(tap(1, 740)).toEqual([false, true]);
  expect(tap(1, 740)).toEqual([false, false]);
});

@Component({ imports: [ChangeViewport], template: '<p changeViewport></p>' })
class Plan {}

it('a plan can be zoomed, the page around it not', () => {
  const usual = 'width=device-width, user-scalable=no';
  document.head.insertAdjacentHTML('beforeend', `<meta name="viewport" content="${usual}" />`);
  const viewport = document.querySelector<HTMLMetaElement>('[name="viewport"]')!;
  const fixture = TestBed.createComponent(Plan);
  expect(viewport.content).toBe('viewport-fit=cover, width=device-width, minimal-ui');
  fixture.destroy();
  expect(viewport.content).toBe(usual);
  viewport.remove();
});
