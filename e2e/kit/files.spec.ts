/*
 * Follows files and formatted text through the kit: picking, dropping, uploading and saving files,
 * then writing in the editor. Files are made in memory, in the test or in the page, so nothing is
 * needed on disk beforehand. The section shows its own state, such as the outcome of an upload,
 * the calls made and the markup written, and the tests compare those texts with what they expect.
 */
import { readFile } from 'node:fs/promises';
import { arrive } from '../journey.ts';
import { type Page, expect, openKit, test } from './kit-journey.ts';

/**
 * The size is in bytes, each of them the letter a; 0 gives an empty file.
 */
const filled = (name: string, size: number) => ({ name, mimeType: 'text/plain', buffer: Buffer.alloc(size, 'a') });
const field = (page: Page) => page.locator('b-attachments').first();
/**
 * Acts on the first field of the section. Picking again adds to its list and does not replace it.
 */
const pick = (page: Page, ...files: ReturnType<typeof filled>[]) =>
  field(page).locator('input[type=file]').setInputFiles(files);

test('files are picked, looked through and uploaded, and a second try sends only what is missing @phone', async ({
  page,
}) => {
  await openKit(page, 'files');
  // The sizes are chosen for their cases: one small file, one that is refused for being empty, and
  // one too large for a single call.
  await pick(page, filled('one.txt', 3), filled('empty.txt', 0), filled('two.txt', 900_000));
  await expect(page.getByRole('alert')).toContainText('empty.txt is empty');
  await pick(page, filled('wrong.txt', 3));

  // Three and not four, because the empty file was never taken into the list.
  await field(page).getByRole('button', { name: 'Show 3 attachments' }).click();
  const dialog = page.getByRole('dialog', { name: 'Attachments' });
  await dialog.getByRole('button', { name: 'Remove: wrong.txt' }).click();
  await expect(dialog.getByRole('listitem')).toHaveText([/one/, /two/]);
  await dialog.getByRole('button', { name: 'OK' }).click();

  await page.getByLabel('The server refuses the third call').check();
  // Two calls go through and the third is refused, which leaves two.txt half sent.
  await page.getByRole('button', { name: 'Upload' }).click();
  await expect(page.getByLabel('Outcome')).toHaveText('Broke off');
  await field(page).getByRole('button', { name: 'Show 2 attachments' }).click();
  await dialog.getByRole('button', { name: 'This file was not fully uploaded' }).click();
  await expect(page.getByRole('dialog', { name: 'Please note' })).toContainText('It is not attached yet');
  // The first Escape closes the notice and the second the list beneath it.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();

  await page.getByRole('button', { name: 'Upload' }).click();
  await expect(field(page).getByRole('progressbar')).toBeVisible();
  await expect(page.getByLabel('Outcome')).toHaveText('All sent');
  // The first two entries are from the try that broke off; then two.txt starts again from nothing.
  // The numbers fit base64, which turns 3 bytes into 4 characters: 900,000 bytes become 1,200,000,
  // sent as 500,000, 500,000 and 200,000, while the 3 bytes of one.txt become 4 and need one call.
  await expect(page.getByLabel('Calls')).toHaveText(
    ['two.txt 0', '+500000', 'two.txt 0', '+500000', '+500000', '+200000', 'one.txt 4'].join(', '),
  );
  await expect(field(page).getByRole('button')).toHaveCount(1);
});

test("a file picked during an upload joins it, and another form's list stays free", async ({ page }) => {
  await openKit(page, 'files');
  const other = page.locator('b-attachments').nth(1);
  await other.locator('input[type=file]').setInputFiles(filled('other.txt', 3));
  // Large enough to be still on its way during the steps that follow: in parts of 500,000
  // characters it takes eleven.
  await pick(page, filled('long.txt', 4_000_000));
  await page.getByRole('button', { name: 'Upload' }).click();
  // Wait for the upload to begin, or late.txt would simply be part of it from the start.
  await expect(field(page).getByRole('progressbar')).toBeVisible();
  await pick(page, filled('late.txt', 3));
  await other.getByRole('button', { name: /^Show/ }).click();
  await page.getByRole('button', { name: 'Remove: other.txt' }).click();
  // Seen after the other list was changed, this proves that the upload was still running
  // meanwhile.
  await expect(page.getByLabel('Outcome')).toHaveText('Sending');
  await expect(page.getByLabel('Outcome')).toHaveText('All sent');
  // The late file comes at the very end, after what was picked before it.
  await expect(page.getByLabel('Calls')).toHaveText(/, late.txt 4$/);
});

