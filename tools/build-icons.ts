/*
 * Turns outline drawings of the Tabler icons into two SVG sprites. `sprite` passes each entry of a
 * list to `symbol`, which fits the drawing into its view box, and `drawing` reads the file and
 * shortens it. The small sprite becomes a TypeScript constant that is built into the client, the
 * large one a file in `public/img`. Names without a drawing gather in `missing` while the sprites
 * are made, so that list can be judged only after both, and it is judged before anything is
 * written.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

/** An icon's drawing, and its view box where that is not the drawing's own. */
type Icon = string | [drawing: string, viewBox: string];

/** What the sign-in pages, dialogs and toasts show: these come with the client itself. */
const startIcons: Record<string, Icon> = {
  back: 'arrow-left',
  check: ['check', '0 0 19.09 14.73'],
  cross: ['x', '0 0 53.9 53.9'],
  down: 'chevron-down',
  next: ['chevron-right', '0 0 20.963 21.917'],
  warning: 'alert-triangle',
};

/** Everything else, fetched once the client has started. */
const icons: Record<string, Icon> = {
  // Controls and marks
  'add-resource': 'library-plus',
  arrow: ['arrow-right', '0 0 39.75 31.29'],
  'attached-file': ['paperclip', '0 0 512 512'],
  bin: ['trash', '0 0 450 450'],
  book: 'book',
  'calendar-medium': ['calendar-month', '0 0 60 59'],
  'calendar-small': ['calendar', '0 0 15 14'],
  'call-end': 'phone-end',
  camera: 'video',
  'camera-crossed': 'video-off',
  'camera-filled': 'camera',
  'circle-check': 'circle-check',
  'clip-desktop': ['device-desktop-up', '0 0 70.88 64.09'],
  clone: 'copy-plus',
  comment: ['message-2', '0 0 26.5 23'],
  copy: 'copy',
  current: ['target', '0 0 32 32'],
  custom: 'adjustments',
  doc: ['file-type-doc', '0 0 18 22'],
  download: ['download', '0 0 18 19.03'],
  dropbox: ['cloud-upload', '0 0 512 512'],
  envelope: ['mail', '0 0 20.001 16'],
  explanation: ['message-exclamation', '0 0 30 28.006'],
  export: 'file-export',
  eyes: 'eye-check',
  file: 'file',
  folder: 'folder',
  home: ['home', '0 0 44 59.82'],
  info: 'info-circle',
  keyboard: ['keyboard', '0 0 512 512'],
  learner: 'user',
  logout: ['logout', '0 0 471.2 471.2'],
  magnifier: ['search', '0 0 47.05 46.05'],
  'manage-categories': 'category',
  'manage-folders': 'folders',
  members: ['users-group', '0 0 80.13 80.13'],
  message: ['message', '0 0 75.9 54.4'],
  more: ['dots', '0 0 16 3'],
  mute: 'microphone',
  'mute-crossed': 'microphone-off',
  'new-message': 'message-plus',
  parents: 'friends',
  pdf: ['file-type-pdf', '0 0 18 22'],
  pencil: ['pencil', '0 0 303.9 303.9'],
  plus: ['plus', '0 0 31.444 31.444'],
  print: 'printer',
  replied: 'arrow-back-up',
  'rotate-left': 'rotate-2',
  'rotate-right': 'rotate-clockwise-2',
  search: 'search',
  'search-resource': 'zoom-scan',
  'separated-eye': 'eye-search',
  settings: ['settings', '0 0 16 16'],
  'settings-detailed': ['adjustments-horizontal', '0 0 56 56'],
  'several-users': ['users', '0 0 60 60'],
  'single-user': ['user', '0 0 60 60'],
  submenu: 'apps',
  swap: 'arrows-exchange',
  teacher: 'chalkboard-teacher',
  teachers: 'chalkboard',
  tick: ['check', '100 50 300 400'],
  time: 'clock',
  touch: ['hand-finger', '0 0 499.42 499.42'],
  trash: ['trash', '0 0 268.476 268.476'],
  tune: 'adjustments-alt',
  tutors: 'user-star',
  'two-arrow': ['arrows-right-left', '0 0 45.363 45.363'],

  // The menu draws each item's icon by the item's id
  account: 'user-circle',
  achievement: 'award',
  analytics: 'chart-line',
  assessment: ['chart-bar', '0 0 32 32'],
  attendance: 'calendar-check',
  attendance_absencemanagement: 'calendar-user',
  attendance_absencereporting: 'calendar-off',
  behaviour: 'scale',
  behaviour_detentionmanagement: 'hourglass',
  calendar: 'calendar-event',
  catering: 'tools-kitchen-2',
  childprotection: 'shield-heart',
  clubs: 'ball-football',
  communicator: 'messages',
  contact: 'address-book',
  datacollection: 'forms',
  datacollection_manage: 'database-edit',
  documents: 'files',
  documents_message: 'file-text',
  employeecallout: ['speakerphone', '0 0 550 550'],
  exams: 'certificate',
  forms: 'clipboard-text',
  homework: 'notebook',
  kelmo_studentsnapshotreport: 'mood-heart',
  learners: ['school', '0 0 32.883 31.979'],
  links: 'link',
  marksheets: 'table',
  medical: 'stethoscope',
  medicaltest: 'test-pipe',
  noticeboard: 'pinned',
  parentevent: 'calendar-time',
  payments_ipayimpact: 'wallet',
  payments_squid: 'credit-card',
  profiles: 'report',
  registers: 'clipboard-check',
  resourcebooking: 'building-warehouse',
  seating_viewall: 'armchair',
  sen: 'heart-handshake',
  timetable: 'calendar-week',
};

