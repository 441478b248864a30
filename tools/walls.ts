/**
 * Who may import what in `src/app/`. Imports go down or stay on the floor: features, then `people/` and `screens/`,
 * then `ui/`, then `core/`; and a room opens only its `services/` and `shared/` to the others.
 */
const opensToCore = [
  'ui/notifications/',
  'ui/modals/',
  'ui/forms/',
  'ui/icons/',
  'people/services/',
  'screens/services/',
];
const livingRooms = ['people', 'screens'];
const openFolders = ['services', 'shared'];

/** Says why a file may not import another, or gives null when it may; paths are relative to `src/app/`. */
export function wallBetween(from: string, to: string): string | null {
  if (to.endsWith('/index.ts')) return 'import the file itself, not an index';
  const [fromRoom] = from.split('/');
  const [toRoom, toFolder] = to.split('/');
  if (fromRoom === toRoom || from === 'features.ts') return null;
  if (/^[\w-]+\/[\w-]+-feature\.ts$/.test(to) && !to.startsWith('core/')) return 'only features.ts names the features';
  if (!from.includes('/')) return null;
  if (!to.includes('/')) return 'nothing imports the frame';
  if (fromRoom === 'core') {
    return opensToCore.some((open) => to.startsWith(open)) ? null : `core/ may import only ${opensToCore.join(', ')}`;
  }
  if (toRoom === 'core') return null;
  if (fromRoom === 'ui') return 'ui/ may import only core/';
  if (toRoom === 'ui') return null;
  if (livingRooms.includes(fromRoom) && !livingRooms.includes(toRoom)) {
    return toFolder === 'services' ? null : `${fromRoom}/ may use only services/ of a feature`;
  }
  return openFolders.includes(toFolder) ? null : `${toRoom}/ opens only services/ and shared/ to other rooms`;
}