test('the focus goes on from a file that is removed by keyboard', async ({ page }) => {
  await openKit(page, 'files');
  await pick(page, filled('one.txt', 3), filled('two.txt', 3), filled('three.txt', 3));
  await field(page).getByRole('button', { name: 'Show 3 attachments' }).click();
  await page.getByRole('button', { name: 'Remove: two.txt' }).focus();
  // The focus goes to the next file, three.txt. With none after that it goes back to one.txt, and
  // once the list is empty to OK. Each Enter removes the file whose button has just received the
  // focus.
  for (const name of ['Remove: three.txt', 'Remove: one.txt', 'OK']) {
    await page.keyboard.press('Enter');
    await expect(page.getByRole('dialog').getByRole('button', { name })).toBeFocused();
  }
});

test('files are dropped on their field', async ({ page }) => {
  await openKit(page, 'files');
  // A DataTransfer exists only in the browser, so it is made there, and a handle to it is passed
  // along with the events.
  const dataTransfer = await page.evaluateHandle(() => {
    const data = new DataTransfer();
    data.items.add(new File(['abc'], 'dropped.txt'));
    return data;
  });
  await field(page).dispatchEvent('dragover', { dataTransfer });
  await field(page).dispatchEvent('drop', { dataTransfer });
  await expect(field(page)).toContainText('dropped.txt');
});

test('documents and lists are saved under names that every device can hold', async ({ page }) => {
  await openKit(page, 'files');
  const saved = async (button: string) => {
    // Not awaited yet: the waiting must begin before the click, or a quick download could be
    // missed.
    const download = page.waitForEvent('download');
    await page.getByRole('button', { name: button }).click();
    const file = await download;
    return [file.suggestedFilename(), await readFile(await file.path(), 'utf8')];
  };
  // The byte order mark tells spreadsheets that the text is UTF-8. Each cell is quoted, a quote
  // inside one is doubled, lines end in CR and LF, and an empty note still gets its pair of
  // quotes.
  expect(await saved('Download a list')).toEqual([
    '8B- marks 1-2.csv',
    '\uFEFF"Name","Note"\r\n"Zoë ""Zo"" Ångström",""\r\n',
  ]);
  // The dot inside the name stays; it isn't taken for the start of the ending.
  expect(await saved('Download a letter')).toEqual(['letter.final.pdf', '%PDF-1.4']);
  await page.getByRole('button', { name: 'Download a broken file' }).click();
  await expect(page.getByRole('alert')).toBeVisible();
});

