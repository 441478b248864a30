import { isEqual } from '../../core/utilities/is-equal';
import { sameId } from '../../core/utilities/same-id';
import { ReportCardClass, ReportCardDay } from './report-card-record';

type ChangedClass = Pick<ReportCardClass, 'event_instance_id' | 'comments' | 'initials' | 'targets'>;

/** The lessons that were edited since the card was loaded, as the school takes them. */
export function getChangedClasses(edited: ReportCardDay[], loaded: ReportCardDay[]): ChangedClass[] {
  return edited.flatMap(({ date, classes = [] }) => {
    const before = loaded.find((day) => day.date === date)?.classes ?? [];
    return classes
      .filter(
        (lesson) =>
          !isEqual(
            lesson,
            before.find((old) => sameId(old.event_instance_id, lesson.event_instance_id)),
          ),
      )
      .map(({ event_instance_id, comments, initials, targets }) => ({
        event_instance_id,
        comments,
        initials,
        targets,
      }));
  });
}
