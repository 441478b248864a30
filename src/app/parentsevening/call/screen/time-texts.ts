type Translate = (key: string) => string;

function partsOf(time: number) {
  const seconds = Math.floor(time / 1000);
  const whole = (unit: number) => Math.floor(seconds / unit);
  return { days: whole(86_400), hours: whole(3_600) % 24, minutes: whole(60) % 60, seconds: seconds % 60 };
}

/** "2 days"; none gives no text. */
function amount(count: number, unit: 'DAY' | 'HOUR' | 'MINUTE', translate: Translate): string {
  return count ? `${count} ${translate(UNITS[unit][count === 1 ? 0 : 1]).toLowerCase()}` : '';
}

const UNITS = {
  DAY: ['DATE_TIMING.DAY', 'DATE_TIMING.DAYS'],
  HOUR: ['DATE_TIMING.HOUR', 'DATE_TIMING.HOURS'],
  MINUTE: ['DATE_TIMING.MINUTE', 'DATE_TIMING.MINUTES'],
};

/** A countdown from its largest unit on. The seconds stand apart, for they turn red near the end. */
export function countdownText(time: number, translate: Translate): { lead: string; seconds: string; isRed: boolean } {
  const { days, hours, minutes, seconds } = partsOf(time);
  const lead = [
    amount(days, 'DAY', translate),
    amount(hours, 'HOUR', translate) || (days && translate('DATE_TIMING.ZERO_HOURS')),
    amount(minutes, 'MINUTE', translate) || ((days || hours) && translate('DATE_TIMING.ZERO_MINUTES')),
  ];
  return {
    lead: lead.filter(Boolean).join(' '),
    seconds: `${seconds} ${translate('DATE_TIMING.SECONDS').toLowerCase()}`,
    isRed: time <= 30_000,
  };
}

/** A slot's length in hours and minutes. */
export function lengthText(time: number, translate: Translate): string {
  const { hours, minutes } = partsOf(time);
  return `${amount(hours, 'HOUR', translate)} ${amount(minutes, 'MINUTE', translate)}`.trim();
}
