/*
 * Runs the offline handlers of the cash register against a test station with local tables and a
 * queue, and follows whole shifts through them. Each test sets the faked clock with `at`, calls
 * handlers through `asker`, and reads the effect back from other handlers or from the queue. Most
 * times are written in UTC while days are counted in São Paulo, three hours behind, so a moment's
 * day can differ from the date in its text. The helpers at the end build sale, payment and status
 * rows that refer to each other.
 */
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { type OfflineStation, test } from '../../../../../testing/offline-station.ts';
import { toCentavos } from '../../money.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import {
  abrirCaixaOffline,
  continuarCaixaOffline,
  fecharCaixaOffline,
  listarMovimentosCaixaOffline,
  registrarEntradaCaixaOffline,
  registrarSaidaCaixaOffline,
  resumoCaixaOffline,
  statusCaixaOffline,
} from './cash-register.ts';

/**
 * Ana acts under the account `dono` but has a collaborator id of her own, which separates her
 * register once the mode is colaborador.
 */
const ana = { id: 'ana', nome: 'Ana', papel: 'atendente', usuario_id: 'dono', colaborador_id: 'colab-ana' };
const dono = { id: 'dono', nome: 'Dona Rita', papel: 'proprietario' };

// Only Date is faked, so timers keep running and asynchronous work isn't held up. The clock stands
// still between two calls of `at`.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

test('a register is opened, confirmed each day and closed, and the server learns of each step', async ({ station }) => {
  const ask = asker(station);
  const status = () => ask(statusCaixaOffline);
  expect(await status()).toEqual({ status: 'fechado', precisaConfirmar: false, ultimoCaixa: null });

  at('2024-05-10T15:00:00.000Z');
  const opened = await ask(abrirCaixaOffline, { valor: '50.5', offline_id: 'abertura-1' });
  expect(opened).toMatchObject({ id: 'abertura-1', offline_id: 'abertura-1', valor: 50.5, colaborador_id: null });
  expect(await status()).toMatchObject({ status: 'aberto', precisaConfirmar: false, ultimoCaixa: { valor: 50.5 } });

  // This is 04:59:59 in São Paulo. Until five in the morning the night still belongs to the day
  // before; one second later the register has to be confirmed.
  at('2024-05-11T07:59:59.000Z');
  expect(await status(), 'a bar is still at work').toMatchObject({ precisaConfirmar: false });
  at('2024-05-11T08:00:00.000Z');
  expect(await status()).toMatchObject({ status: 'aberto', precisaConfirmar: true });
  // An unknown id is answered with ok but saves nothing, which is why the queue below holds a
  // single caixa_continuar.
  expect(await ask(continuarCaixaOffline, {}, '/caixa/continuar/outro')).toMatchObject({ ok: true });
  const continued = await ask(continuarCaixaOffline, {}, '/caixa/continuar/abertura-1');
  expect(continued).toEqual({ ok: true, continuar_uso_date: '2024-05-11' });
  expect(await status()).toMatchObject({ precisaConfirmar: false, ultimoCaixa: { dataAbertura: '2024-05-10' } });

  // Half past midnight on 12 May in São Paulo: the confirmation for 11 May still covers the night.
  at('2024-05-12T03:30:00.000Z');
  expect(await status()).toMatchObject({ precisaConfirmar: false });
  await ask(fecharCaixaOffline, { valor: 80 });
  expect(await status()).toMatchObject({ status: 'fechado', precisaConfirmar: false });
  const queued = await station.queued();
  expect(queued.map(({ tipo }) => tipo)).toEqual(['caixa_abertura', 'caixa_continuar', 'caixa_fechamento']);
  // The queued payload equals the row that the handler answered with, so the server learns of the
  // same opening as the screen.
  expect(queued[0]).toMatchObject({
    referencia_tabela: 'movimentos_caixa',
    referencia_id: 'abertura-1',
    payload: opened,
    usuario_id: 'dono',
    empresa_id: 'loja',
  });
});

