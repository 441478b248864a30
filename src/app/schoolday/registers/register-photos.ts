import { StudentsService } from '../../people/services/students-service';
import { LazyPhotoConfig } from '../../ui/photos/lazy-photo';

/** How a register's lists load the photos of those who are in view. */
export function registerPhotos(studentsService: StudentsService): LazyPhotoConfig {
  return {
    prefix: 'data:image/png;base64,',
    reserveScroll: 150,
    changeObjectTimeout: 500,
    isUniqueElements: true,
    isSingleElements: true,
    getPhotoCallback: (ids) => studentsService.students.getPhotos(ids),
    getDefaultPhotoCallback: () => studentsService.getDefaultPhoto(),
  };
}
