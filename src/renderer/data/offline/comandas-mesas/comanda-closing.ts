import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { computeClosingExtras, fixedClosingExtras } from '../../../comandas/closing-extras-rules.ts';
import {
  type ComandaAdicionais,
  type ComandaFechamentoResultado,
  type ComandaPagamento,
  saleCustomerId,
} from '../../../comandas/comanda-fechamento-record.ts';
import { comandaItemsTotal, isBilled } from '../../../comandas/comanda-items-total-rules.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { customerAfterStoreCredit } from '../clientes/spent-store-credit.ts';
import { findById, idText } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import {
  buildOfflineSaleItems,
  buildOfflineSalePaymentStatuses,
  buildOfflineSalePayments,
} from './comanda-closing-rows.ts';
import { comandaHistoryRow } from './comandas-history.ts';
import { readComandaItems, readMesas, readOpenComandas, withRows } from './comandas-snapshot.ts';
import { readComandaViews } from './comandas-view.ts';
import { refreshTableOccupancy } from './mesas-occupancy.ts';

interface Fechamento extends OfflineBody {
  pagamentos?: readonly ComandaPagamento[];
  adicionais?: Partial<ComandaAdicionais>;
}

/** Makes a comanda a sale. The stock waits for the server, which hears of the closing alone and makes the sale itself. */
export const fecharComandaOffline: OfflineHandler<Fechamento, ComandaFechamentoResultado> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const pagamentos = body.pagamentos ?? [];
  const adicionais = body.adicionais ?? {};
  const record = newRecord(companyId, body);
  if (!record.usuario_id) throw new Error('Comanda invalida.');
  const [comandas, ordered, mesas, [settings]] = await Promise.all([
    readOpenComandas(bridge, companyId),
    readComandaItems(bridge, companyId, pathId(path)),
    readMesas(bridge, companyId),
    bridge.readOfflineTables({ table: 'comandas_configuracoes', companyId }),
  ]);
  const stored = findById(comandas, pathId(path));
  if (!stored) throw new Error('Comanda nao encontrada ou ja fechada.');
  const itens = ordered.filter(isBilled);
  const { total_centavos: subtotal } = comandaItemsTotal(itens);
  // What is sent is the rest alone: the server has the earlier parts, and adds them to the sale.
  const isPartlyPaid = finiteNumber(stored.soma_paga_parcial_centavos) > 0;
  const extras = isPartlyPaid
    ? fixedClosingExtras(subtotal, stored)
    : computeClosingExtras(subtotal, adicionais, settings);
  if (itens.length === 0 && extras.couvert_total_centavos === 0) throw new Error('Comanda nao possui itens.');

  const viewOf = await readComandaViews(bridge, companyId, [stored], { withItems: true });
  const now = record.criado_em;
  const comanda = { ...stored, ...extras, status: 'fechada', data_fechamento: now, atualizado_em: now };
  const venda = {
    ...record,
    numero_venda: `OFF-${Date.parse(now)}`,
    cliente_id: saleCustomerId(pagamentos),
    total_centavos: extras.total_centavos,
    desconto_geral_centavos: extras.desconto_centavos,
    usuario_id: idText(stored.usuario_id) || record.usuario_id,
    responsavel_venda_id: comandaSaleResponsibleId(),
    comanda_id: stored.id,
    offline: true,
  };
  const itens_venda = buildOfflineSaleItems(itens, venda);
  const payments = buildOfflineSalePayments(pagamentos, venda);
  const tables = {
    comandas: [comanda],
    historico_comandas: [comandaHistoryRow('fechada', comanda)],
    vendas: [venda],
    itens_venda,
    usuario_pagamentos_venda: payments,
    pagamento_status: buildOfflineSalePaymentStatuses(payments, now),
    clientes: await payersAfterStoreCredit(bridge, companyId, pagamentos),
    mesas: refreshTableOccupancy(mesas, withRows(comandas, [comanda]), [stored.mesa_id]),
  };
  await saveOfflineChange(bridge, companyId, tables, {
    tipo: 'comanda_fechar',
    referenciaTabela: 'comandas',
    referenciaId: idText(stored.id),
    payload: {
      comandaId: stored.id,
      offline_id: record.offline_id,
      pagamentos,
      adicionais,
      itens_cobrados: itens.map(({ id, quantidade }) => ({ id, quantidade })),
    },
  });
  return {
    comanda: viewOf(comanda),
    venda: { ...venda, itens: itens_venda, pagamentos: payments },
    mensagem: 'Comanda fechada offline. A venda sera sincronizada quando o servidor voltar.',
  };
};

/** Each guest pays with their own credit. */
async function payersAfterStoreCredit(bridge: TolvarinBridge, companyId: string, paid: readonly ComandaPagamento[]) {
  const payers = [...new Set(paid.map(({ cliente_id }) => cliente_id))].map((cliente_id) => {
    const pagamentos = paid.filter((line) => line.cliente_id === cliente_id);
    return customerAfterStoreCredit(bridge, companyId, { cliente_id, pagamentos });
  });
  return (await Promise.all(payers)).flat();
}

function comandaSaleResponsibleId(): string {
  const { responsavelVendaId, loggedUserId, usuarioId } = getSessionIdentity();
  return responsavelVendaId || loggedUserId || usuarioId;
}
