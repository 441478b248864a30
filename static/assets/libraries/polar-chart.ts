/*
 * Registers the Chart.js parts that a polar area chart uses.
 */
import { ArcElement, Chart, PolarAreaController, RadialLinearScale, Tooltip } from 'chart.js';

Chart.register(ArcElement, PolarAreaController, RadialLinearScale, Tooltip);

export { Chart };
