/** Until the browser has nothing more urgent to do; Safari can't tell. */
export const untilRest = () => new Promise((resolve) => (window.requestIdleCallback ?? setTimeout)(resolve));
