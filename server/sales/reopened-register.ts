import { type CaixaScope, isOwnRow } from '../../src/renderer/data/caixa/caixa-scope.ts';
import { creditTakenIn } from '../../src/renderer/data/caixa/resumo-caixa.ts';
import { movimentosCliente } from '../customers/records/movimentos-cliente.ts';
import { movimentosCredito } from '../customers/records/movimentos-credito.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { cashOfDebt, isDeposit } from './cash-of-shift.ts';
import { cashRegisterOf } from './cash-register.ts';
import { moneyOfSales, type Span } from './cash-summary.ts';
import { type MovimentoCaixa, movimentosCaixa } from './records/movimentos-caixa.ts';

/**
 * A station closed the register without a connection, and the others went on with it: what moved since, up to the next opening or
 * closing, is a new shift. A closing takes it in by itself. What was closed already stays so.
 */
export function reopenIfUsedSince(call: LoggedInCall, closing: MovimentoCaixa): void {
  const { scope, movimentos } = cashRegisterOf(call);
  const from = new Date(Date.parse(closing.criado_em) + 1).toISOString();
  const later = movimentos.filter(({ criado_em }) => criado_em >= from);
  const turns = movimentos.filter(
    ({ id, tipo }) => id !== closing.id && (tipo === 'abertura' || tipo === 'fechamento'),
  );
  const last = turns.findLast(({ criado_em }) => criado_em < from);
  const next = turns.find(({ criado_em }) => criado_em >= from);
  if (last?.tipo !== 'abertura' || next?.tipo === 'fechamento') return;
  const to = next?.criado_em ?? new Date().toISOString();
  if (later[0] === next && !hasMoneyComeIn({ from, to }, scope, call)) return;
  const { id, offline_id, ...register } = closing;
  const observacoes = 'Caixa em uso em outro computador depois do fechamento';
  call.company.insert(movimentosCaixa, {
    ...register,
    tipo: 'abertura',
    modo_caixa: scope.modo,
    valor: 0,
    observacoes,
    criado_em: from,
  });
}

/**
 * For sales, open comandas, debts and credit. What may move with the register closed needs no new shift: money that is given back, a
 * reservation's deposit, and what is paid on a debt otherwise than in cash.
 */
function hasMoneyComeIn({ from, to }: Span, scope: CaixaScope, { caller, company }: LoggedInCall): boolean {
  const isThen = (time: unknown) => String(time) >= from && String(time) < to;
  const isOurs = ({ responsavelId }: { responsavelId: string }) =>
    scope.modo === 'empresa' || responsavelId === caller.author.id;
  const { dinheiroDeVendas } = moneyOfSales(company, { from, to });
  if (dinheiroDeVendas.some((money) => money.valorCentavos > 0 && isThen(money.time) && isOurs(money))) return true;
  // Customers order with their credit when the shop is closed, too.
  const customers = [
    ...company.list(movimentosCliente, { where: { registrado_em: { from, to } } }).filter((row) => cashOfDebt(row) > 0),
    ...company
      .list(movimentosCredito, { where: { criado_em: { from, to } } })
      .filter((row) => !isDeposit(row) && creditTakenIn({ ...row }) > 0),
  ];
  return customers.some((row) => scope.modo === 'empresa' || isOwnRow(row, scope));
}
