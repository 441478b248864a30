import { GroupQuery, UserDefinedGroup } from '../services/groups-service';

/** What a table of groups does with one kind of them. */
export interface GroupKeeper {
  load(): Promise<unknown>;
  edit(params: GroupQuery & { name?: string; global?: boolean }): Promise<unknown>;
  delete(params: GroupQuery): Promise<unknown>;
  /** Fetches the members and opens their editor, unless nobody waits for it any more. */
  editMembers(group: UserDefinedGroup, isWanted: () => boolean): Promise<void>;
}
