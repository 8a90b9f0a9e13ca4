import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { DebtPayment } from '../../debt-payment.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import type { newRecord } from '../new-record.ts';

export interface ReceivedDebtPayment {
  record: ReturnType<typeof newRecord>;
  venda: OfflineRow;
  /** The payment that was owed. */
  pending: OfflineRow;
  valor_centavos: number;
  metodo: string;
  /** When the rest is due. */
  prazo_pagamento?: string;
}

/** What a debt payment leaves in the local tables, all at one time. The rest of the debt becomes a payment of its own. */
export function debtPaymentRows(received: ReceivedDebtPayment, paid: DebtPayment) {
  const { record, pending } = received;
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
  const rest = {
    ...newPayment(received),
    id: crypto.randomUUID(),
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
  const status = (pagamento_id: unknown, status: 'aprovado' | 'pendente', observacoes: string) => ({
    id: crypto.randomUUID(),
    pagamento_id,
    status,
    observacoes,
    criado_em: record.criado_em,
  });
  const isReceived = status(payment.id, 'aprovado', 'Abatimento registrado offline');
  const movimentos_cliente = [cashReceipt(received)];
  if (paid.valor_restante === 0) {
    return {
      usuario_pagamentos_venda: [payment],
      pagamento_status: [isReceived, status(pending.id, 'aprovado', 'Pendencia quitada por abatimento.')],
      movimentos_cliente,
    };
  }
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

/** `offline` marks an id that the server doesn't know. */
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
    offline: 1,
    criado_em: record.criado_em,
    atualizado_em: record.criado_em,
  };
}

/** The closing of the register finds the debts that it took in here. */
function cashReceipt({ record, venda, metodo, valor_centavos }: ReceivedDebtPayment) {
  return {
    id: record.id,
    empresa_id: record.empresa_id,
    cliente_id: venda.cliente_id,
    usuario_id: record.usuario_id,
    colaborador_id: getSessionIdentity().colaboradorId,
    tipo: 'abatimento',
    valor: valor_centavos,
    metodo,
    registrado_em: record.criado_em,
    venda_id: venda.id,
    numero_venda: venda.numero_venda,
  };
}
