/*
 * Takes appointments through their whole life over the API: booked, moved, filled with lines as a
 * comanda, turned into a sale, and opened again or deleted. An appointment and its comanda share
 * one id, while the sale has a venda_id of its own. Nearly all steps are the owner's; the last
 * test logs in a barber to see what is kept from him. Where a test pays by plain PIX, the register
 * has to be opened before the conversion.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { ComissaoAPagar } from '../../../src/renderer/staff/comissao-record.ts';
import { calculatePayment, registerPayment } from '../../../testing/commission-payment.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { barbearia } from '../../demo/empresas.ts';
import { demoServico } from '../../products/demo/barbearia.ts';
import { breno, icaro, tais } from '../../staff/demo/barbearia.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', barbearia);
});

// One test moves the date a day ahead, and this undoes it even if that test fails halfway.
afterEach(() => {
  vi.useRealTimers();
  return app.close();
});

/**
 * Does not look at the status, so a failed read shows up as a wrong body in the expectation that
 * uses it.
 */
const read = async (path: string) => (await owner('GET', path)).body;
/**
 * For steps that must succeed. The test stops at the step that failed, with the server's answer as
 * the message, and not at some later consequence.
 */
const send = async (path: string, body: object = {}, method: 'POST' | 'PATCH' | 'DELETE' = 'POST') => {
  const answer = await owner(method, path, body);
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  return answer.body;
};
/**
 * The counterpart of send: a request that succeeds fails the test here, and the code of the
 * refusal is returned for the caller to compare.
 */
const refusalOf = async (path: string, body: object, method: 'POST' | 'PATCH' | 'DELETE' = 'POST') => {
  const { status, body: refusal } = await owner(method, path, body);
  expect(status).toBeGreaterThanOrEqual(400);
  return refusal.erro;
};

/**
 * Fixed when the module loads, so it stays the same day even in the test that moves the clock.
 */
const nextWeek = addDays(todaySaoPaulo(), 8);
/**
 * Gives the id without asking the server; the company's id is all the context it is handed, hence
 * the cast.
 */
const servico = (nome: string) => demoServico({ companyId: barbearia } as never, nome);
const customer = async (nome: string) => (await read(`/clientes?search=${encodeURIComponent(nome)}`))[0];

/**
 * A valid body that the tests spread and change. The length is free: the same service is booked
 * for 45 minutes in one place and for 30 in another.
 */
async function booking(hora_agendamento_inicio: string, hora_agendamento_fim: string, data_agendamento = nextWeek) {
  return {
    cliente_id: (await customer('Amanda')).id,
    servico_id: servico('Corte Masculino'),
    colaborador_id: icaro,
    ...{ data_agendamento, hora_agendamento_inicio, hora_agendamento_fim },
    observacoes: null,
    status: 'confirmado',
    recorrencia: null as object | null,
    criar_notificacoes: false,
  };
}

