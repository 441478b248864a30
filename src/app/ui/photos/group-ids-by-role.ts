import { sameId } from '../../core/utilities/same-id';
import { PhotoRow, idsOf } from './photo-row';

/** The first `limit` people of each row by role; ids of the grouped role count under the type of their group's row. */
export function groupIdsByRole(rows: PhotoRow[], limit: number, groupedRole?: string): Map<string, Set<string>> {
  const groups = new Map<string, Set<string>>();
  for (const row of rows) {
    const roles = row.roles?.slice(0, limit) ?? [];
    const ids = idsOf(row);
    roles.forEach((role, position) => {
      const id = ids[position];
      const isGroup = role.toLowerCase() === groupedRole?.toLowerCase();
      const name = isGroup ? rows.find((group) => sameId(group.id, id))?.groupType : role.toLowerCase();
      if (id != null && name) groups.set(name, (groups.get(name) ?? new Set()).add(id));
    });
  }
  return groups;
}
