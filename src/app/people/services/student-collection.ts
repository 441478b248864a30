import {
  LearnerRecord,
  PersonPhoto,
  addUsersToMap,
  decorateLearnerRecord,
  insertMissingUsers,
  mapToIds,
  missingIds,
  pickUsersInOrder,
} from './learner-records';
import { LearnerSearchFilter, LearnerStatus, LearnersLoader } from './learners-loader';

/** Keeps the learners that were loaded, one record for each, and asks the server only for those it lacks. */
export class StudentCollection {
  readonly data = {
    users: new Map<string, LearnerRecord>(),
    /** The map's records and ids, without those that only a search has brought. */
    usersBuffer: [] as LearnerRecord[],
    userIds: [] as string[],
    isLoadAll: false,
    /** Whom a list offers before anybody searches: those of its opener, or every learner after a further load. */
    filteredStudents: [] as LearnerRecord[],
  };
  private _fullLoad: Promise<LearnerRecord[]> | null = null;

  constructor(private readonly _loader: LearnersLoader) {}

  get students(): LearnerRecord[] {
    return this.data.usersBuffer;
  }

  getStudents(
    ids?: string | string[] | null,
    filter?: LearnerSearchFilter | null,
    status?: LearnerStatus,
  ): Promise<LearnerRecord[]> {
    return filter ? this.getFilteredStudents(filter, status) : this.getUsers(ids, status);
  }

  /** Without ids: all learners, asked for once, whatever the status of a later call. */
  async getUsers(ids?: string | string[] | null, status?: LearnerStatus): Promise<LearnerRecord[]> {
    if (ids === undefined || ids === null) return this._getAll(status);
    const asked = Array.isArray(ids) ? ids : [ids];
    if (await this._loadMissing(asked, status)) this.data.filteredStudents = this.data.usersBuffer;
    return pickUsersInOrder(this.data.users, asked);
  }

  async getFilteredStudents(filter: LearnerSearchFilter, status?: LearnerStatus): Promise<LearnerRecord[]> {
    const found = await this._loader.search(filter, status);
    this.insertUsersInMemory(found);
    const ids = mapToIds(found);
    // A search gives short records; the full ones follow by id.
    await this._loadMissing(ids);
    return ids.length ? pickUsersInOrder(this.data.users, ids) : [];
  }

  /** Brings the records of known learners up to date, wherever they are listed. */
  async readAgain(ids: string[]): Promise<void> {
    const students = await this._loader.loadByIds(ids);
    for (const student of students) Object.assign(this.data.users.get(student.id) ?? {}, student);
  }

  addStudents(students: LearnerRecord[]): void {
    this._merge(students);
    this.data.filteredStudents = this.data.usersBuffer;
  }

  insertUsersInMemory(students: LearnerRecord[]): void {
    insertMissingUsers(this.data.users, students);
  }

  findStudentFromId(id: string): LearnerRecord | undefined {
    return this.data.users.get(id);
  }

  /** A single learner whose photo is known already comes without a request. */
  async getPhotos(ids: string | string[], size?: number): Promise<PersonPhoto[]> {
    if (Array.isArray(ids)) return this._loader.loadPhotos(ids, size);
    const student = this.findStudentFromId(ids);
    return student?.photo ? [student] : this._loader.loadPhotos([ids], size);
  }

  private _getAll(status?: LearnerStatus): Promise<LearnerRecord[]> {
    if (this.data.isLoadAll) return this._fullLoad ?? Promise.resolve(this.data.usersBuffer);
    this.data.isLoadAll = true;
    this._fullLoad = this._loadAll(status);
    return this._fullLoad;
  }

  private async _loadAll(status?: LearnerStatus): Promise<LearnerRecord[]> {
    try {
      const students = await this._loader.loadAll(status);
      students.forEach(decorateLearnerRecord);
      // Who was known before takes their place in the school's order, where people look for them.
      for (const { id } of students) this.data.users.delete(id);
      this.addStudents(students);
      return students;
    } catch (error) {
      this.data.isLoadAll = false;
      throw error;
    } finally {
      this._fullLoad = null;
    }
  }

  /** True when something had to be loaded. */
  private async _loadMissing(ids: string[], status?: LearnerStatus): Promise<boolean> {
    const missing = missingIds(this.data.userIds, ids);
    if (!missing.length) return false;
    const students = await this._loader.loadByIds(missing, status);
    students.forEach(decorateLearnerRecord);
    this._merge(students);
    return true;
  }

  private _merge(students: LearnerRecord[]): void {
    addUsersToMap(this.data.users, students);
    this.data.usersBuffer = [...this.data.users.values()];
    this.data.userIds = [...this.data.users.keys()];
  }
}
