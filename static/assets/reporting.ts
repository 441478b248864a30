/*
 * Gathers the reporting functions and puts them on the window, where code can call them by name
 * without importing them. Listeners that need the page's elements wait for the ready callback.
 */
import * as analytics from './reporting/analytics.ts';
import { drawWellbeingChart } from './reporting/chart.ts';
import * as comparisons from './reporting/comparisons.ts';
import * as conversationLog from './reporting/conversation-log.ts';
import * as gauges from './reporting/gauges.ts';
import * as otherCharts from './reporting/other-charts.ts';
import * as periods from './reporting/periods.ts';
import { takePlainText } from './reporting/plain-text.ts';
import { showValueIcons } from './reporting/value-icons.ts';
import { all, onClick } from './shared/dom.ts';

export const names = {
  ...analytics,
  ...comparisons,
  ...conversationLog,
  ...gauges,
  ...otherCharts,
  ...periods,
  drawWellbeingChart,
  showValueIcons,
};

// The comparisons call updateWellbeingData through the window, so they depend on this assignment.
Object.assign(window, names);
window.addDocumentReadyCallback(() => onClick('#via-survey .strength', otherCharts.showVIAStrengthDescription));
window.addDocumentReadyCallback(() => {
  for (const text of all('[contenteditable]')) text.addEventListener('beforeinput', takePlainText);
});
