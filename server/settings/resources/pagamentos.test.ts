/*
 * Checks that a switched-off payment form keeps its fee and leaves the default list, that an
 * online form waits for the company's verification, and that a cashier may switch nothing. The
 * forms are read back through the API after each change.
 */
import { expect, test, vi } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoEmpresa } from '../../demo/empresas.ts';

test('payment forms are switched per company, online ones after its verification', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo', demoEmpresa('oficina'));
  const forms = async (query = '') => (await owner('GET', `/pagamentos/formas${query}`)).body;
  // The default list leaves out inactive forms, so a lookup by code has to ask for them with
  // todas=1.
  const byCode = async (codigo: string) =>
    (await forms('?todas=1')).find((forma: { codigo: string }) => forma.codigo === codigo);

  const pix = await byCode('pix');
  await owner('POST', '/pagamentos/ativar', { formaPagamentoId: pix.id, taxa_mensal: 0.99, taxa_mensal_tipo: 'fixo' });
  // Sends no fee: the 0.99 expected next must come from what the activation stored.
  await owner('POST', '/pagamentos/desativar', { formaPagamentoId: pix.id });
  expect(await byCode('pix')).toMatchObject({ ativo: false, taxa_mensal: 0.99, taxa_mensal_tipo: 'fixo' });
  expect(await forms()).not.toContainEqual(expect.objectContaining({ codigo: 'pix' }));

  const { id } = await byCode('pix_online');
  const switchOn = () => owner('POST', '/pagamentos/ativar-online', { formaPagamentoId: id });
  expect((await switchOn()).body.erro).toBe('EMPRESA_NAO_VERIFICADA');
  await owner('POST', '/empresa/verificacao/iniciar');
  // Having started the verification isn't enough; it has to be approved first.
  expect((await switchOn()).body.erro).toBe('EMPRESA_NAO_VERIFICADA');
  // Moves the clock a minute ahead, by which time the test mode reports the approval, without a
  // real wait.
  vi.useFakeTimers({ now: Date.now() + 60_000, toFake: ['Date'] });
  expect((await owner('GET', '/empresa/verificacao/status')).body.aprovacao_asaas).toBe('aprovado');
  expect((await switchOn()).status).toBe(204);
  expect(await forms()).toContainEqual(expect.objectContaining({ codigo: 'pix_online', ativo_online: true }));

  const cashier = await logIn(app, 'caixa');
  expect((await cashier('POST', '/pagamentos/desativar', { formaPagamentoId: pix.id })).body.erro).toBe(
    'PERMISSAO_NEGADA',
  );
  vi.useRealTimers();
  await app.close();
});
