import type { LazyPhotoConfig } from './lazy-photo';

/** The settings of a list that shows one person in each row. */
export const ONE_PHOTO_EACH = {
  prefix: 'data:image/png;base64,',
  reserveScroll: 150,
  isUniqueElements: true,
  isSingleElements: true,
} satisfies LazyPhotoConfig;
