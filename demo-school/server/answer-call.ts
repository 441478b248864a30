import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { Refusal } from '../answers/answer.ts';
import { answers, areaOf, openAnswers } from '../answers/areas.ts';
import { provisioningAnswers } from '../answers/school-lookup.ts';
import type { School } from '../school.ts';
import { envelopeFault, headerFault, provisioningFault, type Envelope } from './envelope.ts';
import { inMood, type Mood } from './moods.ts';
import { inWords } from './words.ts';

export interface Reply {
  status: number;
  body: object;
}

/** Answers a call to the school's own server. */
export function answerCall(envelope: Envelope, request: IncomingMessage, school: School, mood?: Mood): Reply {
  const fault = envelopeFault(envelope, request) ?? headerFault(envelope, request);
  if (fault) {
    return faulty(fault);
  }
  const { method, params } = envelope;
  const told = (result: object) => {
    const said = inWords(result, String(request.headers['x-user-language']));
    return mood ? inMood(mood, said, areaOf[method].alwaysSent) : said;
  };
  if (Object.hasOwn(openAnswers, method)) {
    return answered(method, () => told(openAnswers[method](params, school)));
  }
  const session = school.sessions.find(request.headers.authorization?.replace(/^Bearer /, '') ?? '');
  if (!session) {
    return refused(method, 'No authtoken supplied');
  }
  if (!Object.hasOwn(answers, method)) {
    return {
      status: 200,
      body: reply({ error: { code: -32601, message: `The school server does not know ${method}.` } }),
    };
  }
  // The report comes by itself, so it does not count as somebody being there.
  if (method !== 'Quorvel.Status') {
    school.sessions.extend(session);
  }
  return answered(method, () => told(answers[method](params, school, session)));
}

/** Answers a call to the service that knows where each school's server stands. */
export function answerProvisioning(envelope: Envelope, request: IncomingMessage, school: School): Reply {
  const fault = envelopeFault(envelope, request) ?? provisioningFault(envelope, request);
  const { method, params } = envelope;
  if (fault || !Object.hasOwn(provisioningAnswers, method)) {
    return faulty(fault ?? `the provisioning service does not know ${method}`);
  }
  return answered(method, () => provisioningAnswers[method](params, school));
}

export function refused(method: string, error: string): Reply {
  return { status: 200, body: reply({ result: { success: false, method, error, metrics: metrics() } }) };
}

function answered(method: string, answer: () => object): Reply {
  try {
    return { status: 200, body: reply({ result: { success: true, method, ...answer(), metrics: metrics() } }) };
  } catch (error) {
    if (error instanceof Refusal) {
      return refused(method, error.message);
    }
    throw error;
  }
}

/** The client has a fault, and its developer should see which. */
export function faulty(fault: string): Reply {
  return { status: 400, body: reply({ error: { code: -32600, message: `Not a proper call: ${fault}.` } }) };
}

function reply(content: object): object {
  return { jsonrpc: '2.0', id: '1', ...content };
}

/** The number by which the school finds a call again. */
function metrics(): { uniqid: string } {
  return { uniqid: randomUUID().slice(0, 13) };
}
