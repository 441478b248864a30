import { buildSettings } from '../../../settings';
import { liveCall } from './live-call';
import { noAuthMethods } from './no-auth-methods';
import { RequestFactory } from './request-factory';
import { RequestFailure, RpcReply } from './request-error';

export type RequestParams = Record<string, unknown>;

/** One method of a table. */
export interface RequestTableEntry {
  methodName: string;
  /** Milliseconds; 60,000 when absent. */
  timeout?: number;
  /** The call does not show the page's preloader. */
  isNotPreloader?: boolean;
  /** A second try would make, send or write something once more, so the call asks for a `Once`. */
  adds?: true;
  /** It takes away what is stored, so the user has been asked: a journey in which nobody was fails. */
  removes?: true;
  /** The demo answer's file, when it is not the method's own; null when there is none. */
  url?: string | null;
  demo?: { roles: { condition: string; role: string }[] };
}

/** An area of a server: its methods, by the keys that services call them by. */
export interface EndpointTable {
  namespace: 'Quorvel' | 'Communicator' | 'School';
  /** Begins the text of a refusal. */
  errorName: string;
  methods: Record<string, RequestTableEntry>;
}

const DEFAULT_TIMEOUT = 60_000;

/** Sends the calls of one table, live or from the demo school's files. */
export class BaseRequest {
  /** The server that the table posts to. */
  url = '';

  constructor(
    private readonly _table: EndpointTable,
    private readonly _requestFactory: RequestFactory,
    private readonly _getLanguage: () => string,
    private readonly _getDemoRole: () => string | null,
  ) {
    if (_table.namespace === 'School') this.url = buildSettings.provisioningUrl;
  }

  entry(methodKey: string): RequestTableEntry | undefined {
    return Object.hasOwn(this._table.methods, methodKey) ? this._table.methods[methodKey] : undefined;
  }

  async getData(methodKey: string, params: RequestParams, isDemo: boolean): Promise<RpcReply> {
    const entry = this.entry(methodKey);
    if (!entry) throw new Error(`${this._table.errorName}:${methodKey}: don't have a request method`);
    return isDemo ? this._getDemoData(methodKey, entry, params) : this._getLiveData(entry, params);
  }

  private async _getDemoData(methodKey: string, entry: RequestTableEntry, params: RequestParams): Promise<RpcReply> {
    const { namespace, errorName } = this._table;
    const path = entry.url === undefined ? `./jsons/${namespace}/${namespace}.${entry.methodName}.json` : entry.url;
    if (!path || namespace === 'School') throw `${errorName}:${methodKey}: doesn't support Demo mode`;
    const { demoReply } = await import('./demo-reply');
    const call = { methodKey, path, params, roles: entry.demo?.roles, role: this._getDemoRole() };
    return demoReply(this._requestFactory, call);
  }

  private async _getLiveData(entry: RequestTableEntry, allParams: RequestParams): Promise<RpcReply> {
    const method = `${this._table.namespace}.${entry.methodName}`;
    const { authtoken, ...params } = allParams;
    if (!('authtoken' in allParams) && !noAuthMethods.includes(method)) {
      throw { code: 401, message: 'You are not logged in' } satisfies RequestFailure;
    }
    const caller = this._table.namespace === 'School' ? undefined : { language: this._getLanguage(), token: authtoken };
    const { url, body, headers } = liveCall(this.url, method, params, caller);
    return this._requestFactory.post(url, body, { headers, timeout: entry.timeout ?? DEFAULT_TIMEOUT });
  }
}
