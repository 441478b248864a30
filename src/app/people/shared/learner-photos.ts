import { inject } from '@angular/core';
import { LazyPhotoConfig } from '../../ui/photos/lazy-photo';
import { ONE_PHOTO_EACH } from '../../ui/photos/one-photo-each';
import { StudentsService } from '../services/students-service';

/** Loads learners' photos as they come into view; called where a component's fields are set. */
export function learnerPhotos(): LazyPhotoConfig {
  const studentsService = inject(StudentsService);
  return {
    ...ONE_PHOTO_EACH,
    getPhotoCallback: (ids) => studentsService.students.getPhotos(ids),
    getDefaultPhotoCallback: () => studentsService.getDefaultPhoto(),
  };
}
