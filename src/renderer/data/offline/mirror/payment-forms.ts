import { getSessionIdentity } from '../../session/session.ts';
import { readPaymentFormChoices } from '../empresa/payment-forms.ts';
import { sameId } from '../local-rows.ts';
import type { AnswerMirror } from './answer-mirror.ts';

/** The server answers nothing to a payment form's switch: what it has taken is in the request. Without a fee, the fee stays. */
export function mirrorPaymentFormSwitch(position: { ativo: boolean } | { ativo_online: boolean }): AnswerMirror {
  return async ({ bridge, companyId, payload: { formaPagamentoId, taxa_mensal, taxa_mensal_tipo = 'percentual' } }) => {
    const choices = await readPaymentFormChoices(bridge, companyId);
    const stored = choices.find(({ forma_pagamento_id }) => sameId(forma_pagamento_id, formaPagamentoId)) ?? {
      id: `${companyId}:${formaPagamentoId}`,
      forma_pagamento_id: formaPagamentoId,
      usuario_id: getSessionIdentity().usuarioId,
      empresa_id: companyId,
    };
    const choice = { ...stored, ...position, ...(taxa_mensal !== undefined && { taxa_mensal, taxa_mensal_tipo }) };
    await bridge.saveOfflineTables({ companyId, tables: { sistema_forma_pagamento_usuario: [choice] } });
  };
}
