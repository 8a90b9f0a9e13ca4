import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { finiteNumber } from '../../numbers.ts';
import { idText, isDeleted, readTableSafe, sameId } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';

/** The main address first. */
export const listarEnderecosClienteOffline: OfflineHandler<OfflineParams, { enderecos: OfflineRow[] }> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const clienteId = pathId(path);
  const rows = await readTableSafe(bridge, 'clientes_enderecos', companyId);
  const enderecos = rows.filter((row) => sameId(row.cliente_id, clienteId) && !isDeleted(row));
  return { enderecos: enderecos.toSorted((a, b) => rankOf(b) - rankOf(a)) };
};

/** Each customer's main address, else the one registered last. */
export function enderecoPrincipalPorCliente(rows: readonly OfflineRow[]): Map<string, OfflineRow> {
  const enderecos = rows.filter((row) => !isDeleted(row)).toSorted((a, b) => rankOf(a) - rankOf(b));
  return new Map(enderecos.map((endereco) => [idText(endereco.cliente_id), endereco]));
}

function rankOf({ principal }: OfflineRow): number {
  return finiteNumber(principal);
}
