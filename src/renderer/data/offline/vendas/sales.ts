import type { BridgeAnswer } from '../../../../ipc/bridge.ts';
import type { VendaPayload } from '../../../sale/venda-payload-record.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { idText } from '../local-rows.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { lowerListedStock } from '../produtos/products-list.ts';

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
    criadoPor: loggedUserId,
    payload: body,
  });
  // A second try of the same sale finds the one that the first has made.
  if (answer.venda.criado_em >= startedAt) lowerListedStock(bridge, companyId, answer.venda.itens);
  return answer;
};