test('a time is given once, and a series leaves out what is taken', async () => {
  const first = (await send('/agendamentos', await booking('10:00', '10:45'))).agendamentos[0];
  expect(first).toMatchObject({
    status: 'confirmado',
    valor: 45,
    cliente: { nome: 'Amanda Torres' },
    servico: { nome: 'Corte Masculino' },
    colaborador: { nome: 'Ícaro Bastos' },
  });
  // 10:30 falls into the 45 minutes just booked. The next one ends before it begins, which has a
  // refusal of its own.
  expect(await refusalOf('/agendamentos', await booking('10:30', '11:00'))).toBe('HORARIO_OCUPADO');
  expect(await refusalOf('/agendamentos', await booking('11:00', '10:30'))).toBe('HORARIO_INVALIDO');

  // The first of the three weeks meets the booking from 10:00 to 10:45, the other two are free.
  // The series is therefore not refused as a whole: two are created and one is reported as a
  // conflict.
  const ocorrencias = [0, 7, 14].map((days) => ({
    data_agendamento: addDays(nextWeek, days),
    hora_agendamento_inicio: '10:15',
    hora_agendamento_fim: '10:45',
  }));
  const recorrencia = { tipo: 'semanal', quantidade: 3, ocorrencias };
  const series = await send('/agendamentos', { ...(await booking('10:15', '10:45')), recorrencia });
  expect(series).toMatchObject({ recorrencia: true, criados: 2, conflitos: [{ data_agendamento: nextWeek }] });

  // Times are taken per member: the same move that Ícaro's calendar refuses is accepted once Taís
  // is named with it.
  const moved = { data_agendamento: nextWeek, hora_agendamento_inicio: '10:15', hora_agendamento_fim: '10:45' };
  const [, last] = series.agendamentos;
  expect(await refusalOf(`/agendamentos/${last.id}`, moved, 'PATCH')).toBe('HORARIO_OCUPADO');
  expect(await send(`/agendamentos/${last.id}`, { ...moved, colaborador_id: tais }, 'PATCH')).toMatchObject({
    colaborador: { nome: 'Taís Moreira' },
  });

  // A cancelled appointment gives its time away. Once another has taken it, confirming the old one
  // must be checked like a new booking, or both would stand at 10:00.
  await send(`/agendamentos/${first.id}`, { status: 'cancelado' }, 'PATCH');
  await send('/agendamentos', await booking('10:00', '10:30'));
  expect(await refusalOf(`/agendamentos/${first.id}`, { status: 'confirmado' }, 'PATCH')).toBe('HORARIO_OCUPADO');

  // The deleted one was moved to the first week and now stands before its sibling of the week
  // after. That sibling must still be there, so a later date alone does not make it part of this
  // deletion.
  await send(`/agendamentos/${last.id}?scope=future`, {}, 'DELETE');
  const left = await read(`/agendamentos?data_inicio=${nextWeek}&data_fim=${addDays(nextWeek, 14)}`);
  const ids = left.data.map(({ id }: { id: string }) => id);
  expect(ids).toContain(series.agendamentos[0].id);
  expect(ids).not.toContain(last.id);

  // The appointment keeps the name of its service, so old entries can still be read after the
  // service is deleted.
  await send(`/servicos/${servico('Corte Masculino')}`, {}, 'DELETE');
  const [booked] = (await read(`/agendamentos?data_inicio=${nextWeek}&data_fim=${nextWeek}`)).data;
  expect(booked.servico_nome, 'of a service that is gone').toBe('Corte Masculino');
});

