import { expect, type Page } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import type { DemoUser } from './log-in.ts';

export type CallApi = <Answer>(method: string, path: string, body?: object) => Promise<Answer>;

/**
 * Calls the server past the interface: as whoever is logged in on a page, or as a
 * demonstration user in a company. A refusal fails the test.
 */
export async function apiAs(user: Page | DemoUser, server: string, company = mercado): Promise<CallApi> {
  const headers: Record<string, string> = {};
  const call = apiWithoutLogin(server, headers);
  const { token, companyId = company }: Session =
    typeof user === 'string'
      ? await call('POST', '/auth/login', { nome_usuario: user, senha: 'demo1234' })
      : await user.evaluate(() => ({ token: localStorage.token, companyId: localStorage.companyId }));
  Object.assign(headers, { authorization: `Bearer ${token}`, 'x-company-id': companyId });
  return call;
}

/** As the business's own customers call it. */
export function apiWithoutLogin(server: string, headers: Record<string, string> = {}): CallApi {
  return async (method, path, body) => {
    const answer = await fetch(`${server}/api${path}`, {
      method,
      headers: body ? { ...headers, 'content-type': 'application/json' } : headers,
      body: JSON.stringify(body),
    });
    const text = await answer.text();
    expect(answer.ok, `${method} ${path}: ${text}`).toBe(true);
    return text && JSON.parse(text);
  };
}

interface Session {
  token: string;
  companyId?: string;
}
