/*
 * Loads Jodit with its plugins and styles, then links editor.css.
 */
import 'jodit/es2021/jodit.min.css';
import 'jodit/esm/plugins/all.js';

export { Jodit } from 'jodit';

document.head.append(
  Object.assign(document.createElement('link'), { rel: 'stylesheet', href: new URL('editor.css', import.meta.url) }),
);
