/*
 * Removes rows from a small table by their own buttons and looks where the focus goes.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RowAction } from './row-action';

@Component({
  imports: [RowAction],
  template: `
    <table>
      @for (name of names(); track name) {
        <tr>
          <td><button rowAction="remove" [rowName]="name" (click)="remove(name)"></button></td>
        </tr>
      }
    </table>
  `,
})
class Names {
  readonly names = signal(['Amara', 'Ben', 'Ella']);
  readonly remove = (gone: string) => this.names.update((names) => names.filter((name) => name !== gone));
}

it('a row that is removed hands the focus to the one beside it', async () => {
  // jsdom lays nothing out.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue({ height: 40 } as DOMRect);
  const fixture = TestBed.createComponent(Names);
  const page: HTMLElement = fixture.nativeElement;
  // Without Ben, the row after his takes the focus. Ella is then the last, with none after her, so
  // it goes back to Amara.
  for (const [gone, next] of [
    [1, 'Ella'],
    [1, 'Amara'],
  ] as const) {
    fixture.detectChanges();
    const button = page.querySelectorAll('button')[gone];
    button.focus();
    button.click();
    // Redrawing destroys the button, which had noted its neighbours at the click, while its row
    // still stood in the table.
    fixture.detectChanges();
    // This timer is queued behind the one set in `ngOnDestroy`, so the focus has moved when it
    // ends.
    await new Promise((resolve) => setTimeout(resolve));
    expect(document.activeElement?.querySelector('button')?.getAttribute('aria-label')).toContain(next);
  }
});
