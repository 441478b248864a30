import { library } from '../shared/libraries.ts';

const MINIMAL = 'paragraph | bold underline eraser | font | brush | ul ol align';
const FULL = `${MINIMAL} | table | link image video | fullsize source about`;

const editors = new WeakMap<HTMLTextAreaElement, { destruct(): void }>();

/** Makes a text area a rich-text editor, in place of any that it has. */
export async function wysiwygify(area: HTMLTextAreaElement, options: object = {}): Promise<void> {
  const { Jodit } = await library('editor');
  const { placeholder = '', controls } = area.dataset;
  editors.get(area)?.destruct();
  const editor = Jodit.make(area, {
    placeholder,
    height: 200,
    style: { tabSize: '2' },
    toolbar: controls !== 'none',
    toolbarAdaptive: false,
    buttons: (controls === 'minimal' ? MINIMAL : FULL).split(' '),
    // Otherwise the code view fetches scripts from other sites.
    sourceEditor: 'area',
    beautifyHTML: false,
    ...options,
  });
  editors.set(area, editor);
}
