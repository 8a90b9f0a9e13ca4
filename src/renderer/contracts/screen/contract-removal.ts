import { type ContratoRemocao, type ContratoResumo, isRental, type OwnerConsent } from '../contrato-record.ts';

/** `cleansUp` undoes the rental too: its sales, and the hold on pieces that are out. Other contracts have nothing to undo. */
export function contractRemovalBody(
  { senha_proprietario, ...contrato }: Pick<ContratoResumo, 'tipo' | 'status'> & OwnerConsent,
  cleansUp: boolean,
): ContratoRemocao | undefined {
  if (!isRental(contrato)) return undefined;
  const isOut = ['entregue', 'assinado'].includes(contrato.status.toLowerCase());
  return {
    devolver_estoque: cleansUp && isOut,
    excluir_vendas_relacionadas: cleansUp,
    ...(senha_proprietario && { senha_proprietario }),
  };
}
