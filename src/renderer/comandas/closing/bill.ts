import { formatCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import {
  type ClosingExtras,
  type ClosingSettings,
  computeClosingExtras,
  fixedClosingExtras,
} from '../closing-extras-rules.ts';
import type {
  ComandaAdicionais,
  ComandaPagamento,
  ComandaPagamentosParciaisResumo,
} from '../comanda-fechamento-record.ts';
import type { Comanda } from '../comanda-record.ts';

/** One comanda, or a record that stands for several of a table. */
export type BilledComanda = Pick<Comanda, 'id' | 'numero' | 'mesa_numero' | 'total_centavos'> &
  Partial<
    Pick<
      Comanda,
      | 'cliente_id'
      | 'cliente_nome'
      | 'total_andamento_centavos'
      | 'soma_paga_parcial_centavos'
      | 'couvert_quantidade_pessoas'
      | 'couvert_total_centavos'
      | 'taxa_servico_percentual'
      | 'desconto_centavos'
    >
  > & {
    /** Those that it stands for. */
    comandaIds?: readonly string[];
    /** What is on those of them that have paid neither cover nor service fee, and won't in this bill. */
    semAdicionaisCentavos?: number;
  };

/** Answers whether the comanda was closed; a failure has been told by then. */
export type FecharComanda = (
  comandaId: string,
  pagamentos: ComandaPagamento[],
  adicionais: ComandaAdicionais,
) => Promise<boolean>;

/** Before the table's id, it makes the id of comandas that are billed together. */
export const BATCH_PREFIX = 'lote-';

export function isBatch({ id }: Pick<Comanda, 'id'>): boolean {
  return String(id).startsWith(BATCH_PREFIX);
}

/** The extras as the cashier has entered them. A box counts only where the company charges it. */
export interface ExtrasEntry {
  wantsCover: boolean;
  persons: string;
  wantsFee: boolean;
  discountCentavos: number | null;
}

export const openingExtras: ExtrasEntry = { wantsCover: true, persons: '1', wantsFee: true, discountCentavos: null };

export interface Bill extends ClosingExtras {
  /** The items alone. */
  subtotal_centavos: number;
  soma_paga_centavos: number;
  saldo_restante_centavos: number;
  /** A partial payment has settled cover, fee and discount: entries no longer count. */
  isFixed: boolean;
  adicionais: ComandaAdicionais;
}

/** What a bill is worked out from. A batch has neither summary nor settings. */
interface BillSources {
  comanda: BilledComanda;
  summary?: ComandaPagamentosParciaisResumo;
  settings?: ClosingSettings;
}

export function billOf({ comanda, summary, settings }: BillSources, entry: ExtrasEntry): Bill {
  if (summary && (summary.adicionais_definidos || summary.soma_paga_centavos > 0)) return fixedBill(summary);

  const offered = offeredExtras(settings);
  const adicionais = {
    aplicar_couvert: entry.wantsCover && offered.coverCentavos > 0,
    quantidade_pessoas: headCount(entry.persons),
    aplicar_taxa_servico: entry.wantsFee && offered.feePercent > 0,
    desconto_centavos: entry.discountCentavos ?? 0,
  };
  const subtotal_centavos = summary?.subtotal_centavos ?? comanda.total_centavos;
  const extras = computeClosingExtras(subtotal_centavos, adicionais, settings);
  const saldo_restante_centavos = extras.total_centavos;
  return { ...extras, subtotal_centavos, soma_paga_centavos: 0, saldo_restante_centavos, isFixed: false, adicionais };
}

/** Of a comanda that was paid in part, as it tells that itself: without the server nobody knows who paid. */
export function summaryWithoutServer(comanda: BilledComanda): ComandaPagamentosParciaisResumo {
  const subtotal_centavos = comanda.total_andamento_centavos ?? 0;
  const soma_paga_centavos = finiteNumber(comanda.soma_paga_parcial_centavos);
  const extras = fixedClosingExtras(subtotal_centavos, comanda);
  return {
    pagamentos: [],
    adicionais_definidos: true,
    subtotal_centavos,
    soma_paga_centavos,
    ...extras,
    saldo_restante_centavos: Math.max(0, extras.total_centavos - soma_paga_centavos),
  };
}

function fixedBill(summary: ComandaPagamentosParciaisResumo): Bill {
  const adicionais = {
    aplicar_couvert: summary.couvert_total_centavos > 0,
    quantidade_pessoas: summary.couvert_quantidade_pessoas || 1,
    aplicar_taxa_servico: summary.taxa_servico_percentual > 0,
    desconto_centavos: summary.desconto_centavos,
  };
  return { ...summary, isFixed: true, adicionais };
}

/** What goes back to the guests: the bill has fallen below what they had paid. A centavo comes from rounded shares. */
export function overpaidCentavos({ soma_paga_centavos, total_centavos }: OverpaidBill): number {
  const excess = soma_paga_centavos - total_centavos;
  return excess > 1 ? excess : 0;
}

type OverpaidBill = Pick<Bill, 'soma_paga_centavos' | 'total_centavos'>;

/** The cover per person and the fee that the company charges; 0 where it doesn't. */
export function offeredExtras(settings: ClosingSettings | undefined) {
  const forOne = computeClosingExtras(0, { aplicar_couvert: true, aplicar_taxa_servico: true }, settings);
  return { coverCentavos: forOne.couvert_total_centavos, feePercent: forOne.taxa_servico_percentual };
}

/** "couvert" and "taxa de serviço (R$ 18,90)", as far as the company charges them. Nobody has counted the guests. */
export function namesOfExtras(subtotalCentavos: number, settings: ClosingSettings | undefined): string[] {
  const all = { aplicar_couvert: true, aplicar_taxa_servico: true };
  const { couvert_total_centavos, taxa_servico_total_centavos: fee } = computeClosingExtras(
    subtotalCentavos,
    all,
    settings,
  );
  const cover = couvert_total_centavos > 0 ? ['couvert'] : [];
  return fee > 0 ? [...cover, `taxa de serviço (${formatCentavos(fee)})`] : cover;
}

/** A typed number of people: whole, and at least 1. */
export function headCount(typed: string): number {
  return Math.max(1, Number.parseInt(typed, 10) || 1);
}
