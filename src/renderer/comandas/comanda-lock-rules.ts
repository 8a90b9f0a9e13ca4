export const COMANDA_LOCKED_MESSAGE =
  'A conta desta mesa já foi impressa. Peça pro caixa liberar a mesa pra lançar mais itens.';

/** Once its bill is printed, nothing more is ordered on a comanda. */
export function assertComandaNotLocked({ travada_em }: { travada_em?: unknown }): void {
  if (travada_em) throw new Error(COMANDA_LOCKED_MESSAGE);
}
