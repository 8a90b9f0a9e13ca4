import { Refusal } from '../frame/refusal.ts';

/** Each piece becomes work for the kitchen: an order of millions would stop the server for everybody. */
const MOST_OF_A_LINE = 1000;

export function demandGuestQuantity(quantidade: number): void {
  if (!Number.isSafeInteger(quantidade) || quantidade < 1) throw invalid('Informe uma quantidade maior que zero.');
  if (quantidade > MOST_OF_A_LINE) throw invalid('Peça no máximo 1.000 unidades de cada item.');
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
