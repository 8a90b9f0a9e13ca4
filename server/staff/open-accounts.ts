import type { Records } from '../frame/records.ts';
import { contasComissao } from './records/comissoes-pagas.ts';

/** The member has nothing more to receive for what was sold before that time. */
export function settleUntil(company: Records, colaborador_id: string, aberta_desde: string): void {
  const account = company.first(contasComissao, { where: { colaborador_id } });
  if (account) company.update(contasComissao, account.id, { aberta_desde });
  else company.insert(contasComissao, { colaborador_id, aberta_desde });
}

/**
 * A sale of that time came late or was changed, which concerns everyone, or earns one member by other terms, or is no longer
 * paid to them.
 */
export function reopenSince(company: Records, time: string, colaborador_id?: string): void {
  for (const { id, aberta_desde } of company.list(contasComissao, { where: { colaborador_id } })) {
    if (aberta_desde > time) company.update(contasComissao, id, { aberta_desde: time });
  }
}
