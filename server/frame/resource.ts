import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Caller } from './caller.ts';
import type { Channels } from './channels.ts';
import type { Records } from './records.ts';
import type { Sessions } from './sessions.ts';
import type { Store } from './store.ts';

/**
 * Registers the routes of one REST resource; each has its file in its area's resources/ and its line in that area's resources.ts.
 *
 *     export const marcasResource: Resource = ({ routes }) => {
 *       routes.get('/marcas', ({ company }) => company.list(marcas, { sort: 'nome' }));
 *       routes.withBody<{ descricao: string }>().post('/marcas', ({ company, body }) => company.insert(marcas, body));
 *     };
 *
 * A body is unknown until its route names its type: what the server's interface lists for that call, never a type of the
 * client's, or both could be wrong together. The type checks nothing: the handler refuses what it can't take.
 *
 * What a handler returns is the answer, undefined an empty one; to refuse, it throws a Refusal. Handlers are synchronous and
 * each call is one transaction: a refused call leaves nothing behind. A POST that comes again under its `offline_id` gets its
 * first answer and reaches no handler.
 */
export type Resource = (server: ServerContext) => void;

export interface ServerContext {
  /** For logged-in users. */
  routes: Routes<LoggedInCall>;
  /** For everyone: health, login and the public pages. */
  publicRoutes: Routes<unknown>;
  store: Store;
  sessions: Sessions;
  channels: Channels;
}

export type Method = 'get' | 'post' | 'put' | 'patch' | 'delete';

export interface Routes<Extra> extends Methods<Extra, unknown> {
  withBody<Body>(): Methods<Extra, Body & OfflineMarks>;
}

export type Methods<Extra, Body> = {
  [M in Method]: <Path extends string>(path: Path, handler: (call: Call<Path, Body> & Extra) => unknown) => void;
};

/** What any change may carry beside its own fields. */
export interface OfflineMarks {
  /** The same on every try of one change. */
  offline_id?: string;
  /** In ISO, on a change that a station made without a connection. */
  criado_em_offline?: string;
  /** The account id of whoever made such a change. */
  criado_por_offline?: string;
}

export interface Call<Path extends string = string, Body = unknown> {
  params: Record<PathParameter<Path>, string>;
  query: Record<string, string | undefined>;
  body: Body;
  request: FastifyRequest;
  reply: FastifyReply;
}

export interface LoggedInCall {
  caller: Caller;
  /** When it happened, in ISO: earlier than the call for a change that a station made without a connection. */
  now: string;
  /** The records of the company that the call names; refuses a company that the caller may not work in. New ones date from `now`. */
  readonly company: Records;
}

type PathParameter<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | PathParameter<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;
