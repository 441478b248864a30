/*
 * Loads one section at a time through a dynamic import and shows the component that arrives. The
 * address parameter is dynamic, so a change to it does not build the page anew; `ngDoCheck`
 * therefore compares it with `current` whenever changes are checked. The first entry of `sections`
 * is shown when the address names none.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, DoCheck, Type, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';

/** The page's sections by the name in its address. */
const sections: Record<string, { title: string; load: () => Promise<Type<unknown>> }> = {
  fields: {
    title: 'Fields, selects and dates',
    load: () => import('./kit-fields/kit-fields').then((file) => file.KitFields),
  },
  files: { title: 'Files and rich text', load: () => import('./kit-files/kit-files').then((file) => file.KitFiles) },
  data: { title: 'Charts, tables and photos', load: () => import('./kit-data/kit-data').then((file) => file.KitData) },
  dialogs: { title: 'Dialogs', load: () => import('./kit-dialogs/kit-dialogs').then((file) => file.KitDialogs) },
};

/** Shows the pieces that every screen is made of, a section at a time. */
@Component({
  selector: 'kit-page',
  imports: [NgComponentOutlet],
  templateUrl: './kit.html',
  styleUrl: './kit.scss',
})
export class Kit implements DoCheck {
  private readonly _globals = inject(UIRouterGlobals);

  protected readonly sections = Object.entries(sections).map(([name, { title }]) => ({ name, title }));
  protected current = '';
  protected content: Type<unknown> | null = null;

  ngDoCheck(): void {
    const wanted: string = this._globals.params['section'] ?? this.sections[0].name;
    // An unknown name leaves the page as it is.
    if (wanted === this.current || !sections[wanted]) return;
    // Set before the load, or each check until the section arrives would start another.
    this.current = wanted;
    void sections[wanted].load().then((content) => {
      // A slow section may arrive after another was chosen, and is then dropped.
      if (wanted === this.current) this.content = content;
    });
  }
}
