import { Injectable } from '@angular/core';

interface WithPhoto {
  id: string;
  photo?: string | null;
}

/** Finds people's photos by id; 7 and "7" are different ids here. */
@Injectable({ providedIn: 'root' })
export class UserImageLoaderService {
  /** Gives the record its photo, and tells whether there is one for it. */
  getPhotoFromId(record: WithPhoto | null | undefined, photos: WithPhoto[] | null | undefined): boolean {
    const found = record && this.getElementFromId(photos, record.id);
    if (!found) return false;
    record.photo = found.photo;
    return true;
  }

  /** Whether somebody of the list still lacks a photo. */
  checkPhoto(records: WithPhoto[] | null | undefined, id: string): boolean {
    const record = this.getElementFromId(records, id);
    return !!record && !record.photo;
  }

  findPhotoFromId(records: WithPhoto[] | null | undefined, id: string): string | null {
    return this.getElementFromId(records, id)?.photo || null;
  }

  getElementFromId<T extends WithPhoto>(records: T[] | null | undefined, id: string): T | null {
    return records?.find((record) => record.id === id) ?? null;
  }

  getRequiringPhotoElements<T extends { id: string | number }>(ids: string[], records: T[]): T[] {
    return records.filter(({ id }) => ids.includes(String(id)));
  }
}