test('a comanda becomes a sale, and is open again when the sale is cancelled', async () => {
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  const produto = (await read('/produtos?search=pomada')).data[0];
  const line = { quantidade: 1, ordem: 1 };
  // The line names Breno although the appointment is Ícaro's: the commission follows the line.
  await send(`/agendamentos/${id}/itens`, {
    ...line,
    ...{ tipo_item: 'servico', referencia_id: servico('Barba'), descricao_snapshot: 'Barba', valor_unitario: 35 },
    colaborador_id: breno,
  });
  const { data: sold } = await send(`/agendamentos/${id}/itens`, {
    ...line,
    ...{ tipo_item: 'produto', referencia_id: produto.id, descricao_snapshot: produto.nome, valor_unitario: 42 },
    colaborador_id: null,
  });
  // Two at 42 make 84, and with the shave at 35 the comanda comes to 119.
  await send(`/agendamentos/${id}/itens/${sold.id}`, { quantidade: 2 }, 'PATCH');
  expect(await read(`/agendamentos/${id}/itens`)).toMatchObject({
    total: 119,
    data: [{ colaborador_nome: 'Breno Valadares' }, { valor_total: 84, colaborador_nome: null }],
  });

  // The demo data may already hold commissions for Breno, so the difference before and after is
  // compared, not the sum.
  const earned = async () => (await read(`/colaboradores/${breno}/total-comissoes`)).total_comissoes;
  const before = await earned();
  const pay = (valor_centavos: number) => ({ pagamentos: [{ metodo: 'pix', valor_centavos }] });
  // The amount is right here, so the closed register alone is the reason. With it open, 118.00 for
  // a comanda of 119.00 is refused for the sum.
  expect(await refusalOf(`/agendamentos/${id}/converter`, pay(11_900))).toBe('CAIXA_FECHADO');
  await send('/caixa/abertura', { valor: 0 });
  expect(await refusalOf(`/agendamentos/${id}/converter`, pay(11_800))).toBe('PAGAMENTO_INCORRETO');
  const { venda_id } = await send(`/agendamentos/${id}/converter`, pay(11_900));
  // Once billed, the comanda is locked: it can neither be billed again nor lose a line, as it
  // would no longer match its sale.
  expect(await refusalOf(`/agendamentos/${id}/converter`, pay(11_900))).toBe('COMANDA_FATURADA');
  expect(await refusalOf(`/agendamentos/${id}/itens/${sold.id}`, {}, 'DELETE')).toBe('COMANDA_FATURADA');

  expect(await read(`/vendas/${venda_id}`)).toMatchObject({
    origemVenda: 'agendamento',
    temNotaServico: true,
    valorTotal: 119,
    clienteNome: 'Amanda Torres',
  });
  const stock = async () => (await read('/produtos?search=pomada')).data[0].estoque;
  expect(await stock()).toBe(produto.estoque - 2);
  // 40 % of 35 is 14. The pomade has no member and adds nothing; the comparison is loose because
  // the sums are floating-point numbers.
  expect((await earned()) - before, '40 % of the shave').toBeCloseTo(14);

  const appointment = async () =>
    (await read(`/agendamentos?data_inicio=${nextWeek}&data_fim=${nextWeek}`)).data.find(
      (one: { id: string }) => one.id === id,
    );
  expect(await appointment()).toMatchObject({ status: 'concluido', venda_id, valor: 119 });
  await send(`/vendas/${venda_id}/itens/${(await read(`/vendas/${venda_id}`)).itens[1].id}/trocar`, {
    ...{
      produto_id_novo: produto.id,
      quantidade: 1,
      valor_unitario_centavos: 4200,
      forma_devolucao_diferenca: 'troco',
    },
    ...{ motivo: 'O cliente levou só uma.', senha_proprietario: 'demo1234' },
  });
  expect(await appointment()).toMatchObject({ valor: 77 });
  // Undoes everything at once: the sale is cancelled, the stock is back where it began despite the
  // exchange between, the lines are gone and the appointment can be billed anew.
  await send(`/agendamentos/${id}/comanda?cancelar_venda=true`, {}, 'DELETE');
  expect(await appointment()).toMatchObject({ status: 'confirmado', venda_id: null });
  expect(await stock()).toBe(produto.estoque);
  expect((await read(`/agendamentos/${id}/itens`)).data).toEqual([]);
});

/**
 * The value is the test's own choice and need not be the service's price, so a shave may cost 80
 * here to give round sums.
 */
const line = (nome: string, valor_unitario: number) => ({
  ...{ tipo_item: 'servico', referencia_id: servico(nome), descricao_snapshot: nome, colaborador_id: breno },
  ...{ quantidade: 1, valor_unitario, ordem: 1 },
});
/**
 * Has no end date, so later weeks of a series are included, and asks for a page large enough that
 * nothing slips onto a second one.
 */
const asComandas = async () =>
  (await read(`/agendamentos?data_inicio=${nextWeek}&incluir_avulsos=true&modo_comandas=true&perPage=1000`)).data;
/**
 * Takes centavos, whereas the lines are in reais: 8000 pays for a line of 80.
 */
const pay = (valor_centavos: number) => ({ pagamentos: [{ metodo: 'pix', valor_centavos }] });

test('an appointment whose comanda is opened on two devices at once brings its service once', async () => {
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  // Each device sends its own offline_id, so the second request is not known as a repeat of the
  // first. What prevents a second line is somente_se_vazia.
  const open = (offline_id: string) =>
    send(`/agendamentos/${id}/itens`, { ...line('Corte Masculino', 45), somente_se_vazia: true, offline_id });
  // Both are sent before either is answered. The later one gets the line of the earlier as its
  // answer, so both devices show the same comanda.
  const [first, second] = await Promise.all([open('balcao'), open('celular')]);
  expect(second).toEqual(first);
  expect(await read(`/agendamentos/${id}/itens`)).toMatchObject({ total: 45, data: [first.data] });

  // Empty means without lines now, not never opened: after the line is deleted, the service can be
  // brought in again.
  await send(`/agendamentos/${id}/itens/${first.data.id}`, {}, 'DELETE');
  await open('amanha');
  expect((await read(`/agendamentos/${id}/itens`)).total, 'of a comanda that was emptied').toBe(45);
});

