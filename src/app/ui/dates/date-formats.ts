const TIME = 'HH:mm';
const TIME_FULL = `${TIME}:ss`;

/** The "default" patterns are for templates, the others for the date library. */
export const formats = {
  defaultTime: TIME,
  defaultTimeFull: TIME_FULL,
  ...withTimes('default', 'dd/MM/yyyy'),
  ...withTimes('api', 'YYYY-MM-DD'),
  ...withTimes('lib', 'DD/MM/YYYY'),
};

type Patterns<K extends string> = Record<`${K}Date` | `${K}DateTime` | `${K}DateTimeFull`, string>;

function withTimes<K extends string>(name: K, date: string): Patterns<K> {
  return {
    [`${name}Date`]: date,
    [`${name}DateTime`]: `${date} ${TIME}`,
    [`${name}DateTimeFull`]: `${date} ${TIME_FULL}`,
  } as Patterns<K>;
}
