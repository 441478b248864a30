import { writeAmount } from '../../../core/i18n/write-amount';

function partsOf(time: number) {
  const seconds = Math.floor(time / 1000);
  const whole = (unit: number) => Math.floor(seconds / unit);
  return { days: whole(86_400), hours: whole(3_600) % 24, minutes: whole(60) % 60, seconds: seconds % 60 };
}

/** A countdown from its largest unit on. The seconds stand apart, for they turn red near the end. */
export function countdownText(time: number): { lead: string; seconds: string; isRed: boolean } {
  const { days, hours, minutes, seconds } = partsOf(time);
  const lead = [
    days && writeAmount(days, 'day'),
    (days || hours) && writeAmount(hours, 'hour'),
    (days || hours || minutes) && writeAmount(minutes, 'minute'),
  ];
  return { lead: lead.filter(Boolean).join(' '), seconds: writeAmount(seconds, 'second'), isRed: time <= 30_000 };
}

/** A slot's length in hours and minutes. */
export function lengthText(time: number): string {
  const { hours, minutes } = partsOf(time);
  return [hours && writeAmount(hours, 'hour'), minutes && writeAmount(minutes, 'minute')].filter(Boolean).join(' ');
}
