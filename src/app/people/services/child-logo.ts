import { Injector } from '@angular/core';
import { ChildRecord, MenuLogo } from '../../core/session/login-context';
import { sameId } from '../../core/utilities/same-id';
import { StudentsService } from './students-service';

/** A parent's child as the picture in the centre of the menu. */
export async function loadChildLogo(injector: Injector, child: ChildRecord, size?: number): Promise<MenuLogo> {
  const studentsService = injector.get(StudentsService);
  const photos = await studentsService.students.getPhotos([child.id], size);
  const logo = photos.find((photo) => sameId(photo.id, child.id));
  return {
    ...logo,
    path: logo?.photo ? `data:image/gif;base64,${logo.photo}` : studentsService.getDefaultPhoto(),
  };
}
