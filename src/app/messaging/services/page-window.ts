/** How many page buttons stand side by side. */
export const MAX_PAGINATION_LENGTH = 4;

/** The numbers on the page buttons once a page is open: they move on by one when a page at their end is opened. */
export function generatePagination(visiblePages: readonly number[], page: number, totalPages: number): number[] {
  const length = Math.min(totalPages, MAX_PAGINATION_LENGTH);
  const withNeighbours = Math.max(Math.min(visiblePages[0] ?? 1, page - 1), page + 2 - length);
  const first = Math.max(1, Math.min(withNeighbours, totalPages - length + 1));
  return Array.from({ length }, (_, index) => first + index);
}
