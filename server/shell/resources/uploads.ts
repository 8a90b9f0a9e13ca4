/*
 * Takes pictures from logged-in users, stores them as base64 and serves them to anyone who has the
 * address. The declared type must be in the list of extensions. When a picture is served, the id
 * alone finds it; the tipo and the extension in the address aren't compared.
 */
import { readFileSync } from 'node:fs';
import type { SentFile } from '../../frame/multipart.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { imagens } from '../records/imagens.ts';

export const uploadsResource: Resource = ({ routes, publicRoutes, store: { everything } }) => {
  routes.withBody<{ imagem?: SentFile }>().post('/uploads/imagem', ({ query, body }) => {
    const { type = '', content }: Partial<SentFile> = body.imagem ?? {};
    const extension = extensions[type];
    if (!extension || !content) throw new Refusal(400, 'IMAGEM_INVALIDA', 'Envie uma imagem JPG, PNG, WEBP ou GIF.');
    // Becomes part of the address, so only letters, digits and underscores stay: "a/b" gives "ab".
    // If nothing is left or sent, it is "imagem".
    const tipo = query.tipo?.replace(/\W/g, '') || 'imagem';
    const { id } = everything.insert(imagens, { tipo, content_type: type, conteudo: content.toString('base64') });
    return { url: `/api/uploads/${tipo}/${id}.${extension}` };
  });

  publicRoutes.get('/uploads/empresa/sem-imagem.png', ({ reply }) => {
    reply.type('image/png');
    return readFileSync(withoutLogo);
  });

  publicRoutes.get('/uploads/:tipo/:arquivo', ({ params, reply }) => {
    // Cuts off the extension to get the id: "12.png" asks for "12".
    const imagem = everything.get(imagens, params.arquivo.replace(/\.\w+$/, ''));
    // Each upload gets an address of its own, so a copy may be kept for a year, 31,536,000
    // seconds. With nosniff the browser keeps to the stored type.
    reply.type(imagem.content_type).headers({
      'cache-control': 'public, max-age=31536000, immutable',
      'x-content-type-options': 'nosniff',
    });
    return Buffer.from(imagem.conteudo, 'base64');
  });
};

/** Stands for the logo of a company that has none. */
const withoutLogo = new URL('../sem-imagem.png', import.meta.url);

/** No SVG: one that is opened by itself can run scripts. */
const extensions: Record<string, string> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'image/gif': 'gif',
};