test('text is formatted, linked and filled in by keyboard @phone', async ({ page }) => {
  await openKit(page, 'files');
  const editor = page.locator('f-rich-text').first();
  const text = editor.getByRole('textbox', { name: 'Text', exact: true });
  // The editor and the output share this label, so the second condition picks the output, which
  // shows the markup as text.
  const written = page.getByLabel('Text', { exact: true }).and(page.locator('output'));

  await text.fill('');
  await expect(written).toHaveText('');
  await text.pressSequentially('Read this page');
  // Selects the last word. The selection has to outlast the move to the toolbar, since Bold is
  // meant for that word alone.
  await page.keyboard.press('Control+Shift+ArrowLeft');
  await page.keyboard.press('Shift+Tab');
  const toolbar = editor.getByRole('toolbar');
  await expect(toolbar.getByRole('button', { name: 'Bold' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(written).toHaveText('<p>Read this <b>page</b></p>');
  await expect(toolbar.getByRole('button', { name: 'Bold' })).toHaveAttribute('aria-pressed', 'true');

  // Within the toolbar, End leads to its last button.
  await page.keyboard.press('End');
  await expect(toolbar.getByRole('button', { name: 'Link' })).toBeFocused();
  await page.keyboard.press('Enter');
  const address = editor.getByLabel('Web address');
  await expect(editor.getByLabel('Open in a new window')).toBeChecked();
  await address.fill('nowhere');
  await page.keyboard.press('Enter');
  await expect(address).toHaveAccessibleDescription(/Please enter an address/);
  await address.fill('www.example.com');
  await page.keyboard.press('Enter');
  await expect(written).toHaveText(/<a href="https:\/\/www.example.com" target="_blank" rel="noopener noreferrer">/);
  await expect(text).toBeFocused();

  // Ends the selection and puts the caret behind the last word, so the variable is added there and
  // replaces nothing.
  await page.keyboard.press('End');
  await page.getByRole('button', { name: 'Insert a variable' }).click();
  await expect(text).toHaveText('Read this page8B');
});

test('sizes, fonts, colours and paragraphs follow the choice, and the caret stays in the text @phone', async ({
  page,
}) => {
  await openKit(page, 'files');
  const editor = page.locator('f-rich-text').first();
  const text = editor.getByRole('textbox', { name: 'Text', exact: true });
  await text.fill('Words');
  // Selected once for the four choices that follow. Each control may take the focus from the text,
  // but its choice must still reach the same words.
  await text.press('Control+a');
  await editor.getByLabel('Text size').selectOption('18');
  await editor.getByLabel('Font').selectOption('Courier New');
  await editor.getByLabel('Text colour').fill('#ff0000');
  await editor.getByLabel('Paragraph').selectOption('Centred');
  const word = text.getByText('Words');
  // Computed styles include inherited ones, so it doesn't matter which element around the word
  // carries them.
  await expect(word).toHaveCSS('font-size', '18px');
  await expect(word).toHaveCSS('font-family', /Courier New/);
  await expect(word).toHaveCSS('color', 'rgb(255, 0, 0)');
  await expect(word).toHaveCSS('text-align', 'center');
  // The control shows what holds at the selection, not only what was last chosen.
  await expect(editor.getByLabel('Text size')).toHaveValue('18');
  await editor.getByRole('button', { name: 'Italic' }).click();
  await expect(text).toBeFocused();
});

test('a picture that is dropped into a text becomes part of it', async ({ page }) => {
  await openKit(page, 'files');
  const dataTransfer = await page.evaluateHandle(() => {
    const data = new DataTransfer();
    // Six bytes give eight characters of base64, the R0lGODlh expected in the picture's address
    // below.
    data.items.add(new File(['GIF89a'], 'map.gif', { type: 'image/gif' }));
    return data;
  });
  const text = page.locator('f-rich-text').first().getByRole('textbox', { name: 'Text', exact: true });
  await text.dispatchEvent('drop', { dataTransfer });
  await expect(page.getByLabel('Text', { exact: true }).and(page.locator('output'))).toContainText(
    '<img src="data:image/gif;base64,R0lGODlh" alt="">',
  );
});

test('a form asks for a missing text', async ({ page }) => {
  await openKit(page, 'files');
  const required = page.locator('form').getByRole('textbox', { name: 'Text', exact: true });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(required).toBeFocused();
  await expect(required).toHaveAccessibleDescription('Please write something first.');
  // Typed without a click, so the text arrives only because the form has moved the focus to the
  // gap.
  await page.keyboard.type('Done');
  await expect(required).toHaveAccessibleDescription('');
  await page.keyboard.press('Shift+Enter');
  await page.keyboard.type('Ada');
  // The line break is an element and not a character, so only the inner text shows it as a new
  // line.
  await expect(required).toHaveText('Done\nAda', { useInnerText: true });
});

test("the school's font is shown in the editor, and goes with the text where that is asked", async ({ page }) => {
  await arrive(page, 'employee');
  await openKit(page, 'files');
  const editor = page.locator('f-rich-text').last().getByRole('textbox', { name: 'Text', exact: true });
  await expect(editor).toHaveCSS('font-family', 'Calibri');
  await editor.pressSequentially('Hi');
  // The font stands on the paragraph twice, once as a mark and once as a style, so the text keeps
  // it outside the editor.
  const stamp = 'data-default-font="Calibri" style="font-family: Calibri"';
  await expect(page.getByLabel('Stamped text')).toHaveText(`<p ${stamp}>Hi</p>`);
});
