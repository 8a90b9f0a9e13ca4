import { roundCentavos } from '../../data/money.ts';

interface PricedLine {
  quantidade: number;
  preco_unitario_centavos: number;
  /** Of the whole line. */
  desconto_centavos: number;
}

/** What is stored with a quote, by the server and by a station without a connection. Every line is rounded before it is added. */
export function savedTotals(lines: readonly PricedLine[], desconto_geral_centavos: number) {
  const subtotal_centavos = lines.reduce((sum, line) => sum + grossCentavos(line), 0);
  const net = lines.reduce((sum, line) => sum + lineTotalCentavos(line), 0);
  const valor_total_centavos = Math.max(0, net - desconto_geral_centavos);
  return {
    subtotal_centavos,
    total_descontos_centavos: subtotal_centavos - valor_total_centavos,
    desconto_geral_centavos,
    valor_total_centavos,
  };
}

export function lineTotalCentavos(line: PricedLine): number {
  return Math.max(0, grossCentavos(line) - line.desconto_centavos);
}

export function grossCentavos({ quantidade, preco_unitario_centavos }: Omit<PricedLine, 'desconto_centavos'>): number {
  return roundCentavos(quantidade * preco_unitario_centavos);
}
