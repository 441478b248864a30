import { PayloadAction, createSelector, createSlice } from '@reduxjs/toolkit';
import { RootState, appStore, rootReducer } from '../../core/store/app-store';
import { searchOf } from '../../core/utilities/search-text';
import { formats } from '../../ui/dates/date-formats';
import { dayjs, writeDate } from '../../ui/dates/dates';

export interface ResourceFilter {
  /** Part of a resource's name. */
  description: string;
  categories: number[];
}

/** The grid's layout constants, of which the slice itself reads one. */
type StaticTableCfg = object & { selection?: { defaultPeriodCompactView?: boolean } };

/** How the grid is shown, for which day, and through which filter. */
interface StblUi {
  selectionMode: string;
  compactView: boolean;
  showTooltip: boolean;
  /** "YYYY-MM-DD"; empty means today. */
  apiDate: string;
  /** The day on which `apiDate` was set. */
  setOn: string;
  filter: ResourceFilter;
  staticTableCfg: StaticTableCfg | null;
  /** Only the period mode has a compact view; it comes back with that mode. */
  lastPeriodCompactView?: boolean;
}

/** The page's day as the date bar shows it. */
export interface StblDate {
  value: Date;
  apiString: string;
  displayString: string;
  /** It is not today. */
  isChanged: boolean;
}

const initialState: StblUi = {
  selectionMode: 'period',
  compactView: true,
  showTooltip: false,
  apiDate: '',
  setOn: '',
  filter: { description: '', categories: [] },
  staticTableCfg: null,
};

const today = () => dayjs().format(formats.apiDate);

const slice = createSlice({
  name: 'stblUi',
  initialState,
  reducers: {
    setSelectionMode(state, { payload: mode }: PayloadAction<string>) {
      if (state.selectionMode === 'period' && mode !== 'period') {
        state.lastPeriodCompactView = state.compactView;
        state.compactView = false;
      } else if (state.selectionMode !== 'period' && mode === 'period') {
        state.lastPeriodCompactView ??= state.staticTableCfg?.selection?.defaultPeriodCompactView ?? true;
        state.compactView = state.lastPeriodCompactView;
      }
      state.selectionMode = mode;
    },
    setCompactView(state, { payload }: PayloadAction<boolean>) {
      state.compactView = state.lastPeriodCompactView = payload;
    },
    setShowTooltip(state, { payload }: PayloadAction<boolean>) {
      state.showTooltip = payload;
    },
    setStaticTableCfg(state, { payload }: PayloadAction<object>) {
      state.staticTableCfg = payload;
    },
    setAPIDate: {
      prepare: (day?: string) => ({ payload: { apiDate: day ?? '', setOn: today() } }),
      reducer: (state, { payload }: PayloadAction<Pick<StblUi, 'apiDate' | 'setOn'>>) => {
        Object.assign(state, payload);
      },
    },
    setDescription(state, { payload }: PayloadAction<string | undefined>) {
      state.filter.description = payload ?? '';
    },
    setCategories(state, { payload }: PayloadAction<number[] | undefined>) {
      state.filter.categories = payload ?? [];
    },
    resetFilter(state) {
      state.filter = initialState.filter;
    },
    setFilter({ filter }, { payload }: PayloadAction<Partial<ResourceFilter>>) {
      if ('description' in payload) filter.description = payload.description ?? '';
      if ('categories' in payload) filter.categories = Array.isArray(payload.categories) ? payload.categories : [];
    },
  },
});

rootReducer.inject(slice);

export const {
  setSelectionMode,
  setCompactView,
  setShowTooltip,
  setStaticTableCfg,
  setAPIDate,
  setDescription,
  setCategories,
  resetFilter,
  setFilter,
} = slice.actions;

/** The store holds a slice only from the first action after it has joined. */
export const selectStblUi = (state: RootState & { stblUi?: StblUi }) => state.stblUi ?? initialState;

export const selectStblFilter = (state: RootState) => selectStblUi(state).filter;

export const selectStblApiDate = (state: RootState) => selectStblUi(state).apiDate || today();

export const selectStblDate = createSelector([selectStblApiDate], (apiDate): StblDate => {
  const read = dayjs(apiDate, formats.apiDate, true);
  const day = read.isValid() ? read : dayjs().startOf('day');
  const apiString = day.format(formats.apiDate);
  return {
    value: day.toDate(),
    apiString,
    // Read afresh, for the language can change, and midnight can pass.
    get displayString() {
      return writeDate(dayjs(this.value), 'dddd MMM D, YYYY');
    },
    get isChanged() {
      return apiString !== today();
    },
  };
});

export const selectStblRequestParams = createSelector([selectStblFilter], ({ description, categories }) => {
  const filter = searchOf(description);
  return { ...(filter && { filter }), ...(categories.length && { category_ids: categories }) };
});

/**
 * Gives the page's day: today, until another is chosen. It does not turn by itself at midnight, under an open form, but
 * when it is asked for again: a page that was left open over night would book yesterday.
 */
export function ensureReservationApiDate(): string {
  const { apiDate, setOn } = selectStblUi(appStore.getState());
  // A day that was chosen ahead becomes today too.
  const wasToday = setOn !== today() && [setOn, today()].includes(apiDate);
  if (!apiDate || wasToday) appStore.dispatch(setAPIDate(today()));
  return selectStblApiDate(appStore.getState());
}
