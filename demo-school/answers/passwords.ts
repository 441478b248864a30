/*
 * Lets users set a new password, either through a mailed ticket without being logged in or by
 * giving the current one. The mailed way takes two calls: the request hands out a ticket, and the
 * reset redeems it, stores the password and opens a session. Both ways put the new password
 * through newPassword.
 */
import { personOf } from '../accounts.ts';
import { Refusal, textOf, type Area } from './answer.ts';
import { checkSchool } from './school-lookup.ts';

const SHORTEST = 6;

/** New passwords, by e-mail link or by one's own choice. */
export const passwords: Area = {
  openAnswers: {
    'Quorvel.PasswordEmailResetEnabled': (params, school) => {
      checkSchool(params, school);
      return { reset_enabled: true };
    },
    /** Answers alike whether or not somebody has the address, so that nobody can try addresses out. */
    'Quorvel.PasswordEmailResetRequest': (params, school) => {
      checkSchool(params, school);
      const email = textOf(params['email']).trim().toLowerCase();
      // Only the typed address is trimmed and put in lower case, so the stored ones must already
      // be in that form to match.
      const account = school.accounts.find((candidate) => personOf(candidate, school).email === email);
      if (account) {
        const link = `${school.address}/#!/login?reset=${school.sessions.giveTicket(account)}`;
        school.mails.push({ to: email, subject: 'Choose a new password', link });
      }
      return {};
    },
    'Quorvel.PasswordReset': (params, school) => {
      // Checked before the ticket is redeemed, so a password that is too short does not cost the
      // user the link.
      const password = newPassword(params['password']);
      const account = school.sessions.redeemTicket(textOf(params['token']));
      if (!account) {
        throw new Refusal('This link has been used or has run out. Please ask for a new one.');
      }
      account.password = password;
      return { authtoken: school.sessions.open(account).token };
    },
  },
  answers: {
    'Quorvel.PasswordUpdate': (params, _, { account }) => {
      if (params['current_password'] !== account.password) {
        throw new Refusal('The old password is not right.');
      }
      account.password = newPassword(params['new_password']);
      return {};
    },
  },
  files: [],
};

function newPassword(value: unknown): string {
  const password = textOf(value);
  if (password.length < SHORTEST) {
    throw new Refusal(`A password needs at least ${SHORTEST} characters.`);
  }
  return password;
}
