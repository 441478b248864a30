/*
 * Both ways of opening a session check the school first, find an account, register the device for
 * it and return the token of a newly opened session; a refusal leaves before those last two steps.
 * The methods under `answers` work on a session that is already open, and one of them gives out
 * the ticket that the second way of signing in redeems.
 */
import { demoAccounts } from '../accounts.ts';
import { registerDevice } from '../push.ts';
import { Refusal, textOf, type Area } from './answer.ts';
import { checkSchool } from './school-lookup.ts';

/** Opening, keeping and closing a session. */
export const signIn: Area = {
  openAnswers: {
    'Quorvel.Login': (params, school) => {
      checkSchool(params, school);
      // Capitals in the typed name don't matter, so the accounts must hold theirs in lower case to
      // be found.
      const username = textOf(params['username']).toLowerCase();
      const account = school.accounts.find((candidate) => candidate.username === username);
      // An unknown name and a wrong password get the same words, so the reply doesn't tell which
      // it was.
      if (!account || account.password !== params['password']) {
        throw new Refusal('The user name or password is not right.');
      }
      registerDevice(params['fcm_token'], account, school);
      return { authtoken: school.sessions.open(account).token };
    },
    'Quorvel.LoginFromIDP': (params, school) => {
      checkSchool(params, school);
      const account = school.sessions.redeemTicket(textOf(params['token']));
      if (!account) {
        throw new Refusal('This sign-in has run out. Please sign in again.');
      }
      registerDevice(params['fcm_token'], account, school);
      return { authtoken: school.sessions.open(account).token };
    },
  },
  answers: {
    'Quorvel.LoginToken': (_, school, { account }) => ({ details: { token: school.sessions.giveTicket(account) } }),
    'Quorvel.Ping': () => ({}),
    'Quorvel.Logout': (_, school, session) => {
      school.sessions.close(session);
      return { details: {} };
    },
    'Quorvel.FCMTokenUpdate': ({ new_token }, school, { account }) => {
      registerDevice(new_token, account, school);
      return {};
    },
  },
  files: [
    ...demoAccounts.map((as) => ({
      method: 'Quorvel.Login',
      path: `Quorvel/Login/${as}/Quorvel.Login.json`,
      as,
    })),
    { method: 'Quorvel.Logout' },
  ],
};
