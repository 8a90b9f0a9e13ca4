/*
 * Puts the server together: it opens the store, fills in the demonstration, then builds a Fastify
 * app whose /api part gives every resource one shared context. For a call to a signed-in route,
 * that context works out the caller from the token and company header, and the time the change
 * counts for. What a handler throws ends in refuse, which turns it into an answer of one common
 * form.
 */
import { resolve } from 'node:path';
import compress from '@fastify/compress';
import cors from '@fastify/cors';
import websocket from '@fastify/websocket';
import { type FastifyError, type FastifyInstance, type FastifyReply, fastify } from 'fastify';
import { fillWithDemonstration } from './demo/demonstration.ts';
import { Channels } from './frame/channels.ts';
import { serveInterface } from './frame/interface-pages.ts';
import { acceptForms } from './frame/multipart.ts';
import { answeringOnce, takeAuthor, timeOfChange } from './frame/offline-changes.ts';
import { Refusal } from './frame/refusal.ts';
import type { Resource } from './frame/resource.ts';
import { createRoutes } from './frame/routes.ts';
import { Sessions } from './frame/sessions.ts';
import { Store, type StoreOptions } from './frame/store.ts';
import { resources as allResources } from './resources.ts';

export interface ServerOptions extends StoreOptions {
  /** Null keeps the data in memory. */
  dataFolder: string | null;
  /** The built interface. */
  interfaceFolder?: string;
  /** Adds a company with thousands of products and a year of sales. */
  largeShop?: boolean;
  /**
   * Replaces the usual resources instead of adding to them; pass those along too if they are
   * wanted.
   */
  resources?: Resource[];
}

/** Tolvarin's stand-in server: the interface under /sistema/, its REST interface and live channels under /api/. */
export function createServer({
  dataFolder,
  interfaceFolder = resolve(import.meta.dirname, '..', process.env.TOLVARIN_DIST || 'dist', 'renderer'),
  largeShop = false,
  resources = allResources,
  ...storeOptions
}: ServerOptions): FastifyInstance {
  // Throws if another server holds the data folder, before there is an app to close.
  const store = new Store(dataFolder, storeOptions);
  // One transaction, so a failure halfway leaves no partly filled store.
  store.transaction(() => fillWithDemonstration(store, { largeShop }));
  const sessions = new Sessions(store);

  // Bodies may reach 50 MB. Parameters get more room than Fastify's default of 100 characters,
  // beyond which a route wouldn't match.
  const app = fastify({
    bodyLimit: 50 * 1024 * 1024,
    forceCloseConnections: true,
    routerOptions: { maxParamLength: 2000 },
  });
  app.addHook('onClose', async () => store.close());
  // Pages of the desktop edition are loaded from a file, so their calls come from another origin.
  const methods = ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'];
  // The plugin's origin setting of true echoes the caller's origin, and browsers may keep a
  // preflight answer for 600 seconds, ten minutes.
  app.register(cors, { origin: true, methods, exposedHeaders: ['Date'], maxAge: 600 });
  app.register(compress, { encodings: ['gzip'] });
  // Has to be registered ahead of the routes, or the plugin can't take over their WebSocket
  // connections.
  app.register(websocket);
  app.register(
    async (api) => {
      // Parsers and handlers set on api hold within this plugin only, so the interface pages
      // outside keep their own.
      acceptEmptyBodies(api);
      acceptForms(api);
      api.setErrorHandler<FastifyError | Refusal>((error, _request, reply) => refuse(reply, error));
      api.setNotFoundHandler(({ method, url }, reply) =>
        refuse(
          reply,
          new Refusal(404, 'ROTA_NAO_ENCONTRADA', 'Recurso não encontrado.', { detalhe: `${method} ${url}` }),
        ),
      );

      const context = {
        store,
        sessions,
        channels: new Channels(api, sessions),
        publicRoutes: createRoutes(api, store, () => ({})),
        routes: answeringOnce(
          createRoutes(api, store, ({ body, request: { headers } }) => {
            const token = headers.authorization?.replace(/^Bearer /i, '');
            const caller = sessions.callerOf(token, headers['x-company-id']?.toString(), takeAuthor(body));
            const now = timeOfChange(body);
            return {
              caller,
              now,
              // Being a getter, this leaves caller.company alone until something reads it.
              get company() {
                return caller.company.asOf(now);
              },
            };
          }),
        ),
      };
      for (const register of resources) register(context);
    },
    { prefix: '/api' },
  );
  serveInterface(app, interfaceFolder);
  return app;
}

/** Clients name JSON as their body's type also where they send none. */
function acceptEmptyBodies(api: FastifyInstance): void {
  const parseJson = api.getDefaultJsonParser('ignore', 'ignore');
  // An empty text becomes an undefined body; anything else goes to the usual parser, so broken
  // JSON is still an error.
  api.addContentTypeParser<string>('application/json', { parseAs: 'string' }, (request, body, done) =>
    body ? parseJson(request, body, done) : done(null, undefined),
  );
}

function refuse(reply: FastifyReply, error: FastifyError | Refusal): FastifyReply {
  if (error instanceof Refusal) return reply.code(error.status).send(error.body);
  // A body over the limit, for example, keeps its status 413 and names just the error code in the
  // message.
  if (error.statusCode && error.statusCode < 500) {
    // Screens show a refusal's `detalhe`, and the framework words its errors in English.
    const refusal = new Refusal(error.statusCode, 'REQUISICAO_INVALIDA', `Requisição inválida (${error.code}).`);
    return reply.code(refusal.status).send(refusal.body);
  }
  // Only unforeseen errors get here. The details go to the log, and the client gets a general
  // message.
  console.error(error);
  return reply.code(500).send(new Refusal(500, 'ERRO_INTERNO', 'Erro interno do servidor.').body);
}
