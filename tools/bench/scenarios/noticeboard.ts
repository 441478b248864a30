/*
 * Times a noticeboard folder with 500 documents: from the server's answer to the first visible
 * tile, and the frames while scrolling until all tiles exist. The folder and its documents are
 * added to the board before the page asks for it. The scrolling uses the folder that the last
 * opening leaves on the screen.
 */
import { boardOf } from '../../../demo-school/noticeboard/board.ts';
import { smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds } from '../timing.ts';

const DOCUMENTS = 500;

/** A folder of the noticeboard with 500 documents: opening it, and scrolling to its end. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool();
  const board = boardOf(server.school);
  board.folders.push({ id: 9, name: 'Archive', parent_folder_id: 0 });
  for (let index = 0; index < DOCUMENTS; index++) {
    // Each is a copy of the first document, with ids from 100 to 599, placed in folder 9.
    board.documents.push({ ...board.documents[0], id: 100 + index, name: `Newsletter ${index}`, parent_folder_id: 9 });
  }
  const page = await stage.arrive(server, 'parent', '/#!/noticeboard/list');

  const openings = await rounds(5, async (round) => {
    // The first round already starts at the top; later ones have to leave the folder first.
    if (round) await page.getByRole('button', { name: 'All documents' }).click();
    await page.getByRole('button', { name: 'Term dates' }).waitFor();
    await page.evaluate(() => performance.clearResourceTimings());
    await page.getByRole('button', { name: 'Archive' }).click();
    const passed = await page.waitForFunction(() => {
      const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const answer = entries.find(({ name }) => name.endsWith('Quorvel.Noticeboard'));
      // Tiles of the top level may still be there when the answer arrives, so only a visible tile
      // with a newsletter's name counts.
      const tile = document.querySelector('l-noticeboard b-tile');
      return (
        answer &&
        tile?.textContent?.includes('Newsletter') &&
        tile.clientHeight &&
        performance.now() - answer.responseEnd
      );
    });
    return (await passed.jsonValue()) as number;
  });

  const frames = await page.evaluate(async (count) => {
    const tiles = document.getElementsByTagName('b-tile');
    const times: number[] = [];
    // Showing the last tile makes the list add more. The limit of 3,000 frames ends the loop if
    // the list stops growing.
    while (tiles.length < count && times.length < 3000) {
      times.push(await new Promise<number>(requestAnimationFrame));
      tiles[tiles.length - 1].scrollIntoView({ block: 'center' });
    }
    // After the slice, index points to the frame before: times 10, 26 and 43 give 16 and 17.
    return times.slice(1).map((now, index) => now - times[index]);
  }, DOCUMENTS);

  return [
    time(`A folder of ${DOCUMENTS} documents, from the answer to its tiles`, openings, 100),
    ...smoothness('Scrolling to its end', frames),
  ];
};
