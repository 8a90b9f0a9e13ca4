import type { BridgeAnswer, TolvarinBridge } from '../../../ipc/bridge.ts';
import type { OfflineSale } from '../../../ipc/vendas-bridge.ts';
import type { VendaPayload } from '../../sale/venda-payload-record.ts';
import { getSessionIdentity } from '../session/session.ts';
import { idText } from './local-rows.ts';
import type { OfflineHandler } from './offline-handler.ts';
import { lowerListedStock } from './products-list.ts';

/** The host makes the whole sale, and queues it for the server. */
export const registrarVendaOffline: OfflineHandler<VendaPayload, BridgeAnswer<'criarVendaOffline'>> = async (
  bridge,
  companyId,
  body,
) => {
  const { usuarioId, loggedUserId, responsavelVendaId } = getSessionIdentity();
  if (!usuarioId) throw new Error('Venda offline indisponivel neste dispositivo.');

  const startedAt = new Date().toISOString();
  const answer = await bridge.criarVendaOffline({
    userId: usuarioId,
    companyId,
    responsavelVendaId: idText(body.responsavel_venda_id || responsavelVendaId || loggedUserId),
    payload: body,
  });
  // A second try of the same sale finds the one that the first has made.
  if (answer.venda.criado_em >= startedAt) showStockAfterSale(bridge, companyId, answer.venda);
  return answer;
};

/** The sale stands, and nobody waits at the counter until thousands of products are stored again. */
function showStockAfterSale(bridge: TolvarinBridge, companyId: string, { itens }: OfflineSale): void {
  lowerListedStock(bridge, companyId, itens).catch((error) =>
    console.warn('[DesktopOffline] Falha ao atualizar o estoque na lista de produtos', error),
  );
}