test('a register opens also on a clock that fell back', async ({ station }) => {
  const ask = asker(station);
  at('2026-03-10T22:00:00Z');
  await ask(abrirCaixaOffline, {});
  await ask(fecharCaixaOffline, {});
  // The clock now lies 23 years before the last closing. The opening is dated one millisecond
  // after that closing instead, so it still comes last and counts as open.
  at('2003-01-03T05:25:00Z');
  await ask(abrirCaixaOffline, { valor: 50 });
  expect(await ask(statusCaixaOffline)).toMatchObject({ status: 'aberto', precisaConfirmar: false });
  await ask(fecharCaixaOffline, {});
  expect(await ask(statusCaixaOffline)).toMatchObject({ status: 'fechado' });
});

test("a company's register is everybody's, else each user has their own", async ({ station }) => {
  const ask = asker(station);
  const statusOf = async (user: typeof ana | typeof dono) => {
    station.logIn(user);
    return (await ask(statusCaixaOffline)).status;
  };
  station.logIn(ana);
  await ask(abrirCaixaOffline, {});
  // No mode is stored yet, so the register belongs to the company and Ana's opening is open for
  // dono too.
  expect([await statusOf(ana), await statusOf(dono)]).toEqual(['aberto', 'aberto']);

  // The mode is read without regard to capitals. Under it the opening above, saved without a
  // collaborator id, counts as dono's and no longer as Ana's.
  await station.save({ empresa: [{ id: 'loja', modo_caixa: 'Colaborador' }] });
  expect([await statusOf(ana), await statusOf(dono)]).toEqual(['fechado', 'aberto']);
  at('2030-01-01T12:00:00Z');
  // `statusOf(dono)` ran last and left dono logged in, so this closes dono's register and not
  // Ana's.
  await ask(fecharCaixaOffline, {});
  station.logIn(ana);
  await ask(abrirCaixaOffline, {});
  await ask(registrarSaidaCaixaOffline, { valor: 10 });
  at('2030-01-01T13:00:00Z');
  expect(await ask(resumoCaixaOffline)).toMatchObject({ totalSaidas: 10, responsavelVendaId: 'colab-ana' });
  expect([await statusOf(ana), await statusOf(dono)]).toEqual(['aberto', 'fechado']);
  // The line above left dono logged in again, and Ana's withdrawal of 10 isn't part of that
  // register.
  expect(await ask(listarMovimentosCaixaOffline)).toEqual([]);
});

test('cash put in and taken out is listed by day, by shift and by time', async ({ station }) => {
  const ask = asker(station);
  at('2024-05-09T15:00:00.000Z');
  await ask(abrirCaixaOffline, {});
  // The clock hasn't moved since the opening, so this entry is dated one millisecond later and
  // keeps its place behind it.
  await ask(registrarEntradaCaixaOffline, { valor: 5 });
  at('2024-05-10T15:00:00.000Z');
  await ask(registrarSaidaCaixaOffline, { valor: 2.5, observacoes: 'gelo' });

  const values = async (params: object) => (await ask(listarMovimentosCaixaOffline, params)).map(({ valor }) => valor);
  // Without parameters the list covers today's calendar day: the entry of 9 May is left out
  // although its shift is still open.
  expect(await ask(listarMovimentosCaixaOffline)).toMatchObject([
    {
      usuarioId: 'dono',
      tipo: 'saida',
      valor: 2.5,
      observacoes: 'gelo',
      criadoEm: expect.stringMatching(/^10\/05\/2024 /),
    },
  ]);
  // A date picks the part of a shift on that day. 8 May lies before the opening, has no shift and
  // gives an empty list.
  expect(await values({ date: '2024-05-09' })).toEqual([5]);
  expect(await values({ date: '2024-05-08' })).toEqual([]);
  // Noon at -03:00 is 15:00 UTC, when the register was opened. The end is the exact time of the
  // withdrawal, which shows that it is included.
  expect(await values({ inicio: '2024-05-09T12:00:00-03:00', fim: '2024-05-10T15:00:00.000Z' })).toEqual([5, 2.5]);
});

