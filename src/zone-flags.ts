/**
 * What the zones need not follow. The client listens with `addEventListener`, not with the hundreds of properties like
 * `onclick`, and its observers come back to Angular by themselves. Following all that takes most of what the zones cost
 * at each start.
 */
const UNFOLLOWED = [
  'on_property',
  'MutationObserver',
  'IntersectionObserver',
  'FileReader',
  'customElements',
  'geolocation',
  'blocking',
];

for (const name of UNFOLLOWED) Object.assign(globalThis, { [`__Zone_disable_${name}`]: true });
