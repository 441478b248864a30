import { Pipe, PipeTransform } from '@angular/core';

/** A period's name without the number before it, in capitals: "1:am" is shown as "AM". */
@Pipe({ name: 'removeNumber' })
export class RemoveNumber implements PipeTransform {
  transform(period: string | null | undefined): string {
    return (period ?? '').replace(/^[^:]*:/, '').toUpperCase();
  }
}
