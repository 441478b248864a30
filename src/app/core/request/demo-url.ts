import type { RequestParams } from './base-request';

type RolePairs = { condition: string; role: string }[];

/** The file of a demo answer: the placeholder in its path is filled from the call's parameters. */
export function demoUrl(methodKey: string, path: string, params: RequestParams, roles?: RolePairs): string {
  return methodKey === 'marksheet_comment_bank' ? commentBankUrl(path, params) : normalizeUrl(path, params, roles);
}

function normalizeUrl(path: string, params: RequestParams, roles?: RolePairs): string {
  const filled = fillPlaceholder(path, params, roles);
  return params['currentType'] ? filled.replace('type', lower(params['currentType'])) : filled;
}

/** At most one of these words is filled, the first that the path holds. */
function fillPlaceholder(path: string, params: RequestParams, roles?: RolePairs): string {
  const fill = (word: string, value: unknown) => (value ? path.replace(word, encodeURIComponent(String(value))) : path);
  if (path.includes('role')) {
    if (params['username']) return fill('role', lower(params['username']));
    if (params['employee_id'] || params['learner_id']) {
      return fill('role', roles?.find(({ condition }) => params[condition])?.role);
    }
    return fill('role', params['role']);
  }
  if (path.includes('gender')) return fill('gender', params['currentGender'] && lower(params['currentGender']));
  // Lower case: the file's own name holds the word with a capital.
  if (path.includes('/person/')) return fill('person', params['learner_id'] || params['employee_id']);
  if (path.includes('sendingType')) return fill('sendingType', params['sendingType']);
  if (params['userType']) return fill('userType', params['userType']);
  if (path.includes('homeworkOverviewState')) {
    const level = !params['year_id'] ? 'first' : !params['teaching_group_id'] ? 'second' : 'third';
    return fill('homeworkOverviewState', `${level}-state`);
  }
  return path;
}

function commentBankUrl(path: string, params: RequestParams): string {
  const kind = ['learner', 'area', 'subject', 'year'].find((name) => params[`${name}_id`]);
  return path.replace('type', kind ?? 'default');
}

/** Only a plain word may become a part of the path. */
function lower(value: unknown): string {
  return encodeURIComponent(String(value).toLowerCase());
}
