import { createHmac, timingSafeEqual } from 'node:crypto';

interface TokenContent {
  sessao: string;
  /** In milliseconds. */
  exp: number;
}

const header = encode({ alg: 'HS256', typ: 'JWT' });

/** A JWT: header, content and signature, joined by dots. */
export function signToken({ sessao, exp }: TokenContent, key: string): string {
  const signed = `${header}.${encode({ sid: sessao, exp: Math.floor(exp / 1000) })}`;
  return `${signed}.${signature(signed, key).toString('base64url')}`;
}

/** The content of a token that was signed with this key, expired or not. */
export function readToken(token: string, key: string): TokenContent | undefined {
  const [head, content, signed] = token.split('.');
  if (head !== header || !content || !signed) return undefined;
  const given = Buffer.from(signed, 'base64url');
  const expected = signature(`${head}.${content}`, key);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;

  const { sid, exp } = JSON.parse(Buffer.from(content, 'base64url').toString());
  return { sessao: sid, exp: exp * 1000 };
}

function encode(value: object): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

function signature(text: string, key: string): Buffer {
  return createHmac('sha256', key).update(text).digest();
}
