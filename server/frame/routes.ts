import type { FastifyInstance } from 'fastify';
import type { Call, Method, Methods, OfflineMarks, Routes } from './resource.ts';
import type { Store } from './store.ts';

const methods: Method[] = ['get', 'post', 'put', 'patch', 'delete'];

/** Routes whose handlers get, beside the call itself, what `extend` finds out about it. */
export function createRoutes<Extra>(
  api: FastifyInstance,
  store: Store,
  extend: (call: Call<string, OfflineMarks>) => Extra,
): Routes<Extra> {
  const register = (method: Method) => (path: string, handler: (call: Call & Extra) => unknown) => {
    api[method](path, (request, reply) => {
      const { params, query, body } = request as Pick<Call, 'params' | 'query' | 'body'>;
      const call: Call<string, OfflineMarks> = { params, query, body: body ?? {}, request, reply };
      const answer = store.transaction(() => handler(withProperties(call, extend(call))));
      if (answer === undefined) return reply.code(204).send();
      return answer === null ? reply.type('application/json').send('null') : reply.send(answer);
    });
  };
  return routesOf(
    Object.fromEntries(methods.map((method) => [method, register(method)])) as Methods<Extra, OfflineMarks>,
  );
}

/** Naming a body changes its type alone. */
export function routesOf<Extra>(untyped: Methods<Extra, OfflineMarks>): Routes<Extra> {
  return { ...untyped, withBody: <Body>() => untyped as Methods<Extra, Body & OfflineMarks> };
}

/** Unlike a spread, this leaves getters unread until the handler asks for them. */
function withProperties<A extends object, B>(target: A, source: B): A & B {
  return Object.defineProperties(target, Object.getOwnPropertyDescriptors(source)) as A & B;
}