const folder = fileURLToPath(new URL('..', import.meta.url));
/**
 * Collecting the names, instead of stopping at the first, lets one run report them all.
 */
const missing: string[] = [];

function drawing(name: string): string {
  try {
    const file = readFileSync(`${folder}/node_modules/@tabler/icons/icons/outline/${name}.svg`, 'utf8');
    // The svg tag goes with its attributes, since the symbol brings its own. The cut relies on
    // that tag being the first in the file.
    const shapes = file.slice(file.indexOf('>') + 1, file.lastIndexOf('</svg>'));
    // The order of these steps matters. Paths can be joined only once line breaks and the space
    // before `/>` are gone: `<path d="M5 12l5 5"/><path d="M4 7h2"/>` becomes `<path d="M5 12l5
    // 5M4 7h2"/>`. Only a capital M may be joined, as a small m would count from the end of the
    // path before. Rounding comes ahead of the `h` and `v` forms, so that `l5 .001` also becomes
    // `h5`. Spaces before a minus go last, because `l0 -4` needs its space to be recognised as
    // `v-4`.
    return (
      shapes
        .replace(/<path stroke="none"[^>]*>/, '')
        .replace(/\s*\n\s*/g, '')
        .replaceAll(' />', '/>')
        .trim()
        // A list holds hundreds of icons, and each line of its own costs the browser time.
        .replace(/(?<=<path d="[^"]*)"\/><path d="M/g, 'M')
        // Whoever signs in fetches them all.
        .replace(/\d*\.\d+/g, (number) => String(Math.round(Number(number) * 100) / 100).replace(/^0\./, '.'))
        .replace(/l(-?[\d.]+) 0(?=[A-Z"])/g, 'h$1')
        .replace(/l0 (-?[\d.]+)(?=[A-Z"])/g, 'v$1')
        .replaceAll(' -', '-')
    );
  } catch {
    // Any failure to read ends up here, and the empty drawing lets the remaining icons go on.
    missing.push(name);
    return '';
  }
}

/** In a view box of its own the drawing is as large as in its 24 grid, so that all icons look equally big. */
function symbol([name, icon]: [string, Icon]): string {
  // An icon given as a plain name keeps the 24 grid and gets no transform.
  const [source, viewBox = '0 0 24 24'] = typeof icon === 'string' ? [icon] : icon;
  const [left, top, width, height] = viewBox.split(' ').map(Number);
  // The grid is scaled to the longer side and centred on the shorter one, where it may reach over
  // the edge. For `0 0 16 3` the side is 16, the scale .66667 and the shift -6.5 downwards, so the
  // grid's middle, 12, lands at 1.5, half of the height.
  const side = Math.max(width, height);
  const round = (value: number) => Number(value.toFixed(3));
  // The shift is in units of the view box, as SVG applies the scale to the points first. A corner
  // other than zero is added: `100 50 300 400` gives a shift of 50 and 50 with a scale of
  // 16.66667.
  const place = `translate(${round(left + (width - side) / 2)} ${round(top + (height - side) / 2)})`;
  const scale = viewBox === '0 0 24 24' ? '' : ` transform="${place} scale(${Number((side / 24).toFixed(5))})"`;
  const shapes = drawing(source).replaceAll('<path', `<path${scale}`);
  return `<symbol id="svg-${name}" viewBox="${viewBox}">${shapes}</symbol>`;
}

/**
 * The key becomes the id, with `svg-` before it, and the value names the drawing, so several ids
 * can share one drawing.
 */
const sprite = (list: Record<string, Icon>) =>
  `<svg xmlns="http://www.w3.org/2000/svg">${Object.entries(list).map(symbol).join('\n')}</svg>\n`;

const startSprite = sprite(startIcons);
const laterSprite = sprite(icons);
// Leaving here keeps the files of the last good run as they are.
if (missing.length) {
  console.error(`No such drawing: ${missing.join(', ')}`);
  process.exit(1);
}
mkdirSync(`${folder}/public/img`, { recursive: true });
writeFileSync(`${folder}/public/img/icons.svg`, laterSprite);
// The sprite is put between backticks, so it must not contain a backtick, a backslash or `${`.
writeFileSync(
  `${folder}/src/app/ui/icons/sprite.generated.ts`,
  `/** Written by tools/build-icons.ts. */\nexport const startIcons = \`${startSprite.trim()}\`;\n`,
);
/**
 * A name that stood in both lists would count once.
 */
const count = Object.keys({ ...startIcons, ...icons }).length;
console.log(`Icons: ${count}, ${Math.round((startSprite.length + laterSprite.length) / 1024)} kB`);
