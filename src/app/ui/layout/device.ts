/** What the browser tells of the device that the client runs on. */
const media = (query: string) => window.matchMedia?.(query).matches ?? false;

const agent = navigator.userAgent;
const hints = (navigator as { userAgentData?: { platform?: string; mobile?: boolean } }).userAgentData;
// Tablets of this make call themselves desktops, but no such desktop has a touch screen.
const isIpad = /iPad/.test(agent) || (/Macintosh/.test(agent) && navigator.maxTouchPoints > 1);
const isTablet = isIpad || (/Android/.test(agent) && !/Mobile/.test(agent));
const isMobile = !isTablet && (hints?.mobile === true || /Mobi|iPhone|iPod/.test(agent));

export const device = {
  desktop: () => !isTablet && !isMobile,
  ios: () => isIpad || /iPhone|iPod/.test(agent),
  mac: () => (hints?.platform ? hints.platform === 'macOS' : /Mac/.test(agent)),
  hybrid: () => media('(any-pointer: coarse)') && media('(any-pointer: fine)'),
  touch: () => media('(pointer: coarse)') && navigator.maxTouchPoints > 0,
};
