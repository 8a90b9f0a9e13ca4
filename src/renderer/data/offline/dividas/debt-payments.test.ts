/*
 * Follows debts on credit sales through the API client, with the offline routes connected and a
 * local station behind them. Each test saves a sale with a down payment and an open debt, pays
 * through the route, and then checks what other routes and the queue make of it. The clock is set
 * by hand, because late charges, receipts and register shifts all depend on the time.
 */
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import * as offlineRouting from '../offline-routing.ts';

beforeEach(() => {
  connectClient(offlineRouting);
  // Faking just Date leaves real timers running, so the asynchronous work of the station can
  // finish.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.setSystemTime('2025-03-05T15:00:00.000Z');
});
afterEach(() => void vi.useRealTimers());

/**
 * Spread into the stored rows, as the offline reads go by company.
 */
const inShop = { empresa_id: 'loja' };
const soldAt = '2025-02-01T12:00:00.000Z';
/** Three days late: 10,000 centavos have become 10,500. */
const terms = { prazo_pagamento: '2025-03-01', juros_dia_percentual: 1, multa_percentual: 2, dias_carencia: 1 };

// Goes through the whole life of a debt: refused amounts, a part payment, the new debt, a repeated
// request and the final settlement.
test('a debt paid in part goes on with a new due date, until it is settled', async ({ station }) => {
  await sellOnCredit(station);
  // From 1 to 5 March are four days, less one of grace. Interest is 3 × 1% of 100.00, the fine 2%,
  // so 105.00 is owed.
  expect(await pending()).toMatchObject([{ valorPendente: 105, valorJuros: 3, valorMulta: 2, diasAtraso: 3 }]);
  await expect(pay({ valor_centavos: 0 })).rejects.toThrow('O valor do abatimento deve ser maior que zero.');
  // This would leave 6 centavos of the 10,500, which is still a part payment and needs a date.
  await expect(pay({ valor_centavos: 10_494 })).rejects.toThrow('Nova data de vencimento e obrigatoria');

  const part = { valor_centavos: 4000, metodo: 'pix', prazo_pagamento: '2025-04-01', pagamento_id: 'prazo' };
  const first = await pay({ ...part, offline_id: 'abatimento-1' });
  // The total received is 5,000 from the down payment plus 4,000 now. The down payment counts
  // without its change, though 6,000 were handed over.
  expect(first).toEqual({
    offline: true,
    venda_id: 'v',
    numero_venda: '7',
    pagamento_id: 'abatimento-1',
    valor_abatido_centavos: 4000,
    total_venda: 15_000,
    recebido_total: 9000,
    valor_restante: 6500,
    valor_juros_centavos: 300,
    valor_multa_centavos: 200,
    total_atualizado_centavos: 10_500,
    metodo: 'pix',
    quitado: false,
  });
  expect(await receipt()).toMatchObject({
    cliente_nome: 'Maria',
    pago_em: '2025-03-05T15:00:00.000Z',
    ...sharedWithReceipt(first),
    valor_juros_centavos: 300,
  });
  // The new debt of 65.00 is not late, so its updated and original amounts are the same. The old
  // debt stays in the list as 'aprovado', without being owed.
  const [open] = await pending();
  expect(open).toMatchObject({ valorPendente: 65, valorPendenteOriginal: 65, valorTotal: 150, quantidadeItens: 1 });
  expect(open.pagamentos).toMatchObject([
    { metodo: 'dinheiro', recebido: 50, saldo: 0 },
    { id: 'prazo', status: 'aprovado' },
    { id: 'abatimento-1', recebido: 40, status: 'aprovado' },
    { saldo: 65, prazoPagamento: '2025-04-01', jurosDiaPercentual: 1, multaPercentual: 2, diasCarencia: 1 },
  ]);
  // The request names the debt that was just closed. It must fail and not fall on the new one, or
  // a repeated click would pay twice.
  await expect(pay(part)).rejects.toThrow('Nenhum pagamento pendente encontrado para esta venda.');

  vi.setSystemTime('2025-03-06T15:00:00.000Z');
  // Three centavos short of 6,500 still settles the debt, unlike the six above.
  const last = await pay({ valor_centavos: 6497, metodo: 'dinheiro', pagamento_id: open.pagamentos[3].id });
  // 5,000 + 4,000 + 6,497 is more than the sale's 15,000, because late charges are received as
  // well.
  expect(last).toMatchObject({ valor_restante: 0, quitado: true, recebido_total: 15_497 });
  // The receipt is worked out from the stored rows, where 6,497 is the whole amount of the last
  // payment.
  expect(await receipt()).toMatchObject(sharedWithReceipt({ ...last, total_atualizado_centavos: 6497 }));
  expect(await pending()).toEqual([]);
  // The down payment is listed too, while the closed debt 'prazo' is absent, since no money was
  // received on it.
  expect((await apiClient.get('/clientes/maria/abatimentos')).data).toMatchObject([
    { vendaId: 'v', numero_venda: '7', valor: 64.97, metodo: 'dinheiro' },
    { id: 'abatimento-1', valor: 40 },
    { valor: 50, metodo: 'dinheiro' },
  ]);

  // The queue keeps the amount and due date as they were sent, under the same offline_id that
  // names the local payment.
  expect((await station.queued())[0]).toMatchObject({
    tipo: 'venda_abater',
    referencia_tabela: 'vendas',
    referencia_id: 'v',
    payload: { ...part, vendaId: 'v', offline_id: 'abatimento-1' },
  });
});

