import { imagesConstants } from '../../core/images-constants';
import { RequestService } from '../../core/request/request-service';
import { LearnerRecord, PersonPhoto } from './learner-records';

/** One status, several, or null for learners of any. */
export type LearnerStatus = string | string[] | null;

/** What a learner search asks for; an absent field does not narrow it. */
export interface LearnerSearchFilter {
  filter?: string;
  year_id?: string | number | null;
  form_id?: string | number | null;
  teaching_group_id?: string | number | null;
  gender?: string;
  user_defined_group_id?: string | number | null;
  discover_group_id?: string | number | null;
  learner_group_id?: string | number | null;
  community_id?: string | number | null;
  applicant_intake_group_id?: string | number | null;
  applicant_admission_group_id?: string | number | null;
  leaving_date_from?: string;
  leaving_date_until?: string;
  learner_ids?: string[];
}

const DROPPED_WHEN_EMPTY = ['form_id', 'filter', 'year_id', 'teaching_group_id'] as const;

/** The learner cache's link to the school server. */
export class LearnersLoader {
  constructor(private readonly _requestService: RequestService) {}

  loadAll(status?: LearnerStatus): Promise<LearnerRecord[]> {
    return this._loadLearners(statusParams(status));
  }

  loadByIds(ids: string[], status?: LearnerStatus): Promise<LearnerRecord[]> {
    return this._loadLearners({ learner_ids: ids, ...statusParams(status) });
  }

  search(filter: LearnerSearchFilter, status?: LearnerStatus): Promise<LearnerRecord[]> {
    const params = { ...filter, ...statusParams(status) };
    for (const field of DROPPED_WHEN_EMPTY) {
      if (!params[field]) delete params[field];
    }
    return this._loadLearners(params);
  }

  async loadPhotos(ids: string[], size: number = imagesConstants.DEFAULT_SIZE): Promise<PersonPhoto[]> {
    const reply = await this._requestService.getData<{ learner_photos?: PersonPhoto[] }>('learners', 'learner_photos', {
      learner_ids: ids,
      size,
    });
    return reply.learner_photos ?? [];
  }

  private async _loadLearners(params: object): Promise<LearnerRecord[]> {
    const reply = await this._requestService.getData<{ learners?: LearnerRecord[] }>('learners', 'learners_data', {
      ...params,
    });
    return reply.learners ?? [];
  }
}

function statusParams(status: LearnerStatus | undefined): { status_in?: string[] } {
  if (!status) return {};
  return { status_in: Array.isArray(status) ? status : [status] };
}