test('the stock is asked when a product is added, and no more when it is paid', async () => {
  await send('/caixa/abertura', { valor: 0 });
  // Without this setting switched off, the stock would not limit what is added.
  await send(`/empresa/${barbearia}`, { permitir_venda_estoque_zerado: false }, 'PATCH');
  const produto = (await read('/produtos?search=pomada')).data[0];
  // 3.5 in stock is enough for 2 pieces and 0.5 kg. Two more would make 4.5, and so would raising
  // the first line to 4; raising it to 3 uses up exactly 3.5.
  await send(`/produtos/${produto.id}`, { estoque: 3.5 }, 'PATCH');
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  const pomade = {
    ...{ tipo_item: 'produto', referencia_id: produto.id, descricao_snapshot: produto.nome, colaborador_id: null },
    ...{ quantidade: 2, valor_unitario: 42, ordem: 1 },
  };
  const { data } = await send(`/agendamentos/${id}/itens`, pomade);
  // With a weight given, the half kilo counts against the stock and not the quantity of 1.
  await send(`/agendamentos/${id}/itens`, { ...pomade, quantidade: 1, peso_kg: 0.5 });
  expect(await refusalOf(`/agendamentos/${id}/itens`, pomade)).toBe('ESTOQUE_INSUFICIENTE');
  expect(await refusalOf(`/agendamentos/${id}/itens/${data.id}`, { quantidade: 4 }, 'PATCH')).toBe(
    'ESTOQUE_INSUFICIENTE',
  );
  await send(`/agendamentos/${id}/itens/${data.id}`, { quantidade: 3 }, 'PATCH');
  // The stock vanishes while the comanda is open. Lowering a line and paying must still work, as
  // the goods are already with the customer.
  await send(`/produtos/${produto.id}`, { estoque: 0 }, 'PATCH');
  await send(`/agendamentos/${id}/itens/${data.id}`, { quantidade: 2 }, 'PATCH');
  // 2 × 42 plus 42 for the weighed line make 126. The sale shows that line with 0.5 as its
  // quantity, but its total stays 42 and is not halved.
  const { venda_id } = await send(`/agendamentos/${id}/converter`, pay(12_600));
  expect((await read(`/vendas/${venda_id}`)).itens).toMatchObject([
    { quantidade: 2 },
    { quantidade: 0.5, valorTotal: 42 },
  ]);
});

// Neither case puts money into the register, so it is left closed on purpose. A free comanda comes
// without payments, and its sale is still given one of 0 in dinheiro.
test.each([
  ['free', 0, [], 'dinheiro'],
  ['paid by PIX Online', 35, [{ metodo: 'pix_online', valor_centavos: 3500 }], 'pix_online'],
])('a comanda that is %s is closed while the register is closed', async (_, valor, pagamentos, metodo) => {
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  await send(`/agendamentos/${id}/itens`, line('Barba', valor));
  const { venda_id } = await send(`/agendamentos/${id}/converter`, { pagamentos });
  expect(await read(`/vendas/${venda_id}`)).toMatchObject({ pagamentos: [{ metodo, valor }] });
});

test('whoever takes an appointment over earns for its service, and not for another that was added', async () => {
  // The appointment is for Corte Masculino. Both lines start with Ícaro, and only the one for that
  // service passes to Taís; the shave stays with the one who was entered for it.
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  await send(`/agendamentos/${id}/itens`, { ...line('Corte Masculino', 45), colaborador_id: icaro });
  await send(`/agendamentos/${id}/itens`, { ...line('Barba', 35), colaborador_id: icaro, ordem: 2 });
  await send(`/agendamentos/${id}`, { colaborador_id: tais }, 'PATCH');
  const { data } = await read(`/agendamentos/${id}/itens`);
  expect(data).toMatchObject([{ colaborador_id: tais }, { colaborador_id: icaro }]);
});

