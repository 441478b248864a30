/*
 * Each test mounts a small host component around one directive, acts on it through the DOM or its
 * lifetime, and reads the outcome from classes, an attribute, the focus or what is rendered.
 * Screen size is set by writing `windowWidth` on the shared `WindowWidthService`, which the
 * directives read when they need it. Where focus matters the element is put into the document,
 * since a detached one can't take it.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ChangeViewport } from './change-viewport';
import { untilRest } from '../../core/utilities/until-rest';
import { ClickOutside } from './click-outside';
import { DetectDeviceService } from './detect-device-service';
import { KeyboardDetect } from './keyboard-detect';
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
  // The width is set before the click because the directive asks for it only then; 740 is the last
  // width that counts as mobile.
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

// The tag has to exist before the component: the directive notes its content on creation and
// writes that back on destroy.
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

@Component({
  imports: [ClickOutside],
  template: `
    <div tabindex="-1">
      <p clickOutside #popup="clickOutside">
        <button (click)="popup.toggle()"></button>
        @if (popup.isPopupVisible) {
          <label>One</label>
        }
      </p>
    </div>
    <a href="#">Elsewhere</a>
  `,
})
class Popup {}

it('a popup goes with the focus, but not from under a press that has moved it', () => {
  const fixture = TestBed.createComponent(Popup);
  fixture.detectChanges();
  const page: HTMLElement = fixture.nativeElement;
  document.body.append(page);
  const find = (selector: string) => page.querySelector<HTMLElement>(selector)!;
  const isOpen = () => {
    fixture.detectChanges();
    return !!find('label');
  };
  find('button').focus();
  find('button').click();
  expect(isOpen()).toBe(true);

  // A label takes no focus: what lies around the popup does.
  find('label').dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  // The focus leaves the popup here, which would close it were `isDown` not still true from the
  // mousedown.
  find('div').focus();
  expect(isOpen()).toBe(true);
  find('label').dispatchEvent(new MouseEvent('mouseup', { bubbles: true }));
  find('label').click();
  expect(isOpen()).toBe(true);

  find('button').focus();
  find('a').focus();
  expect(isOpen()).toBe(false);
});

@Component({ imports: [KeyboardDetect], template: '<input keyboardDetect />' })
class Field {}

/**
 * The override comes before the first `inject`, after which TestBed refuses it. A width of 700 is
 * below the tablet margin, so the phone's classes apply.
 */
function openField({ isDesktop = false, angle = 0 }) {
  const orientation = Object.assign(new EventTarget(), { angle });
  vi.stubGlobal('screen', { orientation });
  TestBed.overrideProvider(DetectDeviceService, { useValue: { desktop: isDesktop } });
  TestBed.inject(WindowWidthService).windowWidth = 700;
  const field: HTMLElement = TestBed.createComponent(Field).nativeElement.firstChild;
  document.body.append(field);
  onTestFinished(() => {
    field.remove();
    vi.unstubAllGlobals();
  });
  return { field, orientation };
}

// After the device come the root's classes at rest, while writing and after the turn, then whether
// the field keeps the focus. The desktop row goes first: classes that the phone row leaves on the
// root would show up in it.
it.each([
  ['desktop', [], [], [], true],
  ['phone', ['_portrait'], ['_keyboard-showing', '_portrait'], ['_landscape'], false],
])('the page of a %s tells how it is held, and a keyboard leaves one that is turned', async (device, ...told) => {
  const { field, orientation } = openField({ isDesktop: device === 'desktop' });
  await untilRest();
  const classes = () =>
    ['_keyboard-showing', '_landscape', '_portrait'].filter((name) =>
      document.documentElement.classList.contains(name),
    );

  const upright = classes();
  field.focus();
  const writing = classes();
  // The handler reads the angle, so it changes before the event. On the phone 90 means landscape:
  // the blur takes `_keyboard-showing` away, then `_landscape` is set.
  orientation.angle = 90;
  orientation.dispatchEvent(new Event('change'));
  expect([upright, writing, classes(), document.activeElement === field]).toEqual(told);
});

it('a phone that is held sideways from the start leaves the focus in the field', async () => {
  const { field } = openField({ angle: 90 });
  // Only a turn blurs the field; the first look at the angle just sets classes.
  field.focus();
  await untilRest();
  expect(document.activeElement).toBe(field);
});
