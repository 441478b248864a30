/** Written by tools/build-icons.ts. */
export const startIcons = `<svg xmlns="http://www.w3.org/2000/svg"><symbol id="svg-back" viewBox="0 0 24 24"><path d="M5 12h14M5 12l6 6M5 12l6-6"/></symbol>
<symbol id="svg-check" viewBox="0 0 19.09 14.73"><path transform="translate(0 -2.18) scale(0.79542)" d="M5 12l5 5l10-10"/></symbol>
<symbol id="svg-cross" viewBox="0 0 53.9 53.9"><path transform="translate(0 0) scale(2.24583)" d="M18 6l-12 12M6 6l12 12"/></symbol>
<symbol id="svg-down" viewBox="0 0 24 24"><path d="M6 9l6 6l6-6"/></symbol>
<symbol id="svg-next" viewBox="0 0 20.963 21.917"><path transform="translate(-0.477 0) scale(0.91321)" d="M9 6l6 6l-6 6"/></symbol>
<symbol id="svg-warning" viewBox="0 0 24 24"><path d="M12 9v4M10.36 3.59l-8.11 13.53a1.91 1.91 0 0 0 1.64 2.87h16.21a1.91 1.91 0 0 0 1.64-2.87l-8.11-13.54a1.91 1.91 0 0 0-3.27 0M12 16h.01"/></symbol></svg>`;
