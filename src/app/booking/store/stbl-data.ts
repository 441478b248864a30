/*
 * Keeps the grid's loaded data in a slice that joins the shared root reducer as soon as this
 * module is imported. An action overwrites one field whole, without merging, and readers go
 * through selectStblData.
 */
import { PayloadAction, createSlice } from '@reduxjs/toolkit';
import { RootState, rootReducer } from '../../core/store/app-store';
import { BookableHours, BookingPeriod, RepeatOption, Reservation, Resource } from '../services/booking-records';

/** What the grid shows. */
interface StblData {
  resources: Resource[];
  reservations: Reservation[];
  periods?: BookingPeriod[] | null;
  bookable_hours?: BookableHours | null;
  repeat_options?: RepeatOption[] | null;
}

const initialState: StblData = {
  resources: [],
  reservations: [],
  periods: [],
  bookable_hours: null,
  repeat_options: null,
};

/**
 * Builds a reducer for one field and ties its payload to that field's type: replace('periods')
 * accepts periods, null or undefined, but no resources.
 */
const replace =
  <Field extends keyof StblData>(field: Field) =>
  (state: StblData, { payload }: PayloadAction<StblData[Field]>) => {
    state[field] = payload;
  };

const slice = createSlice({
  name: 'stblData',
  initialState,
  reducers: {
    setResources: replace('resources'),
    setReservations: replace('reservations'),
    setPeriods: replace('periods'),
    setBookableHours: replace('bookable_hours'),
    setRepeatOptions: replace('repeat_options'),
  },
});

// The slice's name becomes its key in the state, so it must stay the `stblData` that the selector
// reads.
rootReducer.inject(slice);

export const { setResources, setReservations, setPeriods, setBookableHours, setRepeatOptions } = slice.actions;

/** The store holds a slice only from the first action after it has joined. */
export const selectStblData = (state: RootState & { stblData?: StblData }) => state.stblData ?? initialState;
