import { Refusal } from '../frame/refusal.ts';

// Each piece becomes work for the kitchen: an order of millions would stop the server for everybody.
const MOST_OF_A_LINE = 1000;
const MOST_OF_AN_ORDER = 5000;

export function demandGuestQuantities(lines: readonly { quantidade: number }[]): void {
  let pieces = 0;
  for (const { quantidade } of lines) {
    if (!Number.isSafeInteger(quantidade) || quantidade < 1) throw invalid('Informe uma quantidade maior que zero.');
    if (quantidade > MOST_OF_A_LINE) throw invalid('Peça no máximo 1.000 unidades de cada item.');
    pieces += quantidade;
  }
  if (pieces > MOST_OF_AN_ORDER) throw invalid('Peça no máximo 5.000 unidades de uma vez.');
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
