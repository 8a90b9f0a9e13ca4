/*
 * Serves the rules from which recurring bills are made: listing, adding, changing and ending them.
 * No bill is made here; that happens when the bill list is next read. The link between the two is
 * `gerada_ate`, the last day already dealt with, which these routes start empty, carry through
 * changes and keep out of the list. Permission, name lookup and the basic checks are shared with
 * the single bills.
 */
import { addDays, saoPauloDay, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type ContaRecorrente, contasRecorrentes } from '../records/contas-recorrentes.ts';
import { type BillBody, checkedBill, namesIn, permission } from './contas-pagar.ts';

export const contasRecorrentesResource: Resource = ({ routes }) => {
  routes.get('/contas-pagar/recorrente', ({ caller, company }) => {
    caller.demandPermission(permission);
    const names = namesIn(company);
    return company
      .list(contasRecorrentes)
      .filter(({ excluido }) => !excluido)
      .map(({ gerada_ate: _, ...regra }) => ({ ...regra, ...names(regra) }));
  });

  routes.withBody<RuleBody>().post('/contas-pagar/recorrente', ({ caller, company, body }) => {
    caller.demandPermission(permission);
    // Empty means that no bill has been made yet, so making them starts from `primeira_data`.
    return company.insert(contasRecorrentes, { ...checkedRule(body), gerada_ate: '' });
  });

  /** The bills that it has made already stay as they are. One that ended in an earlier month goes on with this one. */
  routes.withBody<RuleBody>().put('/contas-pagar/recorrente/:id', ({ caller, company, now, params, body }) => {
    caller.demandPermission(permission);
    const { gerada_ate } = company.get(contasRecorrentes, params.id);
    // The day before the first of this month: on 2 August 2027 it is 2027-07-31.
    const lastMonthEnd = addDays(`${todaySaoPaulo(new Date(now)).slice(0, 7)}-01`, -1);
    // An empty mark is left empty, so a rule without bills can still have its start moved. A mark
    // of 30 April changed in August rises to 31 July, which skips May to July; a mark within this
    // month or later stays, so no day gets a second bill.
    const isBehind = gerada_ate && gerada_ate < lastMonthEnd;
    return company.update(contasRecorrentes, params.id, {
      ...checkedRule(body),
      gerada_ate: isBehind ? lastMonthEnd : gerada_ate,
    });
  });

  routes.delete('/contas-pagar/recorrente/:id', ({ caller, company, params }) => {
    caller.demandPermission(permission);
    // The rule is marked and not removed. The listing and the making of bills both skip it from
    // then on, and bills already made remain.
    company.update(contasRecorrentes, params.id, { excluido: true });
  });
};

type RuleBody = Omit<BillBody, 'vencimento'> &
  Pick<ContaRecorrente, 'frequencia' | 'dias_semana' | 'primeira_data' | 'fim_data'> & {
    /** Empty counts as the first. */
    dia: string;
  };

function checkedRule({ frequencia, dia, dias_semana, primeira_data, fim_data, ...bill }: RuleBody) {
  // The first day is passed as the due day, so a missing one is refused and a timestamp becomes a
  // São Paulo day by the same code as for a single bill. It is taken out again under its own name.
  const { vencimento, ...shared } = checkedBill({ ...bill, vencimento: primeira_data });
  // A weekly rule without weekdays would match no day and never make a bill.
  if (frequencia === 'semanal' && !dias_semana?.length) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione pelo menos um dia da semana.');
  }
  // `dia` ends up between 1 and 31: "45" gives 31, while "0" and text that isn't a number give 1.
  // A 31 is kept as it is, because shorter months are dealt with when the days are worked out.
  return {
    ...shared,
    frequencia,
    dias_semana,
    dia: Math.min(31, Math.max(1, Number.parseInt(dia, 10) || 1)),
    primeira_data: vencimento,
    fim_data: fim_data ? saoPauloDay(fim_data) : null,
  };
}
