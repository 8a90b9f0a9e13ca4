/*
 * Sends requests to a demo server that each test starts for itself and closes at its end. logIn
 * gives a function that makes requests as one person and returns status and body. Several tests
 * write as the owner, 'demo', and read the effect through the member's own /meus-recebimentos,
 * where amounts are in reais, while instalments are set up in centavos. Tests that need a certain
 * calendar replace Date and restore it when they finish.
 */
import type { FastifyInstance } from 'fastify';
import { expect, onTestFinished, test, vi } from 'vitest';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { caixa, gerente } from '../demo/colaboradores.ts';

test('staff see no one else’s commissions, and who sees them changes no one’s pay or login', async () => {
  const app = createDemoServer();
  const cashier = await logIn(app, 'caixa');
  const manager = await logIn(app, 'gerente');
  // Two reads by the cashier, then four writes by the manager: a colleague's password, and the
  // manager's own commission, instalments and advance.
  const answers = [
    await cashier('GET', `/colaboradores/${gerente}/total-comissoes`),
    await cashier('GET', '/colaboradores/vales'),
    await manager('PATCH', `/colaboradores/${caixa}`, { senha: '1' }),
    await manager('PATCH', `/colaboradores/${gerente}`, { comissao: 90 }),
    await manager('POST', `/colaboradores/${gerente}/parcelas`, { ordem: 1, valor_centavos: 1 }),
    await manager('POST', '/colaboradores/vales', { colaborador_id: gerente, valor: 1 }),
  ];
  expect(answers.map(({ status }) => status)).toEqual([403, 403, 403, 403, 403, 403]);
  expect((await manager('GET', '/colaboradores/vales')).status).toBe(200);
  await app.close();
});

test('colleagues can be chosen by everyone, and what they earn stays between them and the business', async () => {
  const app = createDemoServer();
  const listed = async (login: string) =>
    (await (await logIn(app, login))('GET', '/colaboradores')).body.find(({ id }: { id: string }) => id === gerente);
  expect(await listed('gerente')).toMatchObject({ cpf: '90010040323', salario: 3800 });
  const colleague = await listed('caixa');
  expect(colleague.nome).toBe('Rafael Nogueira');
  // asColleague leaves these keys out of the answer altogether, so they read as undefined and not
  // as null.
  expect([colleague.cpf, colleague.salario, colleague.comissao]).toEqual([undefined, undefined, undefined]);
  await app.close();
});

test('a paid salary bill is the salary that the member receives', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const salaries = async () => {
    const { pendentes, recebidos } = (await (await logIn(app, 'gerente'))('GET', '/meus-recebimentos')).body;
    return { pending: pendentes.salarios, received: recebidos.salarios.length };
  };
  const before = await salaries();
  // Pending salaries come sorted by due day, so the first is the oldest, which a paid bill of its
  // month settles.
  const { vencimento, valor } = before.pending[0];
  const salary = { tipo_conta: 'salario_colaborador', colaborador_id: gerente };
  const bill = (await owner('POST', '/contas-pagar', { descricao: 'Salário', valor, vencimento, ...salary })).body;
  // A bill counts as a salary only with the status 'pago', so entering it changes neither list.
  expect(await salaries()).toEqual(before);
  await owner('PATCH', `/contas-pagar/${bill.id}/status`, { status: 'pago' });
  const after = await salaries();
  expect(after.received).toBe(before.received + 1);
  expect(after.pending).not.toContainEqual(expect.objectContaining({ vencimento }));
  await app.close();
});

