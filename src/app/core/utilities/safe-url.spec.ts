/*
 * Pins down which addresses from the server may be opened or shown, and in what exact spelling
 * they come out. In both tables null stands for an address that is refused.
 */
import { openSafely, safeLink, safePicture } from './safe-url';

describe('an address from the server', () => {
  it.each([
    ['https://maths.example/a b?c="d"', 'https://maths.example/a%20b?c=%22d%22'],
    ['tel:+441632960000', 'tel:+441632960000'],
    ['JavaScript:alert(1)', null],
    ['java\nscript:alert(1)', null],
    ['data:text/html,<script>alert(1)</script>', null],
    ['/settings', null],
    ['', null],
    [undefined, null],
  ])('%j is opened as %j', (address, link) => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    expect(safeLink(address)).toBe(link);
    openSafely(address);
    // A refused address must lead to no call at all, and an accepted one to a single call with the
    // normalised link.
    expect(open.mock.calls).toEqual(link ? [[link, '_blank', 'noopener,noreferrer']] : []);
    open.mockRestore();
  });

  // A web address gets its quotes encoded by the URL parser, but a `data:` address keeps them, so
  // there the replacement in `safePicture` has to do it.
  it.each([
    ['https://pictures.example/a.png', 'url("https://pictures.example/a.png")'],
    ['img/crest.png', `url("${new URL('img/crest.png', document.baseURI)}")`],
    ['data:image/svg+xml,<svg a="b"/>', 'url("data:image/svg+xml,<svg a=%22b%22/>")'],
    ['https://a.example/") ; color: red', 'url("https://a.example/%22)%20;%20color:%20red")'],
    ['data:text/html,a', null],
    ['javascript:alert(1)', null],
    ['', null],
  ])('%j is a picture as %j', (address, picture) => {
    expect(safePicture(address)).toBe(picture);
  });
});
