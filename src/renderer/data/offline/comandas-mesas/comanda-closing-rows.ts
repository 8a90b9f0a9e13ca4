import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { soldAmounts } from '../../../comandas/goods-taken-rules.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { isOnCredit } from '../../payment-codes.ts';
import { idText, isSet } from '../local-rows.ts';

/** The sale that a comanda became, as far as its parts need it. */
export interface ClosedSale {
  id: string;
  usuario_id: string;
  empresa_id: string;
  criado_em: string;
}

/** The sale's payments, for `usuario_pagamentos_venda`. Nothing has been received yet of what is sold on credit. */
export function buildOfflineSalePayments(pagamentos: readonly object[], sale: ClosedSale) {
  return (pagamentos as readonly OfflineRow[]).map((line) => {
    const onCredit = isOnCredit(idText(line.metodo));
    const valor_centavos = finiteNumber(line.valor_centavos);
    return {
      id: idText(line.id) || newId(),
      venda_id: sale.id,
      usuario_id: line.usuario_id ?? sale.usuario_id,
      empresa_id: line.empresa_id ?? sale.empresa_id,
      metodo: line.metodo ?? null,
      valor_centavos,
      recebido_centavos: onCredit ? 0 : finiteNumber(line.recebido_centavos, valor_centavos),
      troco_centavos: finiteNumber(line.troco_centavos),
      parcelas: finiteNumber(line.parcelas, 1),
      taxa_centavos: finiteNumber(line.taxa_centavos),
      provedor: line.provedor ?? null,
      externo_id: line.externo_id ?? null,
      pago_em: onCredit ? null : (line.pago_em ?? sale.criado_em),
      moeda: line.moeda ?? 'BRL',
      prazo_pagamento: line.prazo_pagamento ?? null,
      metadados: line.metadados ?? null,
      juros_dia_percentual: line.juros_dia_percentual ?? null,
      multa_percentual: line.multa_percentual ?? null,
      dias_carencia: line.dias_carencia ?? null,
      criado_em: line.criado_em ?? sale.criado_em,
      atualizado_em: line.atualizado_em ?? sale.criado_em,
    };
  });
}

/** The first status of each payment, for `pagamento_status`. */
export function buildOfflineSalePaymentStatuses(payments: readonly OfflineRow[], now: string) {
  return payments.map((payment) => ({
    id: newId(),
    pagamento_id: payment.id,
    status: isOnCredit(idText(payment.metodo)) ? 'pendente' : 'aprovado',
    criado_em: payment.criado_em ?? now,
  }));
}

/** The comanda's items as those of the sale, for `itens_venda`. */
export function buildOfflineSaleItems(itens: readonly object[], sale: Pick<ClosedSale, 'id' | 'criado_em'>) {
  return (itens as readonly OfflineRow[]).map((item) => ({
    id: idText(item.id_venda_item) || newId(),
    venda_id: sale.id,
    produto_id: item.produto_id ?? null,
    combo_id: item.combo_id ?? null,
    produto_combo_id: item.combo_id ?? null,
    descricao: item.descricao || item.produto_nome || 'Item',
    ...soldAmounts(item),
    brinde: isSet(item.brinde),
    combo_item: isSet(item.combo_item),
    criado_em: item.criado_em ?? sale.criado_em,
    atualizado_em: item.atualizado_em ?? sale.criado_em,
  }));
}
