import type { ContratoResumo } from '../contrato-record.ts';

/** What the page itself filters by; the server has searched and filtered by status. */
export interface ContractFilters {
  /** A customer's name; empty for all. */
  cliente: string;
  caucao: YesNo;
  vencido: YesNo;
}

export type YesNo = 'todos' | 'sim' | 'nao';

export function passesFilters(contrato: ContratoResumo, filters: ContractFilters, today: string): boolean {
  const { cliente, caucao, vencido } = filters;
  const endedBefore = contrato.data_fim !== null && contrato.data_fim.slice(0, today.length) < today;
  // Of those that are over nobody is late any more.
  const isOver = ['finalizado', 'encerrado', 'cancelado'].includes(contrato.status.toLowerCase());
  return (
    (!cliente || contrato.cliente_nome === cliente) &&
    fits(caucao, contrato.valor_caucao_centavos > 0) &&
    fits(vencido, endedBefore) &&
    !(vencido === 'sim' && isOver)
  );
}

function fits(wanted: YesNo, isSo: boolean): boolean {
  return wanted === 'todos' || (wanted === 'sim') === isSo;
}
