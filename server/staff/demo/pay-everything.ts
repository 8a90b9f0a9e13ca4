/*
 * Pays a member's commissions as of a given time: reads the account for that moment, spreads fees
 * and advances over its lines, then records the payment, its lines and the settled advances, in
 * that order, since the last two need the payment.
 */
import { saoPauloDay } from '../../../src/renderer/data/days.ts';
import type { Records } from '../../frame/records.ts';
import { isService } from '../../sales/records/vendas.ts';
import { beginPayment, payLines } from '../commission-payments.ts';
import { commissionAccount } from '../commissions.ts';
import type { Colaborador } from '../records/colaboradores.ts';
import { settleAdvances } from '../salary-advances.ts';

/** All lines that are open by then, less the fees and the open advances, which come off the first ones. */
export function payEverything(company: Records, member: Colaborador, until: Date): void {
  const now = until.toISOString();
  const account = commissionAccount(company, member, now);
  const { lines, vales, taxa_centavos } = account;
  // Without lines no payment begins, and the advances stay as they are.
  if (lines.length === 0) return;
  // Both are yyyy-mm-dd, so comparing them as text compares the days.
  const advances = vales.filter(({ data_vale }) => data_vale <= saoPauloDay(now));
  let taken = advances.reduce((sum, { valor_centavos }) => sum + valor_centavos, taxa_centavos);
  const paid = lines.map(({ venda, item, vendido_centavos, valor_centavos }) => {
    // With 700 to take off lines of 500 and 400, the first pays 0 and the second 200.
    const less = Math.min(taken, valor_centavos);
    taken -= less;
    return {
      venda_id: venda.id,
      itens_venda_id: item.id,
      tipo_item: isService(item) ? 'servico' : 'produto',
      valor_original_venda: vendido_centavos / 100,
      valor_comissao: valor_centavos / 100,
      valor_pago: (valor_centavos - less) / 100,
      observacao: '',
    } as const;
  });
  const then = company.asOf(now);
  const payment = beginPayment(then, member, account);
  payLines(then, payment, paid);
  settleAdvances(
    then,
    payment,
    advances.map(({ id }) => id),
  );
}
