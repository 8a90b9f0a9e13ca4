import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { finiteNumber } from '../../numbers.ts';
import { idText } from '../local-rows.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { storeCredit } from './customers.ts';

interface PaidSale {
  cliente_id?: unknown;
  pagamentos: readonly { metodo?: unknown; valor_centavos?: unknown }[];
}

/** The sale's customer with what the sale took off their credit: the row to save in `clientes`, if there is any. */
export async function customerAfterStoreCredit(
  bridge: TolvarinBridge,
  companyId: string,
  { cliente_id, pagamentos }: PaidSale,
): Promise<OfflineRow[]> {
  const spent = pagamentos
    .filter(({ metodo }) => idText(metodo).trim().toLowerCase() === 'pre_pago')
    .reduce((sum, { valor_centavos }) => sum + finiteNumber(valor_centavos), 0);
  if (!cliente_id || spent === 0) return [];

  const customer = await readRow(bridge, 'clientes', cliente_id, companyId);
  if (!customer) return [];
  const balance = storeCredit(finiteNumber(customer.saldo_credito_centavos) - spent);
  return [{ ...customer, ...balance, atualizado_em: new Date().toISOString() }];
}