test('an appointment that was paid yesterday is moved to today, and keeps others out of its new time', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  await send(`/agendamentos/${id}/itens`, line('Barba', 80));
  await send(`/agendamentos/${id}/converter`, pay(8000));

  // Only Date jumps by 24 hours, so the payment above now lies a day back and todaySaoPaulo gives
  // the new day.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 60 * 60 * 1000 });
  const today = todaySaoPaulo();
  const time = { data_agendamento: today, hora_agendamento_inicio: '06:00', hora_agendamento_fim: '06:30' };
  await send(`/agendamentos/${id}`, time, 'PATCH');
  // The paid appointment is concluded, but after its move it must hold the new time like an open
  // one.
  expect(await refusalOf('/agendamentos', await booking('06:15', '06:45', today))).toBe('HORARIO_OCUPADO');
  // The end does not belong to the time taken: a booking from 06:30 fits right behind one until
  // 06:30. It then stands in the way of stretching the first to 07:00.
  await send('/agendamentos', await booking('06:30', '07:00', today));
  const longer = { ...time, hora_agendamento_fim: '07:00' };
  expect(await refusalOf(`/agendamentos/${id}`, longer, 'PATCH')).toBe('HORARIO_OCUPADO');
  // A status alone cannot undo a sale, so the paid appointment refuses to be cancelled this way.
  expect(await refusalOf(`/agendamentos/${id}`, { status: 'cancelado' }, 'PATCH')).toBe('COMANDA_FATURADA');
});

test('after a refund the comanda can be deleted, and the appointment billed again', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const { id, cliente_id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  await send(`/agendamentos/${id}/itens`, line('Barba', 80));
  const { venda_id } = await send(`/agendamentos/${id}/converter`, pay(8000));
  // The refund leaves the appointment tied to its sale. Deleting the comanda afterwards must not
  // fail because there is nothing left to cancel.
  await send(`/vendas/${venda_id}/estorno`, { clienteId: cliente_id });
  await send(`/agendamentos/${id}/comanda?cancelar_venda=true`, {}, 'DELETE');
  // The lines are gone, so the value is that of the booked service again, 45, and not the 80 that
  // was paid.
  expect(await asComandas()).toContainEqual(
    expect.objectContaining({ id, status: 'confirmado', venda_id: null, valor: 45 }),
  );
  // Proves that the appointment is truly free: it takes a new line and a second sale.
  await send(`/agendamentos/${id}/itens`, line('Corte Masculino', 45));
  await send(`/agendamentos/${id}/converter`, pay(4500));
});

test('a comanda stays while its sale has a valid note', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  await send(`/agendamentos/${id}/itens`, { ...line('Barba', 80), referencia_id: servico('Barba') });
  const { venda_id } = await send(`/agendamentos/${id}/converter`, pay(8000));
  await send('/fiscal/nfse/emitir-agora', { venda_id });
  // Both ways to remove a comanda are tried, alone and along with its appointment. Each path ends
  // in ? or & so that the same parameter can be appended.
  for (const path of [`/agendamentos/${id}/comanda?`, `/agendamentos/${id}?excluir_comanda=true&`]) {
    expect(await refusalOf(`${path}cancelar_venda=true`, {}, 'DELETE')).toBe('NOTA_AUTORIZADA');
  }
  // With the note cancelled, the very deletion refused above goes through.
  await send('/fiscal/nfse/cancelar', { venda_id, motivo: 'O cliente não veio.' });
  await send(`/agendamentos/${id}/comanda?cancelar_venda=true`, {}, 'DELETE');
});

