import { sendEarly } from '../request/early-call';
import { liveCall } from '../request/live-call';
import { isDeveloperHost, pageServer } from '../session/page-server';
import { readRaw } from '../store/browser-storage';
import { readStartLanguage } from './language-loader';

/** The login page's address, or one that leads there, without a school in it. */
const LOGIN = /^(#!?\/?(login)?)?$/;

/** Asks whose school this is, as the login page will, so that its form needn't wait for the answer. */
export function askForSchool(): void {
  if (window.isPhoneShellApp || !LOGIN.test(location.hash) || readRaw('sessionStorage', 'aToken')) return;
  const server = pageServer(isDeveloperHost(location.hostname));
  sendEarly(liveCall(server, 'Quorvel.SchoolDetails', { from_app: false }, { language: readStartLanguage() }));
}
