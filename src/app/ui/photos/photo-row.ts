/** A record of a list of people, or of groups of people; the loader writes `photo` and `photos` into it. */
export interface PhotoRow {
  id?: string;
  /** Whom the row stands for, with `roles` and `genders` parallel to it; a row without it stands for its `id`. */
  ids?: string[];
  roles?: string[];
  genders?: (string | undefined)[];
  /** The role under which the photo of a group is asked for. */
  groupType?: string;
  photo?: string | null;
  photos?: LoadedPhoto[];
}

export interface LoadedPhoto {
  id: string;
  photo: string;
}

export const idsOf = (row: PhotoRow): string[] => row.ids ?? (row.id == null ? [] : [row.id]);

/** Gives the row a picture while it has room for one and none of that person yet. */
export function addPhoto(row: PhotoRow, id: string, photo: string, limit: number): void {
  const photos = row.photos ?? [];
  if (photos.length >= limit || photos.some((loaded) => loaded.id === id)) return;
  row.photos = [...photos, { id, photo }];
  row.photo = photo;
}
