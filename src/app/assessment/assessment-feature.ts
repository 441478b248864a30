import { Feature } from '../core/feature';
import { analyticsFeature } from './analytics/analytics-feature';
import { gridsFeature } from './grids/grids-feature';
import { marksheetsFeature } from './marksheets/marksheets-feature';

/** Assessment grids, marksheets and reports. */
export const assessmentFeatures: Feature[] = [
  gridsFeature,
  analyticsFeature,
  marksheetsFeature,
  { modals: () => import('./assessment-modals').then((file) => file.assessmentModals) },
];
