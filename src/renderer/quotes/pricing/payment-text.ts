import { formatCentavos } from '../../data/money.ts';

interface QuotePayment {
  /** The method's name. */
  nome: string | null | undefined;
  parcelas: number | null | undefined;
  entradaCentavos: number | null | undefined;
}

/** How a quote is to be paid: "Financiamento (12x) — Entrada: R$ 500,00". Companies write the methods' names their own way. */
export function paymentText({ nome, parcelas, entradaCentavos }: QuotePayment, dash = '—'): string {
  if (!nome) return '';
  const method = nome.toLowerCase();
  const isFinanced = method.includes('financiamento');
  const instalments = isFinanced || method.includes('cartão de crédito') ? ` (${parcelas || 1}x)` : '';
  const entrada = isFinanced && entradaCentavos ? ` ${dash} Entrada: ${formatCentavos(entradaCentavos)}` : '';
  return nome + instalments + entrada;
}
