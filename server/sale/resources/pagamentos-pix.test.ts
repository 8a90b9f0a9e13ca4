/*
 * Takes a PIX charge from its creation to the company's wallet over HTTP, and checks which charges
 * are refused. One server serves all tests here, so the balance is compared with its value before
 * the charge.
 */
import { afterAll, expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { demoEmpresa } from '../../demo/empresas.ts';

const app = createDemoServer();
afterAll(() => app.close());

const charges = '/pagamentos/checkout-online/pix';
const cobranca = {
  origem_tipo: 'venda_pdv',
  origem_id: 'novo:1',
  origem_nome: 'a venda',
  valor_centavos: 1250,
  cliente: { id: null, nome: 'Consumidor Final', cpf_cnpj: '90010090851', telefone: null, email: null },
};

test('a charge waits until it is confirmed, and reaches the wallet once', async () => {
  const owner = await logIn(app, 'demo');
  const balance = async () => (await owner('GET', '/empresa/carteira/resumo')).body.saldo_disponivel_centavos;
  const before = await balance();

  const { body: created } = await owner('POST', charges, cobranca);
  expect(created).toMatchObject({ status_pagamento: 'pendente', sandbox_confirmavel: true });
  // In the code, `540512.50` is field 54 with a length of 05 and the amount 12.50, made from 1250
  // centavos. The four hex digits after `6304` are the checksum.
  expect(created.pix_copia_cola).toMatch(/^000201.*540512\.50.*6304[0-9A-F]{4}$/);
  const charge = `${charges}/${created.gateway_payment_id}`;
  expect((await owner('POST', `${charge}/verificar`)).body).toEqual({ status_pagamento: 'pendente' });

  await owner('POST', `${charge}/confirmar-sandbox`);
  // Confirmed twice on purpose: the balance below may rise by 1250 once, not by 2500.
  await owner('POST', `${charge}/confirmar-sandbox`);
  expect((await owner('POST', `${charge}/verificar`)).body).toMatchObject({
    status_pagamento: 'pago',
    pagamento_venda: { metodo: 'pix_online', valor_centavos: 1250, troco_centavos: 0 },
  });
  expect(await balance()).toBe(before + 1250);

  const otherCompany = await logIn(app, 'demo', demoEmpresa('oficina'));
  // Another company can't find the charge even with its id, though the same owner is logged in.
  expect((await otherCompany('POST', `${charge}/verificar`)).status).toBe(404);
  expect((await otherCompany('POST', charges, cobranca)).body.erro).toBe('PIX_ONLINE_INATIVO');
});

// Each case replaces one field of a valid charge. The last one puts fourteen digits where a CPF
// has eleven.
test.each([
  [{ valor_centavos: 0 }, 'VALOR_INVALIDO'],
  [{ origem_tipo: 'outra' }, 'ORIGEM_INVALIDA'],
  [{ cliente: { ...cobranca.cliente, cpf_cnpj: '90410827000166' } }, 'CPF_INVALIDO'],
])('a charge with %o is refused', async (wrong, erro) => {
  const cashier = await logIn(app, 'caixa');
  expect((await cashier('POST', charges, { ...cobranca, ...wrong })).body.erro).toBe(erro);
});