test('a service that is billed again after its sale was cancelled earns its commission once', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  const earned = async () => (await read(`/colaboradores/${breno}/total-comissoes`)).total_comissoes;
  // Pays out all that is due to Breno, including what the demo data may hold, so later sums start
  // from 0.
  const payCommission = async () => registerPayment(owner, await calculatePayment(owner, breno));
  const bill = async (centavos: number) => (await send(`/agendamentos/${id}/converter`, pay(centavos))).venda_id;
  const consent = { motivo: 'O cliente pagou de outra forma.', senha_proprietario: 'demo1234' };

  await send(`/agendamentos/${id}/itens`, line('Barba', 80));
  const first = await bill(8000);
  await payCommission();
  // Cancelling the sale keeps the lines on the comanda, which is why the same 80 can be billed
  // again without adding anything.
  await send(`/vendas/${first}/cancelar`, consent);
  const second = await bill(8000);
  // The shave's commission was paid out with the first sale, so the second sale of the same line
  // owes nothing.
  expect(await earned()).toBe(0);
  await send(`/vendas/${second}/cancelar`, consent);
  await send(`/agendamentos/${id}/itens`, line('Corte Masculino', 45));
  // 80 + 45 make 125. The shave is still settled, so only the new line earns: 40 % of 45 is 18.
  await bill(12_500);
  expect(await earned(), '40 % of what was added').toBe(18);
  await payCommission();
  expect(await earned()).toBe(0);
});

test('those who share a comanda bear the fee of its payment once', async () => {
  await send('/caixa/abertura', { valor: 0 });
  const pix = (await read('/pagamentos/formas')).find(({ codigo }: { codigo: string }) => codigo === 'pix');
  // Gives PIX a fee of 2 %, so that a payment has a cost to pass on.
  await send('/pagamentos/ativar', { formaPagamentoId: pix.id, taxa_mensal: 2 });
  const { id } = (await send('/agendamentos', await booking('10:00', '10:30'))).agendamentos[0];
  // Each of the two agrees to bear the fee and gets a line of 50, half of the comanda.
  for (const colaborador_id of [breno, icaro]) {
    await send(`/colaboradores/${colaborador_id}`, { repasse_taxa_pagamento: true }, 'PATCH');
    await send(`/agendamentos/${id}/itens`, { ...line('Barba', 50), colaborador_id });
  }
  await send(`/agendamentos/${id}/converter`, pay(10_000));
  const toPay: ComissaoAPagar[] = await read('/colaboradores/comissoes-a-pagar');
  // 2 % of 10,000 centavos are 200, shared as 100 each. If each bore the fee of the whole payment,
  // it would be 200 twice. Members without a fee are filtered out.
  const fees = toPay.map(({ total_taxa_repasse_centavos }) => total_taxa_repasse_centavos);
  expect(fees.filter((fee) => fee > 0)).toEqual([100, 100]);
});

test('a comanda lives on when only its appointment is deleted, and a paid one of a series stays', async () => {
  await send('/caixa/abertura', { valor: 0 });
  // Four weeks for four fates: the first has an open comanda, the second has one but the customer
  // did not come, the third is paid and the fourth has none.
  const recorrencia = {
    ...{ tipo: 'semanal', quantidade: 4 },
    ocorrencias: [0, 7, 14, 21].map((days) => ({
      ...{ data_agendamento: addDays(nextWeek, days), hora_agendamento_inicio: '10:00', hora_agendamento_fim: '10:30' },
    })),
  };
  const series = await send('/agendamentos', { ...(await booking('10:00', '10:30')), recorrencia });
  const [first, second, third, fourth] = series.agendamentos.map(({ id }: { id: string }) => id);
  await send(`/agendamentos/${first}/itens`, line('Barba', 119));
  await send(`/agendamentos/${second}/itens`, line('Corte Masculino', 45));
  await send(`/agendamentos/${second}`, { status: 'nao_compareceu' }, 'PATCH');
  await send(`/agendamentos/${third}/itens`, line('Corte Masculino', 45));
  await send(`/agendamentos/${third}/converter`, pay(4500));

  // The value comes from the lines, 119, and not from the booked service at 45.
  expect(await asComandas(), 'by what it holds').toContainEqual(expect.objectContaining({ id: first, valor: 119 }));
  // Reaches the whole series from its first week on. The open comanda stays as an avulso under the
  // same id and keeps its customer, the paid appointment is left untouched, and the no-show and
  // the one without a comanda disappear.
  await send(`/agendamentos/${first}?scope=future`, {}, 'DELETE');
  const left = await asComandas();
  expect(left).toContainEqual(
    expect.objectContaining({
      id: first,
      avulso: true,
      status: 'confirmado',
      valor: 119,
      cliente_id: expect.any(String),
    }),
  );
  expect(left).toContainEqual(expect.objectContaining({ id: third, avulso: false, status: 'concluido' }));
  const ids = left.map(({ id }: { id: string }) => id);
  expect([ids.includes(second), ids.includes(fourth)]).toEqual([false, false]);
  // The id still belongs to the comanda, but no appointment stands behind it, so a second deletion
  // must not reach what was kept.
  expect(await refusalOf(`/agendamentos/${first}`, {}, 'DELETE'), 'a repeated try').toBe('NAO_ENCONTRADO');

  // Named on its own, even the paid appointment can be deleted; its comanda remains with the
  // sale's value.
  await send(`/agendamentos/${third}`, {}, 'DELETE');
  expect(await asComandas()).toContainEqual(
    expect.objectContaining({ id: third, avulso: true, status: 'concluido', valor: 45 }),
  );
});

