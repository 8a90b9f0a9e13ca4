import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { amountToCentavos } from '../clientes/customer-credit.ts';
import { storeCredit } from '../clientes/customers.ts';
import { findById, readTableSafe } from '../local-rows.ts';
import { pathId } from '../path-id.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';

export const mirrorCreditLoad: AnswerMirror = (answer) => mirrorCreditMovement('recarga', answer);

export const mirrorCreditWithdrawal: AnswerMirror = (answer) => mirrorCreditMovement('retirada', answer);

/** After a replay only the server's balance is news. */
async function mirrorCreditMovement(
  tipo: 'recarga' | 'retirada',
  { bridge, companyId, response, payload, path, isReplay }: MirroredAnswer,
): Promise<void> {
  const valor_centavos = amountToCentavos(payload.amount);
  const id = pathId(path);
  const stored = findById(await readTableSafe(bridge, 'clientes', companyId, { id: [id] }), id);
  const answered = response.id ? response : undefined;
  const balance = response.saldo_credito_centavos;
  if (valor_centavos <= 0 || (!stored && !answered) || (isReplay && balance == null)) return;

  const change = tipo === 'recarga' ? valor_centavos : -valor_centavos;
  const now = new Date().toISOString();
  const cliente = {
    ...stored,
    ...answered,
    id,
    empresa_id: answered?.empresa_id ?? stored?.empresa_id ?? companyId,
    ...storeCredit(finiteNumber(balance ?? finiteNumber(stored?.saldo_credito_centavos) + change)),
    atualizado_em: now,
  };
  const { usuarioId, colaboradorId } = getSessionIdentity();
  const movement = {
    id: newId(),
    cliente_id: id,
    usuario_id: usuarioId,
    empresa_id: companyId,
    colaborador_id: colaboradorId,
    tipo,
    valor_centavos,
    forma_pagamento: payload.paymentMethod ?? null,
    descricao: payload.description ?? null,
    venda_id: null,
    criado_em: now,
  };
  const tables = { clientes: [cliente], movimentos_credito_cliente: isReplay ? [] : [movement] };
  await bridge.saveOfflineTables({ companyId, tables });
}
