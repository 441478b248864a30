/*
 * Keeps the essentials of the signed-in user in one slice, which the selectors read from the root
 * state under `user`. `setUser` puts its payload in place of the whole state and merges nothing,
 * so a payload has to bring all four fields.
 */
import { PayloadAction, createSlice } from '@reduxjs/toolkit';
import { capabilityValue } from '../session/capability-value';
import { Establishment, Miscellaneous } from '../session/login-context';

export interface UserSliceState {
  capabilities: Record<string, unknown> | null;
  establishment: Establishment | null;
  miscellaneous: Miscellaneous | null;
  id: string;
}

const initialState: UserSliceState = { capabilities: null, establishment: null, miscellaneous: null, id: '' };

/** The essentials of the signed-in user, for the screens that the store feeds. */
export const userSlice = createSlice({
  name: 'user',
  initialState,
  reducers: { setUser: (_state, { payload }: PayloadAction<UserSliceState>) => payload },
});

interface WithUser {
  user: UserSliceState;
}

export const selectUserId = ({ user }: WithUser) => user.id;
export const selectLearnerCanCreateHomework = ({ user }: WithUser) =>
  !!capabilityValue(user.capabilities, 'homework.learnercreate');
/**
 * Builds a new array at every call, also for an empty result, so a comparison by reference sees a
 * change each time.
 */
export const selectActiveSubjects = ({ user }: WithUser) =>
  user.establishment?.subjects?.filter((subject) => subject.active) ?? [];
export const selectMaxAttachmentSize = ({ user }: WithUser) => user.miscellaneous?.upload?.max_attachment_size;
