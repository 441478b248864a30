import { RegisterLearner, RegisterTag } from '../services/registers-records';

const registerTagsBGColorSet = {
  red: '#d17272',
  orange: '#e6a657',
  brick: '#ba7780',
  purple: '#8572d0',
  green: '#73c663',
  blue: '#65b2d1',
  pink: '#e477b4',
  gray: '#707070',
  yellow: '#beb44a',
  teal: '#1ab7ab',
} as const;

type Color = keyof typeof registerTagsBGColorSet;

/** What a teacher should know of a learner at a glance; the school's own tags come last. */
export function tagsOf(learner: Partial<RegisterLearner>, translate: (key: string) => string): RegisterTag[] {
  const { sen, behaviour_count = 0, achievement_count = 0, custom_tags } = learner;
  const tags: [isShown: unknown, name: () => string | number, color: Color, meaning?: string][] = [
    [sen && sen !== '-', () => translate('SEN.SEN'), 'blue'],
    [behaviour_count > 0, () => behaviour_count, 'red', 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR'],
    [learner.gifted_talented, () => translate('TAG.MORE_ABLE'), 'orange'],
    [achievement_count > 0, () => achievement_count, 'green', 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT'],
    [learner.medical_condition, () => translate('MEDICAL.M'), 'pink', 'STUDENT_ACCOUNT_DETAILS.HAS_MEDICAL_CONDITION'],
    [
      learner.pupil_premium,
      () => translate('STUDENT_ACCOUNT_DETAILS.PP'),
      'purple',
      'STUDENT_ACCOUNT_DETAILS.PUPIL_PREMIUM',
    ],
    [learner.eal, () => translate('STUDENT_ACCOUNT_DETAILS.EAL'), 'gray'],
    [learner.boarder, () => translate('TAG.BOARDER'), 'yellow'],
    [learner.quick_note, () => translate('TAG.NOTE'), 'teal'],
    [learner.mpc, () => translate('STUDENT_ACCOUNT_DETAILS.MPC'), 'brick'],
  ];
  return [
    ...tags
      .filter(([isShown]) => isShown)
      .map(([, nameOf, color, meaning]) => {
        const name = nameOf();
        const count = Number(name) ? `: ${name}` : '';
        return {
          name,
          background_colour: registerTagsBGColorSet[color],
          meaning: meaning && translate(meaning) + count,
        };
      }),
    ...(Array.isArray(custom_tags) ? custom_tags : []),
  ];
}
