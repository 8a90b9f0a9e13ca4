import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { vales } from './records/vales.ts';

/** Takes open advances off a commission payment, or off a salary, whose bill carries them as a discount. */
export function settleAdvances(
  company: Records,
  payment: { id: string; colaborador_id: string | null },
  ids: readonly string[],
): void {
  const { id: pagamento_id, colaborador_id } = payment;
  // A retry finds those that the first try has taken off.
  const open = company
    .list(vales, { where: { id: ids, colaborador_id } })
    .filter((vale) => vale.status === 'ativo' || vale.pagamento_id === pagamento_id);
  if (open.length < new Set(ids).size) {
    throw new Refusal(409, 'VALE_DESCONTADO', 'Um destes vales já foi descontado ou excluído. Abra a conta de novo.');
  }
  for (const { id } of open) company.update(vales, id, { status: 'descontado', pagamento_id });
}

/** The ids of the advances that came off a bill. */
export function advancesOfBills(company: Records): (billId: string) => string[] {
  const settled = groupById(
    company.list(vales, { where: { status: 'descontado' } }),
    ({ pagamento_id }) => pagamento_id,
  );
  return (billId) => (settled.get(billId) ?? []).map(({ id }) => id);
}

/** The salary is no longer paid: its advances are open again. Answers what they come to, in centavos. */
export function releaseAdvances(company: Records, billId: string): number {
  const taken = company.list(vales, { where: { pagamento_id: billId } });
  for (const { id } of taken) company.update(vales, id, { status: 'ativo', pagamento_id: null });
  return taken.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
}