test('a paid salary takes off the advances that were named, until it is unpaid or turns out to be somebody else’s', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const give = async (valor: number) =>
    (await owner('POST', '/colaboradores/vales', { colaborador_id: caixa, valor })).body;
  const [named, other] = [await give(50), await give(20)];
  // Ids of the cashier's advances still to be taken off; the demo data must hold no other active
  // one.
  const open = async () =>
    (await owner('GET', `/colaboradores/vales?colaborador_id=${caixa}`)).body
      .filter(({ status }: { status: string }) => status === 'ativo')
      .map(({ id }: { id: string }) => id);
  const bill = { descricao: 'Salário', valor: 1050, tipo_conta: 'salario_colaborador', colaborador_id: caixa };
  const { id } = (await owner('POST', '/contas-pagar', { ...bill, vencimento: todaySaoPaulo() })).body;
  // The discount of 60 is the named advance of 50 plus 10 for other reasons. The advance of 20 is
  // not named and has to stay open.
  const paid = { ...bill, vencimento: todaySaoPaulo(), status: 'pago', desconto: 60, vale_ids: [named.id] };
  expect((await owner('PUT', `/contas-pagar/${id}`, paid)).body.desconto).toBe(60);
  expect(await open()).toEqual([other.id]);
  expect((await owner('GET', '/contas-pagar?search=salário')).body).toContainEqual(
    expect.objectContaining({ id, vale_ids: [named.id] }),
  );
  const { recebidos } = (await (await logIn(app, 'caixa'))('GET', '/meus-recebimentos')).body;
  // The advance is already within the discount: 1050 - 60 = 990.
  expect(recebidos.salarios).toContainEqual(expect.objectContaining({ id, valor: 990 }));
  // Unpaying gives back just the advance's share: 60 - 50 leaves a discount of 10.
  const unpaid = await owner('PATCH', `/contas-pagar/${id}/status`, { status: 'pendente' });
  expect(unpaid.body.desconto).toBe(10);
  expect(await open()).toHaveLength(2);
  await owner('PUT', `/contas-pagar/${id}`, paid);
  // This still sends the discount of 60 but names no advance, so the 50 that came from the
  // cashier's advance has to go.
  const corrected = { ...paid, colaborador_id: gerente, vale_ids: [] };
  expect((await owner('PUT', `/contas-pagar/${id}`, corrected)).body.desconto).toBe(10);
  expect(await open()).toHaveLength(2);
  await app.close();
});

test('a salary that fell due last month is owed until it is paid', async () => {
  const app = createDemoServer();
  // month counts from 1, but Date.UTC counts months from 0, so month + 1 is two months ahead. From
  // a day in March, the clock goes to 10 May and the days below are 5 April and 5 May. Months past
  // December run on into the next year.
  const [year = 0, month = 0] = todaySaoPaulo().split('-').map(Number);
  // The server was created under the real date. Only Date is replaced, so real timers go on
  // running for the requests.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(year, month + 1, 10, 15) });
  // Registered before the first expectation, so the real clock returns even if the test fails.
  onTestFinished(() => {
    vi.useRealTimers();
  });
  const { pendentes } = (await (await logIn(app, 'gerente'))('GET', '/meus-recebimentos')).body;
  const due = [month, month + 1].map((place) => new Date(Date.UTC(year, place, 5)).toISOString().slice(0, 10));
  for (const vencimento of due) {
    expect(pendentes.salarios).toContainEqual(expect.objectContaining({ vencimento, status: 'Vencido', valor: 3800 }));
  }
  await app.close();
});

test('a fifth week that the month lacks is not paid, unless it is the only one of that day', async () => {
  // February 2027 has four Mondays.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-02-01T15:00:00Z') });
  onTestFinished(() => {
    vi.useRealTimers();
  });
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const member = { nome: 'Iara', email: 'iara@exemplo.com.br', senha: 'demo1234', pagamento_periodicidade: 'semanal' };
  const { id } = (await owner('POST', '/colaboradores', member)).body;
  const pay = (semana_no_mes: number) =>
    owner('POST', `/colaboradores/${id}/parcelas`, {
      ...{ ordem: semana_no_mes, semana_no_mes, dia_da_semana: 1, valor_centavos: 30000 },
    });
  // The fifth Monday falls back on the last one, 22 February. 29 March is not listed yet, as an
  // instalment with nothing overdue shows just its next day.
  await pay(5);
  expect(await daysOwed(app, member.email)).toEqual(['2027-02-22']);
  // Both instalments now land on 22 February, and the fifth week is dropped there. Its next day
  // becomes 29 March, while 22 March of the fourth week waits behind the one in February.
  await pay(4);
  expect(await daysOwed(app, member.email)).toEqual(['2027-02-22', '2027-03-29']);
  await app.close();
});

