/*
 * Tests the fiscal settings over HTTP as the demo owner: what a save keeps, refuses and hides, and
 * how a certificate is accepted or turned down. Each test starts with a fresh server and login.
 */
import { readFileSync } from 'node:fs';
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { testCertificate } from '../../../testing/test-certificate.ts';
import { mercado } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo');
});

afterEach(() => {
  vi.useRealTimers();
  return app.close();
});

test('a save keeps what it leaves out, shares the regime with the company, and never shows the CSC', async () => {
  // Four characters nine times make the 36 that the rule for the code demands.
  const csc_codigo = 'A5F3'.repeat(9);
  expect((await owner('GET', '/fiscal')).status).toBe(404);
  await owner('POST', '/fiscal', { serie_nfce: '7', serie_nfce_reserva: '2', csc_codigo });
  // Leaves serie_nfce out, so '7' must survive, and clears the reserve. The expiry sent along must
  // be ignored, or anyone could claim an active certificate without a file.
  await owner('POST', '/fiscal', { regime_tributario: 'mei', serie_nfce_reserva: '', certificado_validade: '2099' });
  // The series is wrong, so the valid regime beside it must not be saved either: it is still 'mei'
  // below.
  expect((await owner('POST', '/fiscal', { serie_nfce: 'x', regime_tributario: 'lucro_real' })).status).toBe(400);

  const { body } = await owner('GET', '/fiscal');
  expect(body).toMatchObject({ serie_nfce: '7', serie_nfce_reserva: '', certificado_a1_ativo: false });
  expect(body.csc_codigo_encrypted).toBeTruthy();
  expect(JSON.stringify(body)).not.toMatch(/A5F3A5F3|hash/);
  expect((await owner('GET', `/empresa/${mercado}`)).body.regime_tributario).toBe('mei');

  const cashier = await logIn(app, 'caixa');
  expect((await cashier('POST', '/fiscal', { serie_nfce: '8' })).status).toBe(403);
});

test('a certificate is opened with its password, and the test judges it', async () => {
  const file = readFileSync(testCertificate.path, 'base64');
  const send = async (certificado_base64: string, senha: string) =>
    (await owner('POST', '/fiscal/certificado', { certificado_base64, senha })).body;
  const judged = async () => (await owner('GET', '/fiscal/testar')).body.certificado;

  expect((await send(file, 'errada')).mensagem).toBe('Senha do certificado incorreta.');
  for (const other of [btoa('um texto'), '']) {
    expect((await send(other, 'x')).mensagem).toBe('O arquivo não é um certificado A1 válido.');
  }
  // The failed attempts stored nothing, so the test still only warns.
  expect((await judged()).status).toBe('alerta');
  await send(file, testCertificate.password);
  expect(await judged()).toMatchObject({ status: 'sucesso', detalhes: { validade: testCertificate.expiry } });

  // One day after the certificate's expiry. The owner logs in again under the moved clock before
  // sending the same file.
  vi.useFakeTimers({ now: new Date('2076-04-08T12:00:00Z'), toFake: ['Date'] });
  owner = await logIn(app, 'demo');
  expect((await send(file, testCertificate.password)).mensagem).toContain('venceu em 07/04/2076');
});
