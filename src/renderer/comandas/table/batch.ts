import { finiteNumber } from '../../data/numbers.ts';
import { BATCH_PREFIX, type BilledComanda } from '../closing/bill.ts';
import type { Comanda, Mesa } from '../comanda-record.ts';
import { runningTotal } from '../screen/tile-figures.ts';

export function itemCount({ total_itens_andamento, total_itens }: Comanda): number {
  return finiteNumber(total_itens_andamento ?? total_itens);
}

/**
 * What comandas that are billed together still owe. A partly paid one owes the rest of the bill that its first payment fixed; what
 * it had paid above that counts for the others.
 */
export function batchTotal(comandas: readonly Comanda[]): number {
  const owed = comandas.reduce((sum, comanda) => {
    if (!hasPaid(comanda)) return sum + runningTotal(comanda);
    const billed = Math.max(0, finiteNumber(comanda.total_centavos) - finiteNumber(comanda.desconto_centavos));
    return sum + billed - finiteNumber(comanda.soma_paga_parcial_centavos);
  }, 0);
  return Math.max(0, owed);
}

/** A part of its bill, whose cover and fee are fixed by that. */
function hasPaid({ soma_paga_parcial_centavos }: Comanda): boolean {
  return finiteNumber(soma_paga_parcial_centavos) > 0;
}

export function canBillTogether(comandas: readonly Comanda[]): boolean {
  return comandas.length >= 2 && batchTotal(comandas) > 0 && comandas.some((comanda) => itemCount(comanda) > 0);
}

/** Stands for the selected comandas in the close dialog. */
export function batchComanda(mesa: Mesa, mesaWord: string, comandas: readonly Comanda[]): BilledComanda {
  return {
    id: `${BATCH_PREFIX}${mesa.id}`,
    comandaIds: comandas.map(({ id }) => id),
    numero: `${mesaWord} ${mesa.numero}`,
    mesa_numero: mesa.numero,
    cliente_nome: comandas.length > 1 ? `${comandas.length} comandas` : comandas[0]?.cliente_nome,
    total_centavos: batchTotal(comandas),
    unpaid: comandas
      .filter((comanda) => !hasPaid(comanda))
      .map((comanda) => ({ ...comanda, total_centavos: runningTotal(comanda) })),
  };
}
