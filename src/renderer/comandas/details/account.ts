import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { ComandaReceiptData } from '../../printing/receipts/comanda-receipt-record.ts';
import { type ClosingSettings, computeClosingExtras, fixedClosingExtras } from '../closing-extras-rules.ts';
import type { ComandaPagamentosParciaisResumo } from '../comanda-fechamento-record.ts';
import { comandaItemsTotal } from '../comanda-items-total-rules.ts';
import type { Comanda } from '../comanda-record.ts';

/** What the account of an open comanda is made from, beside its lines. */
export interface OpenBill {
  settings: ClosingSettings;
  /** Null when it could not be read. */
  summary: ComandaPagamentosParciaisResumo | null;
  formas: readonly Pick<FormaPagamento, 'codigo' | 'nome'>[];
  /** Who pays the cover, as long as no partial payment has fixed how many. */
  persons: number;
}

/** What the account prints under its lines. Without a bill: the amounts that the comanda was closed with. */
export function accountAmounts(comanda: Comanda, bill: OpenBill | null): Amounts & PaymentsMade {
  if (!bill) return printedAmounts(comanda);
  const amounts = openAmounts(comanda, bill);
  return { ...amounts, ...(bill.summary ? paymentsMade(bill.summary, bill.formas) : sumPaid(comanda, amounts)) };
}

function openAmounts(comanda: Comanda, { settings, summary, persons }: OpenBill): Amounts {
  if (summary?.adicionais_definidos) return printedAmounts(summary);
  const subtotal = comandaItemsTotal(comanda.itens ?? []).total_centavos;
  if (!summary && comanda.soma_paga_parcial_centavos > 0) return printedAmounts(fixedClosingExtras(subtotal, comanda));
  const all = { aplicar_couvert: persons > 0, quantidade_pessoas: persons, aplicar_taxa_servico: true };
  return printedAmounts(computeClosingExtras(subtotal, all, settings));
}

type PaymentsMade = Pick<ComandaReceiptData, 'pagamentosParciais' | 'saldoRestanteCentavos'>;

function paymentsMade(summary: ComandaPagamentosParciaisResumo, formas: OpenBill['formas']): PaymentsMade {
  if (!summary.pagamentos.length) return {};
  return {
    pagamentosParciais: summary.pagamentos.map(({ metodo, valor_centavos, participante }) => ({
      metodo_label: formas.find(({ codigo }) => codigo === metodo)?.nome ?? metodo.toUpperCase(),
      valor_centavos,
      participante,
    })),
    saldoRestanteCentavos: summary.saldo_restante_centavos,
  };
}

/** Where the payments can't be read, the comanda still tells what they come to. */
function sumPaid(comanda: Comanda, { total_centavos }: Amounts): PaymentsMade {
  const valor_centavos = finiteNumber(comanda.soma_paga_parcial_centavos);
  if (valor_centavos <= 0) return {};
  return {
    pagamentosParciais: [{ metodo_label: 'Pagamentos parciais', valor_centavos }],
    saldoRestanteCentavos: Math.max(0, total_centavos - valor_centavos),
  };
}

type Amounts = Pick<
  Comanda,
  | 'couvert_quantidade_pessoas'
  | 'couvert_total_centavos'
  | 'taxa_servico_percentual'
  | 'taxa_servico_total_centavos'
  | 'desconto_centavos'
  | 'total_centavos'
>;

function printedAmounts(amounts: Amounts): Amounts {
  return {
    couvert_quantidade_pessoas: amounts.couvert_total_centavos > 0 ? amounts.couvert_quantidade_pessoas : 0,
    couvert_total_centavos: amounts.couvert_total_centavos,
    taxa_servico_percentual: amounts.taxa_servico_percentual,
    taxa_servico_total_centavos: amounts.taxa_servico_total_centavos,
    desconto_centavos: amounts.desconto_centavos,
    total_centavos: amounts.total_centavos,
  };
}
