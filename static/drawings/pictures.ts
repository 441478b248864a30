/*
 * Pairs an icon with a disc colour for each default value, for "custom" and for the five moods.
 * The table's type demands an icon for each name among the default values, and that import exists
 * for types alone.
 */
import type { DEFAULT_VALUES } from '../assets/kelmo/default-values.ts';

const VALUE_ICONS: Record<Lowercase<(typeof DEFAULT_VALUES)[number]> | 'custom', string> = {
  resilience: 'plant-2',
  respect: 'thumb-up',
  compassion: 'heart-handshake',
  courage: 'flame',
  creativity: 'palette',
  endurance: 'run',
  faith: 'sparkles',
  family: 'home-heart',
  forgiveness: 'feather',
  friendship: 'friends',
  fun: 'confetti',
  gratitude: 'gift',
  health: 'heartbeat',
  honesty: 'scale',
  kindness: 'heart',
  persistence: 'mountain',
  responsibility: 'checklist',
  safety: 'shield-check',
  success: 'trophy',
  wealth: 'coins',
  wisdom: 'bulb',
  custom: 'star',
};

/**
 * Taken in turn by position: "faith" has index 6, and 6 % 6 is 0, so it gets the first colour
 * again. A value inserted earlier shifts the colours after it.
 */
const CARDS = ['#cfe8d5', '#d5e0f7', '#f9d9e4', '#ffdfc2', '#e4d9f5', '#ffefb0'];

/**
 * The order makes the file names, from "1" for crying to "5" for happy.
 */
const MOODS = [
  ['mood-cry', '#ffb0a8'],
  ['mood-sad', '#ffcf94'],
  ['mood-empty', '#ffe98f'],
  ['mood-smile', '#9df0de'],
  ['mood-happy', '#a3e0b1'],
];

/** The page's pictures by file name: each is a line icon on a coloured disc. */
export const pictures: { name: string; icon: string; colour: string; size: number }[] = [
  ...Object.entries(VALUE_ICONS).map(([name, icon], index) => ({
    name,
    icon,
    colour: CARDS[index % CARDS.length],
    size: 0.6,
  })),
  ...MOODS.map(([icon, colour], index) => ({ name: String(index + 1), icon, colour, size: 1.2 })),
];
