import type { FastifyInstance, FastifyRequest } from 'fastify';

/** A file that came with a form. */
export interface SentFile {
  type: string;
  content: Buffer;
}

/** A form's fields become the body: texts as they are, files read into memory. */
export function acceptForms(api: FastifyInstance): void {
  api.addContentTypeParser<Buffer>('multipart/form-data', { parseAs: 'buffer' }, readForm);
}

async function readForm({ headers }: FastifyRequest, body: Buffer): Promise<Record<string, string | SentFile>> {
  const form = new Response(new Uint8Array(body), { headers: { 'content-type': String(headers['content-type']) } });
  const fields = await form.formData().catch(() => {
    throw Object.assign(new Error('The form is incomplete.'), { statusCode: 400 });
  });
  const read = [...fields].map(async ([name, value]) => [name, await readField(value)] as const);
  return Object.fromEntries(await Promise.all(read));
}

async function readField(value: FormDataEntryValue): Promise<string | SentFile> {
  if (typeof value === 'string') return value;
  return { type: value.type, content: Buffer.from(await value.arrayBuffer()) };
}
