interface Libraries {
  editor: typeof import('../libraries/editor.ts');
  'polar-chart': typeof import('../libraries/polar-chart.ts');
  sanitiser: typeof import('../libraries/sanitiser.ts');
  table: typeof import('../libraries/table.ts');
}

/** A script can tell where it lies only while it is first run. */
const script = (document.currentScript as HTMLScriptElement).src;

/** Fetches what only some of the service's pages need; the report page needs none of it. */
export const library = <Name extends keyof Libraries>(name: Name): Promise<Libraries[Name]> =>
  import(new URL(`libraries/${name}.js`, script).href);