test('the summary adds up what the shift took in', async ({ station }) => {
  const ask = asker(station);
  at('2024-05-10T11:00:00.000Z');
  await ask(abrirCaixaOffline, { valor: 100 });
  // m2 names no zone and is read as São Paulo time, 13:00 UTC; read as UTC it would lie before the
  // opening at 11:00 and be missed. m3 belongs to a customer who isn't in the company's table and
  // is left out.
  await station.save({
    clientes: [{ id: 'maria', empresa_id: 'loja' }],
    sistema_forma_pagamento: [{ id: 'f1', codigo: 'dinheiro', nome: 'Dinheiro', icon_classe: 'fa-money' }],
    movimentos_cliente: [
      { id: 'm1', cliente_id: 'maria', tipo: 'abatimento', valor: 1000, registrado_em: '2024-05-10T12:00:00Z' },
      { id: 'm2', cliente_id: 'maria', tipo: 'abatimento', valor: 500, registrado_em: '2024-05-10 10:00:00' },
      { id: 'm3', cliente_id: 'alheio', tipo: 'abatimento', valor: 500, registrado_em: '2024-05-10T12:00:00Z' },
    ],
    movimentos_credito_cliente: [
      { id: 'c1', cliente_id: 'maria', tipo: 'recarga', valor_centavos: 2000, criado_em: '2024-05-10T12:00:00Z' },
    ],
    ...salesPaidWith({
      cash: [['dinheiro', 10, 'aprovado']],
      card: [['credito', 20.1, 'aprovado', 30]],
      half: [
        ['dinheiro', 5, 'aprovado'],
        ['prazo', 5, 'pendente'],
      ],
      credit: [['prazo', 7, 'pendente']],
      prepaid: [['pre_pago', 3, 'aprovado']],
      refunded: [['dinheiro', 50, 'estornado']],
      cancelled: [['dinheiro', 60, 'cancelado']],
      withoutPayments: [],
    }),
  });
  await station.save(soldEarlierAndGivenBackBy('pix', 400));
  at('2024-05-10T14:00:00.000Z');

  // Sales total 10 + 20.10 + 5, less the 4 given back by pix: 31.10. The sales on prazo count
  // whole, 10 for the half-paid one and 7 for the other, which makes 17, while the list by method
  // holds only the 7 for prazo.
  expect(await ask(resumoCaixaOffline)).toMatchObject({
    data: '10/05/2024',
    periodo: { inicio: '2024-05-10T11:00:00.000Z', fim: '2024-05-10T14:00:00.000Z' },
    valorAbertura: 100,
    quantidadeVendas: 4,
    totalVendas: 31.1,
    quantidadeVendasPrazo: 2,
    totalVendasPrazo: 17,
    vendasPorFormaPagamento: [
      { codigo: 'credito', nome: 'credito', icone: '', total: 20.1, quantidade: 1 },
      { codigo: 'dinheiro', nome: 'Dinheiro', icone: 'fa-money', total: 15, quantidade: 2 },
      { codigo: 'prazo', total: 7, quantidade: 1 },
      { codigo: 'pre_pago', total: 3, quantidade: 1 },
      { codigo: 'pix', total: -4, quantidade: 0 },
    ],
    recebimentosDeDividas: [{ tipo: 'abatimento', total: 15, quantidadeDeRecebimentos: 2 }],
    cargasCredito: 20,
    totalTaxas: 0.3,
  });
});

