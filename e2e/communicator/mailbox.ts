/*
 * Holds the mailbox's address and looks up `Communicator.` calls by their short name.
 */
import { callsOf } from '../school.ts';

export const MAILBOX = '/#!/communicator/mailbox';

export const sent = callsOf('Communicator.');
