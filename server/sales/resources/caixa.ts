/*
 * Serves the cash register: its status, the four kinds of movement, and the summaries and lists
 * drawn from them. There is no stored state of being open or closed; it is worked out from the
 * list of movements that cashRegisterOf gives for the caller. A new movement is first checked
 * against that state, unless it was made offline, in which case it is fitted into the shift of its
 * own time. Summaries cut the movements off at the end of the day asked for, find the period in
 * what remains and add it up under the mode that applied when it was opened.
 */
import { findCaixaPeriod } from '../../../src/renderer/data/caixa/caixa-period.ts';
import { isOwnRow } from '../../../src/renderer/data/caixa/caixa-scope.ts';
import { resolveCaixaStatus } from '../../../src/renderer/data/caixa/caixa-status.ts';
import { emptyResumoCaixa, moneyTakenIn } from '../../../src/renderer/data/caixa/resumo-caixa.ts';
import { formatDateBR, formatDateTimeSecondsBr } from '../../../src/renderer/data/dates.ts';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { MovimentoCaixaListado, ResumoCaixa, StatusCaixa } from '../../../src/renderer/sales/caixa-record.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { movimentosCliente } from '../../customers/records/movimentos-cliente.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { ownCompany } from '../../settings/own-company.ts';
import { cashRegisterOf, cashRegisterUntil, countInShift, isClosedNextAfter } from '../cash-register.ts';
import { summarizeShift } from '../cash-summary.ts';
import { type MovimentoCaixa, movimentosCaixa } from '../records/movimentos-caixa.ts';
import { reopenIfUsedSince } from '../reopened-register.ts';

export const caixaResource: Resource = ({ routes }) => {
  routes.get('/caixa/status', (call): StatusCaixa => {
    const { scope, movimentos } = cashRegisterOf(call);
    const { status, precisaConfirmar, ultimoCaixa } = resolveCaixaStatus(movimentos);
    // The row is looked up again for its creation time and the ids of the people behind it, which
    // are added to the status. If there is none, the plain status goes out.
    const last = movimentos.find(({ id }) => id === ultimoCaixa?.id);
    if (!last || !ultimoCaixa) return { status, precisaConfirmar, ultimoCaixa };
    const { criado_em, usuario_id, responsavel_criacao_id, colaborador_id } = last;
    const owner = { empresa_id: scope.companyId, usuario_id, responsavel_criacao_id, colaborador_id };
    return { status, precisaConfirmar, ultimoCaixa: { ...ultimoCaixa, ...owner, criado_em } };
  });

  for (const tipo of ['abertura', 'fechamento', 'entrada', 'saida'] as const) {
    routes.withBody<MovimentoBody>().post(`/caixa/${tipo}`, (call) => {
      const { caller, company, body } = call;
      // A missing or non-numeric value becomes NaN, which fails both tests below and is refused
      // with 400.
      const valor = Number(body.valor);
      // A closing records the balance, and more may have been taken out than came in.
      const isValid = tipo === 'fechamento' ? Number.isFinite(valor) : valor >= 0;
      if (!isValid) throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor válido.');
      const register = cashRegisterOf(call);
      const { scope, movimentos } = register;
      // Online, the register must be in the right state now. Offline requests skip this; money put
      // in or taken out goes through countInShift instead, before its row is inserted.
      if (!body.criado_em_offline) demandMoment(tipo, resolveCaixaStatus(movimentos));
      else if (tipo === 'entrada' || tipo === 'saida') countInShift(call);
      // Decided on the movements as they were before the insert. An offline opening of 50 while a
      // register opened with 100 is in use is stored as an entry of 50, so the shift keeps its
      // opening of 100.
      const isEntry = tipo === 'abertura' && isClosedNextAfter(call, register);
      // An opening also stores the mode in force, which summaryOf reads later. The collaborator's
      // id is kept only where each has a register of their own.
      const movimento = company.insert(movimentosCaixa, {
        offline_id: body.offline_id ?? null,
        tipo: isEntry ? 'entrada' : tipo,
        valor,
        observacoes: body.observacoes || (isEntry ? 'Abertura do caixa' : null),
        usuario_id: caller.ownerId,
        responsavel_criacao_id: caller.author.id,
        colaborador_id: scope.modo === 'colaborador' ? scope.colaboradorId : null,
        continuar_uso_date: null,
        ...(tipo === 'abertura' && { modo_caixa: scope.modo }),
      });
      // Runs after the insert, as it needs the stored closing. An online closing has nothing
      // recorded after it yet, while an offline one may arrive when others have already used the
      // register.
      if (tipo === 'fechamento' && body.criado_em_offline) reopenIfUsedSince(call, movimento);
      return movimento;
    });
  }

  // A missing, null or empty date means today in São Paulo.
  routes
    .withBody<{ continuar_uso_date?: string | null }>()
    .patch('/caixa/continuar/:id', ({ company, params, body }) =>
      company.update(movimentosCaixa, params.id, { continuar_uso_date: body.continuar_uso_date || todaySaoPaulo() }),
    );

  routes.get('/caixa/movimentos', (call): MovimentoCaixaListado[] => {
    // The span is used only if both ends are given; with just one, the whole day of date applies,
    // or today.
    const { inicio, fim, date } = call.query;
    const span =
      inicio && fim ? { from: inicio, to: fim } : daysInBrazil(date || todaySaoPaulo(), date || todaySaoPaulo());
    // Times are compared as text with both ends included, which is right only while they share one
    // sortable format. Openings and closings are dropped.
    return cashRegisterUntil(call, span.to)
      .movimentos.filter(({ criado_em }) => criado_em >= String(span.from) && criado_em <= String(span.to))
      .flatMap(({ id, tipo, valor, observacoes, usuario_id, criado_em }) =>
        tipo === 'entrada' || tipo === 'saida'
          ? [{ id, usuarioId: usuario_id, tipo, valor, observacoes, criadoEm: formatDateTimeSecondsBr(criado_em) }]
          : [],
      );
  });

  routes.get('/caixa/resumo', (call) => summaryOf(call, call.query.date));
  routes.get('/caixa/historico', (call) => summaryOf(call, call.query.date));

  routes.get('/caixa/abatimentos', (call) => {
    const { company, query } = call;
    // The scope is taken as of the end of the span, so an old closing lists its payments by the
    // mode of that time: everyone's for the company, otherwise the caller's own. Amounts are in
    // centavos until the last step, and payments that brought in no money are left out.
    const { scope } = cashRegisterUntil(call, query.fim);
    return company
      .list(movimentosCliente, {
        where: { registrado_em: { from: query.inicio, to: query.fim } },
        sort: 'registrado_em',
      })
      .filter((payment) => scope.modo === 'empresa' || isOwnRow(payment, scope))
      .map((payment) => ({ ...payment, valor: moneyTakenIn(payment) }))
      .filter(({ valor }) => valor > 0)
      .map(({ id, venda_id, numero_venda, cliente_id, valor, registrado_em }) => ({
        id,
        venda_id,
        numero_venda: String(numero_venda),
        cliente_nome: (cliente_id && company.find(clientes, cliente_id)?.nome) || '',
        valor: valor / 100,
        registrado_em,
      }));
  });
};