test("a day's summary covers the part of the shift that lies on it", async ({ station }) => {
  const ask = asker(station);
  at('2024-05-09T15:00:00.000Z');
  await ask(abrirCaixaOffline, { valor: 100 });
  at('2024-05-10T15:00:00.000Z');
  await ask(fecharCaixaOffline, {});

  // Five in the morning in São Paulo, where one day's part of the shift ends and the next begins.
  const nightEnd = '2024-05-10T08:00:00.000Z';
  const periodOf = async (date: string) => {
    const { data, periodo } = await ask(resumoCaixaOffline, { date });
    return [data, periodo.inicio, periodo.fim];
  };
  // A day before the opening or after the closing has no shift: the summary keeps the requested
  // date and has null for both bounds.
  expect(await periodOf('2024-05-08')).toEqual(['2024-05-08', null, null]);
  expect(await periodOf('2024-05-09')).toEqual(['2024-05-09', '2024-05-09T15:00:00.000Z', nightEnd]);
  expect(await periodOf('2024-05-10')).toEqual(['2024-05-10', nightEnd, '2024-05-10T15:00:00.000Z']);
  expect(await periodOf('2024-05-11')).toEqual(['2024-05-11', null, null]);
});

function at(time: string): void {
  vi.setSystemTime(time);
}

/**
 * Binds the station's bridge and company, so a test names just the handler, its input and, where
 * an id is read from it, the path. The input is cast, so a misspelt field passes the type check.
 */
function asker({ bridge, companyId }: OfflineStation) {
  return async <Input, Answer>(handler: OfflineHandler<Input, Answer>, input = {}, path = ''): Promise<Answer> =>
    handler(bridge, companyId, input as Input, path);
}

/**
 * The payment keeps its full value, and its movements tell when money came and went: 400 on 2 May
 * and -400 on 10 May. The change time of the sale has to lie in the shift, since its creation time
 * alone wouldn't bring it into the summary.
 */
function soldEarlierAndGivenBackBy(metodo: string, valor_centavos: number) {
  const [criado_em, atualizado_em] = ['2024-05-02T12:00:00.000Z', '2024-05-10T13:00:00.000Z'];
  const movimentos = [
    { criado_em, valor_centavos, taxa_centavos: 0 },
    { criado_em: atualizado_em, valor_centavos: -valor_centavos, taxa_centavos: 0 },
  ];
  return {
    vendas: [{ id: 'earlier', empresa_id: 'loja', total_centavos: valor_centavos, criado_em, atualizado_em }],
    usuario_pagamentos_venda: [
      { id: 'p', venda_id: 'earlier', empresa_id: 'loja', metodo, valor_centavos, movimentos },
    ],
  };
}

/**
 * The amount is in reais but the fee in centavos: 20.1 with 30 stands for 2010 and 30 centavos.
 */
type Payment = [metodo: string, reais: number, status: string, taxaCentavos?: number];

function salesPaidWith(payments: Record<string, Payment[]>) {
  const criado_em = '2024-05-10T12:00:00.000Z';
  const rows = Object.entries(payments).flatMap(([venda_id, list]) =>
    list.map(([metodo, reais, status, taxa_centavos = 0], i) => {
      // Numbered within the sale, as half-0 and half-1, so that each status can point to its own
      // payment.
      const pagamento_id = `${venda_id}-${i}`;
      const valor_centavos = toCentavos(reais);
      return {
        pagamento: { id: pagamento_id, venda_id, empresa_id: 'loja', metodo, valor_centavos, taxa_centavos },
        status: { id: pagamento_id, pagamento_id, status, criado_em },
      };
    }),
  );
  // Adds up payments of whatever status, so a refunded or cancelled sale keeps its full total and
  // only the status tells it apart.
  const total = (venda_id: string) =>
    rows.reduce((sum, { pagamento }) => sum + (pagamento.venda_id === venda_id ? pagamento.valor_centavos : 0), 0);
  // Sales come from the keys and not from the payment rows, or the sale without payments would be
  // missing.
  return {
    vendas: Object.keys(payments).map((id) => ({ id, empresa_id: 'loja', total_centavos: total(id), criado_em })),
    usuario_pagamentos_venda: rows.map(({ pagamento }) => pagamento),
    pagamento_status: rows.map(({ status }) => status),
  };
}
