import { Pipe, PipeTransform, inject } from '@angular/core';
import { defaultDataConstants } from '../../core/constants';
import { EstablishmentService } from '../../core/session/establishment-service';

/** The name of the school's year group or form group with this id. The school's lists may come after the page. */
@Pipe({ name: 'yearGroupIdFilter', pure: false })
export class YearGroupIdFilter implements PipeTransform {
  private readonly _establishmentService = inject(EstablishmentService);

  transform(id: string | number | null | undefined, kind: 'year' | 'form'): string {
    const groups = this._establishmentService.establishment?.[`${kind}_groups`];
    if (!groups) return '';
    const found = groups.find((group) => parseInt(String(group.id), 10) === parseInt(String(id), 10));
    return found?.name ?? defaultDataConstants.noDataString;
  }
}
