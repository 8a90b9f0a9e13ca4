import type { ContratoRemocao, ContratoResumo } from '../contrato-record.ts';

export function isRental({ tipo }: Pick<ContratoResumo, 'tipo'>): boolean {
  return tipo.toLowerCase() === 'locacao';
}

/** `cleansUp` undoes the rental too: its sales, and the hold on pieces that are out. Other contracts have nothing to undo. */
export function contractRemovalBody(
  contrato: Pick<ContratoResumo, 'tipo' | 'status'>,
  cleansUp: boolean,
): ContratoRemocao | undefined {
  if (!isRental(contrato)) return undefined;
  const isOut = ['entregue', 'assinado'].includes(contrato.status.toLowerCase());
  return { status_atual: contrato.status, devolver_estoque: cleansUp && isOut, excluir_vendas_relacionadas: cleansUp };
}
