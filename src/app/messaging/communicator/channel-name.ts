const NAMES: Record<string, string | undefined> = {
  email: 'COMMUNICATOR.EMAIL',
  sms: 'COMMUNICATOR.SMS',
  push: 'COMMUNICATOR.APP',
  'push | sms': 'COMMUNICATOR.APP_OR_SMS',
};

/** The key of a channel's name. One that the client does not know is shown as the school names it. */
export const channelName = (channel: string | null | undefined): string => NAMES[channel ?? ''] ?? channel ?? '';