test('a half of a salary that is paid late, with the next pay day’s date, settles its own', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-12-01T15:00:00Z') });
  onTestFinished(() => {
    vi.useRealTimers();
  });
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const member = {
    nome: 'Iara',
    email: 'iara@exemplo.com.br',
    senha: 'demo1234',
    pagamento_periodicidade: 'quinzenal',
  };
  const { id } = (await owner('POST', '/colaboradores', member)).body;
  for (const dia_pagamento of [5, 28]) {
    const half = { ordem: dia_pagamento, dia_pagamento, valor_centavos: 90000 };
    await owner('POST', `/colaboradores/${id}/parcelas`, half);
  }
  // The open days are now 5 and 28 December, then 5 and 28 January.
  vi.setSystemTime(new Date('2026-12-28T15:00:00Z'));
  const later = await logIn(app, 'demo');
  const pay = async (vencimento: string) => {
    const bill = {
      descricao: 'Salário',
      valor: 900,
      tipo_conta: 'salario_colaborador',
      colaborador_id: id,
      vencimento,
    };
    const { id: billId } = (await later('POST', '/contas-pagar', bill)).body;
    await later('PATCH', `/contas-pagar/${billId}/status`, { status: 'pago' });
  };
  // Settles 5 December. 28 December is due today, 5 January is the first half's next day, and 28
  // January waits behind 28 December.
  await pay('2026-12-05');
  expect(await daysOwed(app, member.email)).toEqual(['2026-12-28', '2027-01-05']);
  // Despite its January date, this settles the oldest open day up to that month, 28 December, and
  // 5 January stays owed.
  await pay('2027-01-05');
  expect(await daysOwed(app, member.email)).toEqual(['2027-01-05', '2027-01-28']);
  await app.close();
});

/**
 * Due days of the member's pending salaries, oldest first, so that tests can compare whole arrays.
 */
async function daysOwed(app: FastifyInstance, login: string): Promise<string[]> {
  const { pendentes } = (await (await logIn(app, login))('GET', '/meus-recebimentos')).body;
  return pendentes.salarios.map(({ vencimento }: { vencimento: string }) => vencimento);
}

test('a member sees the same amounts as the owner', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const { pendentes, recebidos } = (await (await logIn(app, 'gerente'))('GET', '/meus-recebimentos')).body;
  const sum = (rows: { valor: number }[]) => rows.reduce((total, { valor }) => total + Math.round(valor * 100), 0);
  const gross = sum(pendentes.comissoes_servicos) + sum(pendentes.comissoes_produtos);

  // The owner's row is in centavos. The payment fee stands among the member's vales, so gross less
  // their sum is the owner's net.
  const rows: { colaborador_id: string }[] = (await owner('GET', '/colaboradores/comissoes-a-pagar')).body;
  expect(rows.find(({ colaborador_id }) => colaborador_id === gerente)).toMatchObject({
    total_comissao_bruta_centavos: gross,
    total_comissao_centavos: gross - sum(pendentes.vales),
  });
  // Empty lists would add up to 0 and could agree without proving anything, so the demo data must
  // fill each.
  for (const list of [...Object.values(pendentes), ...Object.values(recebidos)]) expect(list).not.toHaveLength(0);
  await app.close();
});

test('what was paid to a member keeps its name and its receipt after they have left', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const [paid] = (await owner('GET', '/colaboradores/comissoes-pagas')).body;
  const receipt = `/colaboradores/${paid.colaborador_id}/detalhes-pagamentos?comissao_id=${paid.id}`;
  const lines = (await owner('GET', receipt)).body;
  await owner('DELETE', `/colaboradores/${paid.colaborador_id}`);
  expect((await owner('GET', '/colaboradores/comissoes-pagas')).body).toContainEqual(paid);
  expect((await owner('GET', receipt)).body).toEqual(lines);
  await app.close();
});

test('an advance from the drawer moves the open register alone, and comes back when it is deleted', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const summary = async () => (await owner('GET', '/caixa/resumo')).body;
  const form = { colaborador_id: gerente, valor: 30, usou_dinheiro_caixa: true };
  const issue = async () => `/colaboradores/vales/${(await owner('POST', '/colaboradores/vales', form)).body.id}`;
  await owner('POST', '/caixa/abertura', { valor: 100 });
  const uncounted = await issue();
  expect(await summary()).toMatchObject({ totalSaidas: 30 });
  await owner('DELETE', uncounted);
  expect(await summary()).toMatchObject({ totalSaidas: 0 });

  // An opening of 100 less two advances of 30 leaves the 40 counted at closing.
  const [first, second] = [await issue(), await issue()];
  await owner('POST', '/caixa/fechamento', { valor: 40 });
  // No register is open now, so neither this advance nor the deletion of the first may change the
  // closed shift: 60 out, nothing in.
  const betweenShifts = await issue();
  await owner('DELETE', first);
  expect(await summary()).toMatchObject({ totalSaidas: 60, totalEntradas: 0 });
  await owner('POST', '/caixa/abertura', { valor: 40 });
  // Neither advance was given in the shift that is now open, so deleting both shows as 60 in, and
  // its outflow stays 0.
  await owner('DELETE', second);
  await owner('DELETE', betweenShifts);
  expect(await summary()).toMatchObject({ totalSaidas: 0, totalEntradas: 60 });
  await app.close();
});
