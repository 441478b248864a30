import { PayloadAction, createSlice } from '@reduxjs/toolkit';
import { ChildRecord, Establishment, Miscellaneous, Role } from '../session/login-context';

export interface UserSliceState {
  capabilities: Record<string, unknown> | null;
  establishment: Establishment | null;
  miscellaneous: Miscellaneous | null;
  id: string;
  types: Role[];
  children: ChildRecord[] | null;
  activeChild: ChildRecord | null;
}

const initialState: UserSliceState = {
  capabilities: null,
  establishment: null,
  miscellaneous: null,
  id: '',
  types: [],
  children: null,
  activeChild: null,
};

/** The essentials of the signed-in user, for the screens that the store feeds. */
export const userSlice = createSlice({
  name: 'user',
  initialState,
  reducers: {
    setUser: (_state, { payload }: PayloadAction<UserSliceState>) => ({
      capabilities: payload.capabilities,
      establishment: payload.establishment,
      miscellaneous: payload.miscellaneous,
      id: payload.id,
      types: payload.types,
      children: payload.children,
      activeChild: payload.activeChild,
    }),
    setActiveChild: (state, { payload }: PayloadAction<ChildRecord | null>) => ({ ...state, activeChild: payload }),
  },
});

interface WithUser {
  user: UserSliceState;
}

export const selectUserId = ({ user }: WithUser) => user.id;
export const selectUserTypes = ({ user }: WithUser) => user.types;
export const selectActiveChildId = ({ user }: WithUser) => user.activeChild?.id;
export const selectLearnerCanCreateHomework = ({ user }: WithUser) => user.capabilities?.['homework.learnercreate'];
export const selectTeachingGroupById =
  (id: string) =>
  ({ user }: WithUser) =>
    user.establishment?.teaching_groups?.find((group) => group.id === id);
export const selectActiveSubjects = ({ user }: WithUser) =>
  user.establishment?.subjects?.filter((subject) => subject.active) ?? [];
export const selectEditorDefaultFont = ({ user }: WithUser) => user.miscellaneous?.editor?.defaultfont;
export const selectMaxAttachmentSize = ({ user }: WithUser) => user.miscellaneous?.upload?.max_attachment_size;
export const selectUploadChunkSize = ({ user }: WithUser) => user.miscellaneous?.upload?.chunksize;
