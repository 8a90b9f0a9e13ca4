import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';
import { gatewayIsDone } from '../payment-gateway.ts';

/** One per company that has begun its verification by the payment gateway. */
interface Verificacao extends StoredRecord {
  iniciado_em: string;
}

export const verificacoes = recordKind<Verificacao>('verificacoes');

export function isVerified(company: Records): boolean {
  const verificacao = company.first(verificacoes, {});
  return verificacao !== undefined && gatewayIsDone(verificacao.iniciado_em);
}
