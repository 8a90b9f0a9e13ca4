import type { Cliente } from '../../customers/cliente-record.ts';
import { toCentavos } from '../../data/money.ts';

export interface CreditSale {
  /** Some part of it is on credit. */
  temPrazo: boolean;
  cliente: Pick<Cliente, 'nome' | 'limite_devedor' | 'saldo_devedor'> | null | undefined;
  /** The whole total, not only the part on credit. */
  valorVendaReais: number;
}

/** In reais. */
export interface ExceededLimit {
  clienteNome: string;
  saldoDevedor: number;
  limiteDevedor: number;
  valorVenda: number;
}

/** Null for a sale that needs no authorisation. Reaching the limit is allowed, and a limit of 0 is none. */
export function exceededLimit({ temPrazo, cliente, valorVendaReais }: CreditSale): ExceededLimit | null {
  if (!temPrazo || !cliente) return null;
  const { nome, limite_devedor, saldo_devedor } = cliente;
  const limit = toCentavos(limite_devedor);
  const isExceeded = limit > 0 && toCentavos(saldo_devedor) + toCentavos(valorVendaReais) > limit;
  if (!isExceeded) return null;
  return { clienteNome: nome, saldoDevedor: saldo_devedor, limiteDevedor: limite_devedor, valorVenda: valorVendaReais };
}