test('a barber gets their own appointments and comandas, and bills none', async () => {
  const barber = await logIn(app, 'icaro', barbearia);
  // No member is asked for, so the server itself has to narrow the list to the one logged in.
  const listed = (await barber('GET', '/agendamentos?incluir_avulsos=true&perPage=1000')).body.data;
  expect(new Set(listed.map(({ colaborador_id }: { colaborador_id: string }) => colaborador_id))).toEqual(
    new Set([icaro]),
  );
  // The owner looks up the ids, as the barber's own list does not show those of others.
  const of = async (colaborador_id: string) =>
    (await read(`/agendamentos?colaborador_id=${colaborador_id}&status=confirmado`)).data[0].id;
  // Reading and changing are refused for a colleague's appointment. Billing is refused even for
  // his own, and so are the shop's holidays.
  expect((await barber('GET', `/agendamentos/${await of(tais)}/itens`)).status).toBe(403);
  expect((await barber('PATCH', `/agendamentos/${await of(tais)}`, {})).status).toBe(403);
  expect((await barber('POST', `/agendamentos/${await of(icaro)}/converter`, { pagamentos: [] })).status).toBe(403);
  expect((await barber('POST', '/agendamentos/configuracoes/feriados', { descricao: 'x' })).status).toBe(403);

  // No member is named in the body, yet the comanda must turn up in the barber's own list.
  const walkIn = { data_agendamento: nextWeek, hora_agendamento_inicio: '10:00', hora_agendamento_fim: '11:00' };
  const opened = await barber('POST', '/agendamentos', { ...walkIn, avulso: true, cliente_nome: 'Rui' });
  const comandas = (await barber('GET', '/agendamentos?incluir_avulsos=true&modo_comandas=true&perPage=1000')).body;
  const [comanda] = opened.body.agendamentos;
  // The list has to show the comanda just as the creation returned it, field by field.
  expect(comandas.data).toContainEqual(comanda);

  // Two at 35 make 70. Afterwards the value is the one field of the listed comanda that may
  // differ.
  const line = { tipo_item: 'servico', descricao_snapshot: 'Barba', quantidade: 2, valor_unitario: 35, ordem: 1 };
  await barber('POST', `/agendamentos/${comanda.id}/itens`, line);
  const { data } = (await barber('GET', '/agendamentos?incluir_avulsos=true&modo_comandas=true&perPage=1000')).body;
  expect(data).toContainEqual({ ...comanda, valor: 70 });

  // Rights are granted by id, so the id is first found by its key.
  const permissoes = await read('/colaboradores/permissoes_disponiveis');
  const right = permissoes.find(({ chave }: { chave: string }) => chave === 'agendamentos:visualizar_comandas_outros');
  await send(`/colaboradores/${icaro}/permissoes`, { empresa_id: barbearia, permissao_id: right.id });
  // The barber's session from before is used again: the new right holds at once, without another
  // login.
  const all = (await barber('GET', '/agendamentos?perPage=1000')).body.data;
  expect(new Set(all.map(({ colaborador_id }: { colaborador_id: string }) => colaborador_id))).toContain(tais);
});
