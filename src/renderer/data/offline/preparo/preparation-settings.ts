import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import {
  PREPARATION_PRINT_MODES,
  type PreparationPrintMode,
  type PreparationSettings,
  type PreparationSettingsPayload,
} from '../../../comandas/preparo-record.ts';
import { newId } from '../../new-id.ts';
import { isSet, parseStoredJson, readTableSafe, sameId } from '../local-rows.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { saveOfflineChange } from '../save-offline-change.ts';

export async function readPreparationSettings(bridge: TolvarinBridge, companyId: string): Promise<PreparationSettings> {
  const rows = await readTableSafe(bridge, 'itens_preparo_configuracoes', companyId);
  const stored = (rows.find(({ empresa_id }) => sameId(empresa_id, companyId)) ?? rows[0]) as
    | Partial<PreparationSettings>
    | undefined;
  return {
    id: stored?.id ?? null,
    empresa_id: companyId,
    iniciar_preparo_automatico: stationFlags(parseStoredJson(stored?.iniciar_preparo_automatico)),
    modo_impressao_pedido: printMode(stored?.modo_impressao_pedido) ?? 'por_produto',
    criado_em: stored?.criado_em ?? null,
    atualizado_em: stored?.atualizado_em ?? null,
  };
}

export const salvarConfiguracoesPreparoOffline: OfflineHandler<
  Partial<PreparationSettingsPayload>,
  PreparationSettings
> = async (bridge, companyId, body) => {
  const stored = await readPreparationSettings(bridge, companyId);
  const now = new Date().toISOString();
  const id = stored.id ?? newId();
  const row: PreparationSettings = {
    ...stored,
    id,
    iniciar_preparo_automatico: stationFlags(body.iniciar_preparo_automatico),
    modo_impressao_pedido: printMode(body.modo_impressao_pedido) ?? stored.modo_impressao_pedido,
    criado_em: stored.criado_em ?? now,
    atualizado_em: now,
  };
  const tables = { itens_preparo_configuracoes: [row] };
  await saveOfflineChange(bridge, companyId, tables, {
    tipo: 'preparo_configuracoes_editar',
    referenciaTabela: 'itens_preparo_configuracoes',
    referenciaId: id,
    payload: row,
  });
  return row;
};

function stationFlags(value: unknown): Record<string, boolean> {
  const flags = value && typeof value === 'object' && !Array.isArray(value) ? Object.entries(value) : [];
  return Object.fromEntries(flags.map(([station, flag]) => [station, isSet(flag)]));
}

function printMode(value: unknown): PreparationPrintMode | undefined {
  return PREPARATION_PRINT_MODES.find((mode) => mode === value);
}
