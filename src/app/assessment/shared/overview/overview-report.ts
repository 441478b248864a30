/*
 * Builds the definition of a report that is run from the form of filters. Its page load gathers
 * the option lists, turns them into a scope and hands that scope both to the form, as the load's
 * result, and to the report's service through open. Update then goes from the form through the
 * scope's onUpdateClick to the same service. Lists that fail to load are reported and do not stop
 * the page.
 */
import { ProviderToken, Type, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { LanguageService } from '../../../core/i18n/language-service';
import { UserService } from '../../../core/session/user-service';
import { loadEmployees } from '../../../people/services/load-employees';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { DataCollectionService } from '../../../records/services/data-collection-service';
import { LoadContext, pageLoad } from '../../../screens/services/page-loads';
import { formats } from '../../../ui/dates/date-formats';
import { dayjs } from '../../../ui/dates/dates';
import { onArrival } from '../../on-arrival';
import { AnalyticsService } from '../../services/analytics-service';
import { AnalyticsReport } from '../analytics-report';
import {
  FilterSources,
  getGroupBySettings,
  getSpecialFiltersSettings,
  getUserFiltersSettings,
} from './filter-settings';
import { BAnalyticsOverviewFilters } from './filters/b-analytics-overview-filters';
import { OverviewReply, OverviewService } from './overview-service';
import { AnalyticsFiltersScope } from './query-params';

/**
 * Counted back from today: on 9 November 2026 the form starts with 10 October 2026 to 9 November
 * 2026.
 */
const FIRST_DAYS = 30;

type Get = LoadContext['get'];

interface Overview {
  id: string;
  service: ProviderToken<OverviewService<OverviewReply, unknown>>;
  content: Type<unknown>;
  /** For a report on records with points: it also filters by their types and staff, and chooses what is counted. */
  loadTypes?: (get: Get) => Promise<FilterSources['types']>;
}

/** A report that is asked for with the form of filters. */
export function overviewReport(overview: Overview): AnalyticsReport {
  const { id, service, content } = overview;
  const filtersScope = pageLoad('filtersScope', async ({ get, transition }) => {
    const scope = await loadScope(overview, get);
    // Opening wipes the service's last answer and stores the scope that update needs to put
    // filters into words. It is handed to onArrival with the transition, not called here.
    onArrival(transition, 'enter', () => get(service).open(id, scope));
    return scope;
  });
  // The export is a function because inject works only in an injection context, so it has to be
  // called within one.
  return { loads: [filtersScope], filters: BAnalyticsOverviewFilters, content, service, export: () => inject(service) };
}

async function loadScope({ id, service, loadTypes }: Overview, get: Get): Promise<AnalyticsFiltersScope> {
  const translate = (key: string) => get(LanguageService).translate(key);
  const analyticsService = get(AnalyticsService);
  const { availableFiltersList: allowed, groupByRawOptions } = analyticsService.getUserSpecificFilterSettings(id);
  // The option lists must be there before the settings are built, since those are plain arrays
  // that do not fill up later.
  const sources = await loadSources(get, allowed, loadTypes);
  // Without loadTypes the spread adds no keys, so the form gets neither record filters nor a
  // y-axis. With it, a report that is not enabled gets an empty list of record filters, which
  // leaves out even the types that getSpecialFiltersSettings otherwise always offers.
  return {
    fromDate: dayjs().subtract(FIRST_DAYS, 'day').format(formats.apiDate),
    toDate: dayjs().format(formats.apiDate),
    groupBySettings: getGroupBySettings(groupByRawOptions, translate),
    userFiltersSettings: getUserFiltersSettings(allowed, sources, translate),
    ...(loadTypes && {
      otherFiltersSettings: analyticsService.isEnabled(id)
        ? getSpecialFiltersSettings(allowed, sources, translate, id)
        : [],
      yAxisSettings: {
        label: translate('ANALYTICS.Y_AXIS'),
        key: 'points',
        options: [
          { id: 1, value: true, label: translate('ACHIEVEMENT_BEHAVIOUR.POINTS'), isDefault: true },
          { id: 2, value: false, label: translate('ACHIEVEMENT_BEHAVIOUR.RECORDS') },
        ],
      },
    }),
    onUpdateClick: (params) => get(service).update(params),
  };
}

/** A list that fails to come leaves its filter without options, and the report opens all the same. */
async function loadSources(get: Get, allowed: string[], loadTypes: Overview['loadTypes']): Promise<FilterSources> {
  // The handler turns a failure into undefined, so one rejected list cannot reject the Promise.all
  // below. A load that was never started is undefined as well, and optionsOf makes no options of
  // either.
  const orNone = <T>(load?: Promise<T>) => load?.catch((failure) => void reportFault(failure));
  const [ethnicities, employees, types] = await Promise.all([
    orNone(allowed.includes('ethnicity_ids') ? loadEthnicities(get(DataCollectionService)) : undefined),
    orNone(loadEmployees(get(TeachersService))),
    orNone(loadTypes?.(get)),
  ]);
  // These lists are read as the services hold them at this moment, after the awaits; nothing here
  // loads them.
  const { gender: genders, groups: forms, years } = get(StudentsService);
  return { genders, forms, years, houses: get(UserService).user?.communityGroups, ethnicities, employees, types };
}

async function loadEthnicities(service: DataCollectionService) {
  // Lookups already held by the service spare the request to the database.
  return (service.lookups ?? (await service.getDataCollectionLookupsFromDb())).ethnicity;
}