// No new due date is sent, as the named installment is paid in full. The 10,000 left are the other
// installment without its late charges.
test('one paid installment leaves the others open, and is queued with its due date', async ({ station }) => {
  await sellOnCredit(station);
  await station.save(onCredit('segunda', { valor_centavos: 3000, prazo_pagamento: '2025-04-01' }));
  const paid = await pay({ valor_centavos: 3000, metodo: 'pix', pagamento_id: 'segunda' });
  expect(paid).toMatchObject({ valor_restante: 10_000, quitado: false });
  expect(await receipt()).toMatchObject(sharedWithReceipt(paid));
  expect(await station.queued()).toMatchObject([{ payload: { vencimento_parcela: '2025-04-01' } }]);
});

test('money received for debts is in the register, while credit that paid one is only spent', async ({ station }) => {
  // The register opens before the payments but long after the sale, so the sale itself is not part
  // of this shift.
  vi.setSystemTime('2025-03-05T14:00:00.000Z');
  await apiClient.post('/caixa/abertura', { valor: 10 });
  vi.setSystemTime('2025-03-05T15:00:00.000Z');
  await sellOnCredit(station);
  await pay({ valor_centavos: 1000, metodo: 'pre_pago', prazo_pagamento: '2025-04-01' });
  const payment_amounts = { dinheiro: '30.00', pre_pago: '10.00' };
  await pay({ valor_centavos: 2000, metodo: 'pagamento_misto', payment_amounts, prazo_pagamento: '2025-04-01' });

  // Of 5,000 in credit, 1,000 went to the first payment and 500 to the second, a quarter of its
  // 2,000.
  expect((await station.rows('clientes'))[0]).toMatchObject({ saldo_credito_centavos: 3500 });
  vi.setSystemTime('2025-03-05T16:00:00.000Z');
  const { data: summary } = await apiClient.get('/caixa/resumo');
  // Just the 15.00 in cash count as received. The payment made wholly with credit is not even
  // counted as a receipt.
  expect(summary).toMatchObject({
    totalVendas: 0,
    recebimentosDeDividas: [{ tipo: 'abatimento', total: 15, quantidadeDeRecebimentos: 1 }],
  });
});

// Sale and debt payment fall in one shift here, so the 40.00 could show up both among the sale's
// payments and among the debts received.
test('a debt paid in the shift of its sale counts once', async ({ station }) => {
  vi.setSystemTime('2025-02-01T11:00:00.000Z');
  await apiClient.post('/caixa/abertura', { valor: 10 });
  await sellOnCredit(station);
  vi.setSystemTime('2025-02-01T13:00:00.000Z');
  await pay({ valor_centavos: 4000, metodo: 'dinheiro', prazo_pagamento: '2025-04-01' });
  vi.setSystemTime('2025-02-01T14:00:00.000Z');
  expect((await apiClient.get('/caixa/resumo')).data).toMatchObject({
    vendasPorFormaPagamento: [{ codigo: 'dinheiro', total: 50 }],
    recebimentosDeDividas: [{ total: 40 }],
  });
});

async function pay(body: object) {
  return (await apiClient.post('/vendas/v/abatimento', body)).data;
}

async function pending() {
  return (await apiClient.get('/vendas/pending/maria')).data;
}

/**
 * The clock stands still between paying and asking, so this moment is exactly the payment's
 * pago_em.
 */
async function receipt() {
  return (await apiClient.get('/vendas/v/abatimento-recibo', { params: { momento: new Date().toISOString() } })).data;
}

/**
 * Picks the totals that the answer to a payment and its receipt must agree on.
 */
function sharedWithReceipt(paid: Record<string, unknown>) {
  const { valor_abatido_centavos, total_atualizado_centavos, recebido_total, valor_restante, quitado } = paid;
  return { valor_abatido_centavos, total_atualizado_centavos, recebido_total, valor_restante, quitado };
}

/** 150.00, of which 50.00 were paid in cash, with change. */
async function sellOnCredit(station: OfflineStation): Promise<void> {
  // The second item is part of a combo and is not counted, which is why quantidadeItens is 1.
  await station.save({
    clientes: [{ id: 'maria', ...inShop, nome: 'Maria', saldo_credito_centavos: 5000 }],
    vendas: [
      {
        id: 'v',
        ...inShop,
        numero_venda: '7',
        cliente_id: 'maria',
        total_centavos: 15_000,
        criado_em: soldAt,
      },
    ],
    itens_venda: [
      { id: 'i1', venda_id: 'v', combo_item: 0 },
      { id: 'i2', venda_id: 'v', combo_item: 1 },
    ],
    usuario_pagamentos_venda: [
      {
        id: 'entrada',
        ...inShop,
        venda_id: 'v',
        metodo: 'dinheiro',
        valor_centavos: 5000,
        recebido_centavos: 6000,
        pago_em: soldAt,
        criado_em: soldAt,
      },
    ],
    pagamento_status: [{ id: 's-entrada', pagamento_id: 'entrada', status: 'aprovado', criado_em: soldAt }],
  });
  await station.save(onCredit('prazo', { valor_centavos: 10_000, ...terms }));
}

/**
 * The given fields come last, so a test can replace any default. The 'pendente' status is what
 * makes the payment open.
 */
function onCredit(id: string, payment: object) {
  const open = { id, ...inShop, venda_id: 'v', metodo: 'prazo', recebido_centavos: 0, criado_em: soldAt, ...payment };
  return {
    usuario_pagamentos_venda: [open],
    pagamento_status: [{ id: `s-${id}`, pagamento_id: id, status: 'pendente', criado_em: soldAt }],
  };
}
