import { inject } from '@angular/core';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { LazyPhotoConfig } from '../../../ui/photos/lazy-photo';

/** How a list loads the photos of senders and recipients, `limit` for each row. The school keeps none of parents. */
export function messagePhotos(limit: number): LazyPhotoConfig {
  const studentsService = inject(StudentsService);
  const teachersService = inject(TeachersService);
  return {
    prefix: 'data:image/png;base64,',
    reserveScroll: 150,
    checkRole: true,
    limit,
    getPhotoCallback: async (ids, role) => {
      if (role === 'learner') return studentsService.students.getPhotos(ids);
      return role === 'employee' ? teachersService.getTeacherPhotosFromDb(ids) : [];
    },
    getDefaultPhotoCallback: () => teachersService.getDefaultPhoto(),
  };
}
