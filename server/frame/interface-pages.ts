/*
 * Answers requests below BASE from a folder of built files. The page goes out through sendPage,
 * which adds a base tag to it; other files come from the static plugin. What matches neither lands
 * in the not-found handler, where asksForPage decides between the page and a plain 404.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

const BASE = '/sistema/';

/** Serves the built interface: its files, and its one page for every other address below the base. */
export function serveInterface(app: FastifyInstance, folder: string): void {
  for (const address of ['/', '/sistema']) app.get(address, (_request, reply) => reply.redirect(BASE));

  app.register(
    async (pages) => {
      pages.register(fastifyStatic, {
        root: folder,
        index: false,
        cacheControl: false,
        // Here `path` is the file's place on disk, hence the comparison with the folder. Files in
        // assets may be kept for a year, others must be revalidated before each reuse.
        setHeaders: (reply, path) => {
          const hashed = path.startsWith(join(folder, 'assets'));
          reply.header('cache-control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
        },
      });
      const page = (_request: FastifyRequest, reply: FastifyReply) => sendPage(reply, folder);
      pages.get('/', page);
      pages.get('/index.html', page);
      pages.setNotFoundHandler((request, reply) =>
        asksForPage(request)
          ? sendPage(reply, folder)
          : reply.code(404).type('text/plain; charset=utf-8').send('Arquivo não encontrado.'),
      );
    },
    { prefix: BASE },
  );
}

async function sendPage(reply: FastifyReply, folder: string): Promise<FastifyReply> {
  const page = await readFile(join(folder, 'index.html'), 'utf8').catch(() => undefined);
  if (!page) return reply.code(503).type('text/plain; charset=utf-8').send('A interface ainda não foi construída.');
  // With the base tag, relative addresses in the page resolve from /sistema/, however deep the
  // asked address lies.
  return reply
    .type('text/html; charset=utf-8')
    .header('cache-control', 'no-cache')
    .send(page.replace('<head>', `<head><base href="${BASE}">`));
}

/** Addresses of screens may hold dots (a token, a file name), files that are missing must not answer with the page. */
function asksForPage({ method, url, headers }: FastifyRequest): boolean {
  const path = url.replace(/\?.*/, '');
  if (method !== 'GET' || path.startsWith(`${BASE}assets/`)) return false;
  // /sistema/vendas gets the page under any accept header, /sistema/logo.png only if text/html is
  // accepted. A dot counts only after the last slash.
  return headers.accept?.includes('text/html') || !/\.[^/]*$/.test(path);
}
