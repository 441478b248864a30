import { dayjs } from '../../ui/dates/dates';

/** Names a printed plan after the class, the room and the day. */
export function getPrintFilename(group = '', room = '', date = new Date()): string {
  const [groupName, roomName] = [group, room].map((name) => name.toLowerCase().replace(/\s/g, '-'));
  return `seating-plan__${groupName}__${roomName}__${dayjs(date).format('YYYY-MM-DD')}.png`;
}
