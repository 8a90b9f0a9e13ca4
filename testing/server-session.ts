import type { FastifyInstance, InjectOptions } from 'fastify';
import { mercado } from '../server/demo/empresas.ts';

/** For tests: the calls of a demonstration user, with the status and the body of their answers. */
export async function logIn(app: FastifyInstance, nome_usuario: string, companyId: string = mercado) {
  const login = { nome_usuario, senha: 'demo1234', clientDeviceId: `estacao-de-${nome_usuario}` };
  const { token } = (await app.inject({ method: 'POST', url: '/api/auth/login', payload: login })).json();
  const headers = { authorization: `Bearer ${token}`, 'x-company-id': companyId };

  return async (
    method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE',
    path: string,
    payload?: InjectOptions['payload'],
  ) => {
    const answer = await app.inject({ method, url: `/api${path}`, headers, ...(payload && { payload }) });
    return { status: answer.statusCode, body: answer.body ? answer.json() : undefined };
  };
}
