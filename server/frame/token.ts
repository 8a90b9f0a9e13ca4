import { createHmac, timingSafeEqual } from 'node:crypto';

const header = encode({ alg: 'HS256', typ: 'JWT' });

/** A JWT that names a session: header, content and signature, joined by dots. */
export function signToken(sessao: string, key: string): string {
  const signed = `${header}.${encode({ sid: sessao })}`;
  return `${signed}.${signature(signed, key).toString('base64url')}`;
}

/** The session that a token names, if it was signed with this key. */
export function readToken(token: string, key: string): string | undefined {
  const [head, content, signed] = token.split('.');
  if (head !== header || !content || !signed) return undefined;
  const given = Buffer.from(signed, 'base64url');
  const expected = signature(`${head}.${content}`, key);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;

  return JSON.parse(Buffer.from(content, 'base64url').toString()).sid;
}

function encode(value: object): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

function signature(text: string, key: string): Buffer {
  return createHmac('sha256', key).update(text).digest();
}
