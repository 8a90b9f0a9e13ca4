import type { ReciboAbatimento } from '../../sales/conta-receber-record.ts';
import { debtReceipt } from '../debt-receipt.ts';
import { finiteNumber } from '../numbers.ts';
import { idText } from './local-rows.ts';
import type { OfflineHandler, OfflineParams } from './offline-handler.ts';
import { pathId } from './path-id.ts';
import { readRowsNaming } from './sales-rows.ts';

/** The receipt of the debt payment made at `momento`, for a second copy; null when there was none. */
export const obterReciboAbatimentoOffline: OfflineHandler<OfflineParams, ReciboAbatimento | null> = async (
  bridge,
  companyId,
  { momento },
  path,
) => {
  const read = (table: string, column: string, ids: unknown[]) =>
    readRowsNaming(bridge, { table, companyId, column, ids });
  const [venda] = await read('vendas', 'id', [pathId(path)]);
  if (!venda) return null;

  const [[cliente], pagamentos] = await Promise.all([
    read('clientes', 'id', [venda.cliente_id]),
    read('usuario_pagamentos_venda', 'venda_id', [venda.id]),
  ]);
  const ids = pagamentos.map(({ id }) => id);
  const statuses = await readRowsNaming(bridge, { table: 'pagamento_status', column: 'pagamento_id', ids });
  const receipt = debtReceipt(pagamentos, statuses, momento);
  return (
    receipt && {
      venda_id: idText(venda.id),
      numero_venda: idText(venda.numero_venda),
      cliente_nome: idText(cliente?.nome) || null,
      total_venda: finiteNumber(venda.total_centavos),
      ...receipt,
    }
  );
};
