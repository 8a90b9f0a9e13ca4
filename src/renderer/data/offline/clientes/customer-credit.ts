import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type {
  CreditoClientePayload,
  CreditoClienteResultado,
  MovimentoCreditoCliente,
} from '../../../customers/cliente-record.ts';
import { toCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity, getStoredUser } from '../../session/session.ts';
import { oldestFirst } from '../../time-order.ts';
import { statusCaixaOffline } from '../caixa/cash-register.ts';
import { readTableSafe } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { readRow } from '../vendas/sales-rows.ts';
import { storeCredit } from './customers.ts';

/** Newest first. */
export const listarMovimentosCreditoOffline: OfflineHandler<OfflineParams, MovimentoCreditoCliente[]> = async (
  bridge,
  _companyId,
  _params,
  path,
) => {
  const movements = await readTableSafe(bridge, 'movimentos_credito_cliente', null, { cliente_id: [pathId(path)] });
  return oldestFirst(movements, ({ criado_em }) => criado_em)
    .toReversed()
    .map(movimentoListado);
};

type CreditBody = Omit<Partial<CreditoClientePayload>, 'amount'> & OfflineBody & { amount?: string | number };

/** Loads store credit, which takes money in: the register has to be open. */
export const carregarCreditoOffline: OfflineHandler<CreditBody, CreditoClienteResultado> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  const { amount, paymentMethod, description } = body;
  if (!getStoredUser()) throw new Error('Recarga de credito offline indisponivel neste dispositivo.');
  const clienteId = pathId(path);
  if (!clienteId) throw new Error('Cliente invalido para recarga de credito offline.');
  const { status } = await statusCaixaOffline(bridge, companyId, {}, '');
  if (status !== 'aberto') throw new Error('Abra o caixa antes de adicionar crédito ao cliente.');
  const valor_centavos = amountToCentavos(amount);
  if (valor_centavos <= 0) throw new Error('Valor invalido para recarga de credito.');
  if (!paymentMethod) throw new Error('Forma de pagamento obrigatoria para recarga de credito.');
  const stored = await readRow(bridge, 'clientes', clienteId, companyId);
  if (!stored) throw new Error('Cliente nao encontrado no cache local.');

  const { id, usuario_id, empresa_id, criado_em } = newRecord(companyId, body);
  const balance = storeCredit(finiteNumber(stored.saldo_credito_centavos) + valor_centavos);
  const cliente = { ...stored, ...balance, atualizado_em: criado_em };
  const movimento = {
    id,
    cliente_id: clienteId,
    usuario_id,
    empresa_id,
    colaborador_id: getSessionIdentity().colaboradorId,
    tipo: 'recarga',
    valor_centavos,
    forma_pagamento: paymentMethod,
    descricao: description || null,
    venda_id: null,
    criado_em,
  };
  const tables = { clientes: [cliente], movimentos_credito_cliente: [movimento] };
  await saveOfflineChange(bridge, companyId, tables, {
    tipo: 'cliente_credito_carregar',
    referenciaTabela: 'movimentos_credito_cliente',
    referenciaId: id,
    payload: { clienteId, amount, paymentMethod, description: description || null, offline_id: id },
  });
  return {
    ...cliente,
    offline: true,
    movimento_credito: movimentoListado(movimento),
    mensagem: 'Credito salvo offline. A recarga sera sincronizada quando o servidor voltar.',
  };
};

/** A positive whole number is in centavos; anything else in reais, text with a decimal point included. */
export function amountToCentavos(amount: unknown): number {
  const isCentavos = typeof amount === 'number' && Number.isInteger(amount) && amount > 0;
  return isCentavos ? amount : toCentavos(finiteNumber(amount));
}

function movimentoListado(row: OfflineRow): MovimentoCreditoCliente {
  const { id, tipo, cliente_id, criado_em, ...movement } = row as unknown as MovimentoRow;
  const valor_centavos = finiteNumber(movement.valor_centavos);
  return {
    id,
    clienteId: cliente_id,
    tipo,
    valor: valor_centavos / 100,
    valor_centavos,
    descricao: movement.descricao ?? null,
    formaPagamento: movement.forma_pagamento ?? null,
    vendaId: movement.venda_id ?? null,
    criado_em,
    dataMovimentacao: criado_em,
  };
}

interface MovimentoRow extends Pick<MovimentoCreditoCliente, 'id' | 'tipo'> {
  cliente_id: string;
  valor_centavos: unknown;
  forma_pagamento?: string | null;
  descricao?: string | null;
  venda_id?: string | null;
  criado_em: string;
}
