/*
 * Gives three club pages the same two visits, one per tab.
 */
import type { Visits } from '../every-page/visits.ts';

const tabs = () => ['my_clubs', 'available_clubs'].map((page) => ({ params: { page } }));

export const visits: Visits = { 'clubs.list': tabs, 'clubs.employee': tabs, 'student.clubs.list': tabs };
