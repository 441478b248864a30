import { inject } from '@angular/core';
import { LazyPhotoConfig } from '../../ui/photos/lazy-photo';
import { StudentsService } from '../services/students-service';

/** Loads learners' photos as they come into view; called where a component's fields are set. */
export function learnerPhotos(): LazyPhotoConfig {
  const studentsService = inject(StudentsService);
  return {
    prefix: 'data:image/png;base64,',
    reserveScroll: 150,
    isUniqueElements: true,
    isSingleElements: true,
    getPhotoCallback: (ids) => studentsService.students.getPhotos(ids),
    getDefaultPhotoCallback: () => studentsService.getDefaultPhoto(),
  };
}
