import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { ComandasConfiguracoes } from '../../../comandas/comandas-configuracoes-record.ts';
import { finiteNumber } from '../../numbers.ts';
import { idText, isSet } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';

export const buscarComandasConfiguracoesOffline: OfflineHandler<OfflineParams, ComandasConfiguracoes> = async (
  bridge,
  companyId,
) => {
  const [row] = await bridge.readOfflineTables({ table: 'comandas_configuracoes', companyId });
  return comandasConfiguracoes({ empresa_id: companyId, ...row });
};

/** The settings of a row. Without one, only gifts are allowed. */
export function comandasConfiguracoes(row: OfflineRow = {}): ComandasConfiguracoes {
  return {
    id: idText(row.id) || null,
    empresa_id: idText(row.empresa_id) || null,
    habilitar_couvert: isSet(row.habilitar_couvert),
    couvert_valor_centavos: finiteNumber(row.couvert_valor_centavos),
    habilitar_taxa_servico: isSet(row.habilitar_taxa_servico),
    taxa_servico_percentual: finiteNumber(row.taxa_servico_percentual),
    enviar_para_cozinha: isSet(row.enviar_para_cozinha),
    pedidos_digital_habilitado: isSet(row.pedidos_digital_habilitado),
    habilitar_brinde: row.habilitar_brinde == null || isSet(row.habilitar_brinde),
    mostrar_status_pedido_cliente: isSet(row.mostrar_status_pedido_cliente),
    travar_mesa_ao_imprimir: isSet(row.travar_mesa_ao_imprimir),
    criado_em: idText(row.criado_em) || null,
    atualizado_em: idText(row.atualizado_em) || null,
  };
}
