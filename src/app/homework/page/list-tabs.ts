import { TabItem } from '../../screens/services/navigation-service';

/** The tabs that everybody has. */
export const listTabs = (): TabItem[] => [
  { name: 'HOMEWORK.CURRENT', params: { page: 'current' } },
  { name: 'HOMEWORK.PAST', params: { page: 'past' } },
];
