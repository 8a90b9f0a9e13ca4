/*
 * Builds the local rows that a debt payment leaves behind, without saving them. The debt that was
 * owed is not rewritten: it gets a closing status, the money becomes a payment of its own, and any
 * remainder becomes a new open payment. The same receipt also yields the cash movement and the
 * customer's row after store credit is spent. Both take the credit share from paidWithCredit, so
 * the register and the customer's balance agree.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { AbatimentoPayload } from '../../../sales/conta-receber-record.ts';
import type { DebtPayment } from '../../debt-payment.ts';
import { roundCentavos } from '../../money.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { customerAfterStoreCredit } from '../clientes/spent-store-credit.ts';
import type { newRecord } from '../new-record.ts';

/**
 * What the cash movement and the store credit need to know; neither depends on which payment was
 * owed.
 */
interface DebtReceipt {
  record: ReturnType<typeof newRecord>;
  venda: OfflineRow;
  valor_centavos: number;
  metodo: string;
  /** As typed for a mixed payment. */
  payment_amounts: AbatimentoPayload['payment_amounts'];
  /** When the rest is due. */
  prazo_pagamento?: string;
}

interface ReceivedDebtPayment extends DebtReceipt {
  /** The payment that was owed. */
  pending: OfflineRow;
}

/** What a debt payment leaves in the local tables, all at one time. The rest of the debt becomes a payment of its own. */
export function debtPaymentRows(received: ReceivedDebtPayment, paid: DebtPayment) {
  const { record, pending } = received;
  // The payment takes the record's id, which the cash movement and the queued change carry too.
  // Value and received amount are equal, so nothing of it stays open.
  const payment = {
    ...newPayment(received),
    id: record.id,
    metodo: received.metodo,
    valor_centavos: received.valor_centavos,
    recebido_centavos: received.valor_centavos,
    pago_em: record.criado_em,
    prazo_pagamento: null,
    metadados: { abatimento: true },
    juros_centavos: paid.juros_centavos,
    multa_centavos: paid.multa_centavos,
  };
  // The remainder already holds the late charges: 10,500 owed less 4,000 paid gives a new debt of
  // 6,500. It keeps the old terms for interest, fine and grace, but counts from the new due date.
  const rest = {
    ...newPayment(received),
    id: newId(),
    metodo: 'prazo',
    valor_centavos: paid.valor_restante,
    recebido_centavos: 0,
    pago_em: null,
    prazo_pagamento: received.prazo_pagamento,
    metadados: { origem_pagamento_id: pending.id, abatimento_parcial: true },
    juros_dia_percentual: finiteNumber(pending.juros_dia_percentual),
    multa_percentual: finiteNumber(pending.multa_percentual),
    dias_carencia: finiteNumber(pending.dias_carencia),
  };
  // A status is added as a row and not changed in place, since the latest one decides whether a
  // payment is open.
  const status = (pagamento_id: unknown, status: 'aprovado' | 'pendente', observacoes: string) => ({
    id: newId(),
    pagamento_id,
    status,
    observacoes,
    criado_em: record.criado_em,
  });
  const isReceived = status(payment.id, 'aprovado', 'Abatimento registrado offline');
  const movimentos_cliente = [cashReceipt(received)];
  // With nothing left there is no second payment, and the old debt is closed as settled.
  if (paid.valor_restante === 0) {
    return {
      usuario_pagamentos_venda: [payment],
      pagamento_status: [isReceived, status(pending.id, 'aprovado', 'Pendencia quitada por abatimento.')],
      movimentos_cliente,
    };
  }
  // The old debt is closed here too, or it would be owed together with the remainder that replaces
  // it.
  return {
    usuario_pagamentos_venda: [payment, rest],
    pagamento_status: [
      isReceived,
      status(pending.id, 'aprovado', 'Pendencia renegociada apos abatimento parcial.'),
      status(rest.id, 'pendente', 'Pendencia gerada por abatimento parcial offline'),
    ],
    movimentos_cliente,
  };
}

/**
 * The user and currency of the old debt are carried over where it has them; otherwise the record's
 * user and BRL are taken.
 */
function newPayment({ record, venda, pending }: ReceivedDebtPayment) {
  return {
    venda_id: venda.id,
    usuario_id: pending.usuario_id || record.usuario_id,
    empresa_id: record.empresa_id,
    troco_centavos: 0,
    parcelas: 1,
    taxa_centavos: 0,
    provedor: null,
    externo_id: null,
    moeda: pending.moeda || 'BRL',
    criado_em: record.criado_em,
    atualizado_em: record.criado_em,
  };
}

/** The closing of the register finds the debts that it took in here. */
export function cashReceipt(receipt: DebtReceipt) {
  // The full amount goes into valor and the part paid with credit beside it, so that the closing
  // can count just the money that came in.
  const { record, venda, metodo, valor_centavos } = receipt;
  return {
    id: record.id,
    empresa_id: record.empresa_id,
    cliente_id: venda.cliente_id,
    usuario_id: record.usuario_id,
    colaborador_id: getSessionIdentity().colaboradorId,
    tipo: 'abatimento',
    valor: valor_centavos,
    metodo,
    pre_pago_centavos: paidWithCredit(receipt),
    registrado_em: record.criado_em,
    venda_id: venda.id,
    numero_venda: venda.numero_venda,
  };
}

/** A debt can be paid with store credit, or a part of it: the same credit must not pay again. */
export function customerAfterPayment(bridge: TolvarinBridge, receipt: DebtReceipt): Promise<OfflineRow[]> {
  const { record, venda } = receipt;
  // The debt payment is put in the shape of a sale's payments, with the credit share as its one
  // entry; it is 0 when no credit was used.
  const pagamentos = [{ metodo: 'pre_pago', valor_centavos: paidWithCredit(receipt) }];
  return customerAfterStoreCredit(bridge, record.empresa_id, { cliente_id: venda.cliente_id, pagamentos });
}

function paidWithCredit({ metodo, valor_centavos, payment_amounts = {} }: DebtReceipt): number {
  if (metodo !== 'pagamento_misto') return metodo.trim().toLowerCase() === 'pre_pago' ? valor_centavos : 0;
  // The typed amounts may cover several debts, and this one takes its share of each.
  const typed = Object.values(payment_amounts).reduce((sum, reais) => sum + finiteNumber(reais), 0);
  // Of 30.00 in cash and 10.00 in credit, a debt of 2,000 centavos takes 2,000 × 10 / 40 = 500
  // from credit. Without typed amounts the share is 0, which also avoids dividing by zero.
  return typed > 0 ? roundCentavos((valor_centavos * finiteNumber(payment_amounts.pre_pago)) / typed) : 0;
}