/** What was done without a connection counts at its own time, whatever others did meanwhile. */
function demandMoment(tipo: MovimentoCaixa['tipo'], { status }: StatusCaixa): void {
  // An opening needs a closed register and everything else one that is not closed. Any status
  // other than fechado counts as open.
  if (tipo === 'abertura') {
    if (status !== 'fechado') throw new Refusal(409, 'CAIXA_JA_ABERTO', 'O caixa já está aberto.');
    return;
  }
  if (status === 'fechado') throw new Refusal(409, 'CAIXA_FECHADO', 'O caixa está fechado. Abra o caixa primeiro.');
}

/** Of the open or the last shift, or of a day's. */
function summaryOf(call: LoggedInCall, day: string | undefined): ResumoCaixa {
  // Later movements are left out, so what happens after the day asked for cannot change its
  // summary.
  const { movimentos, scope } = cashRegisterUntil(call, daysInBrazil(undefined, day).to);
  const data = day || formatDateBR(new Date());
  const period = findCaixaPeriod(movimentos, day);
  // Without a shift for that day the answer is an empty summary, not an error.
  if (!period) return emptyResumoCaixa(data);
  // The owner's own register shows the company's last shift until they open it themselves: everybody's sales count in that.
  const opening = movimentos.find(({ id }) => id === period.opening.id);
  // The opening's own mode wins over the company's present one, so switching between one register
  // and one each leaves earlier closings as they were. Openings that carry no mode use the present
  // setting.
  const modo = opening?.modo_caixa ?? ownCompany(call).modo_caixa;
  return summarizeShift(call, { data, period, scope: { ...scope, modo }, movimentos });
}

interface MovimentoBody {
  /** In reais. */
  valor: number;
  observacoes?: string;
}
