import { finiteNumber } from '../../data/numbers.ts';
import {
  type ClosingExtras,
  type ClosingSettings,
  computeClosingExtras,
  fixedClosingExtras,
  sharedClosingExtras,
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
    /** Those of them that have paid no part, each with what is on it: they bear cover, service fee and discount. */
    unpaid?: readonly Pick<Comanda, 'id' | 'total_centavos' | 'couvert_quantidade_pessoas'>[];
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
  /** Partial payments have settled cover, fee and discount: entries no longer count. */
  isFixed: boolean;
  adicionais: ComandaAdicionais;
}

/** What a bill is worked out from. A batch has no summary. */
interface BillSources {
  comanda: BilledComanda;
  summary?: ComandaPagamentosParciaisResumo;
  settings?: ClosingSettings;
}

export function billOf({ comanda, summary, settings }: BillSources, entry: ExtrasEntry): Bill {
  if (summary && hasFixedExtras(summary)) return fixedBill(summary);

  const subtotal_centavos = summary?.subtotal_centavos ?? comanda.total_centavos;
  const subtotals = comanda.unpaid?.map(({ total_centavos }) => total_centavos) ?? [subtotal_centavos];
  const isFixed = subtotals.length === 0;
  const offered = offeredExtras(isFixed ? undefined : settings);
  const adicionais = {
    aplicar_couvert: entry.wantsCover && offered.coverCentavos > 0,
    quantidade_pessoas: headCount(entry.persons),
    aplicar_taxa_servico: entry.wantsFee && offered.feePercent > 0,
    desconto_centavos: entry.discountCentavos ?? 0,
  };
  const extras = extrasTogether(subtotals, adicionais, settings);
  const { couvert_total_centavos, taxa_servico_total_centavos, desconto_centavos } = extras;
  // In a batch, partly paid comandas owe the rest of their bills as well.
  const total_centavos = subtotal_centavos + couvert_total_centavos + taxa_servico_total_centavos - desconto_centavos;
  const saldo_restante_centavos = Math.max(0, total_centavos);
  return {
    ...extras,
    subtotal_centavos,
    total_centavos,
    soma_paga_centavos: 0,
    saldo_restante_centavos,
    isFixed,
    adicionais,
  };
}

function extrasTogether(subtotals: readonly number[], adicionais: ComandaAdicionais, settings?: ClosingSettings) {
  const shares = sharedClosingExtras(subtotals, adicionais, settings).filter((extras) => extras !== null);
  const sum = (field: keyof ClosingExtras) => shares.reduce((total, extras) => total + extras[field], 0);
  // The first one bears the cover.
  const [first = computeClosingExtras(0, {})] = shares;
  return {
    ...first,
    taxa_servico_total_centavos: sum('taxa_servico_total_centavos'),
    desconto_centavos: sum('desconto_centavos'),
  };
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

export function hasFixedExtras({ adicionais_definidos, soma_paga_centavos }: ComandaPagamentosParciaisResumo): boolean {
  return adicionais_definidos || soma_paga_centavos > 0;
}

function fixedBill(summary: ComandaPagamentosParciaisResumo): Bill {
  return { ...summary, isFixed: true, adicionais: adicionaisOf(summary) };
}

/** What has to be asked for to be charged these. */
export function adicionaisOf(extras: ClosingExtras): ComandaAdicionais {
  return {
    aplicar_couvert: extras.couvert_total_centavos > 0,
    quantidade_pessoas: extras.couvert_quantidade_pessoas || 1,
    aplicar_taxa_servico: extras.taxa_servico_percentual > 0,
    desconto_centavos: extras.desconto_centavos,
  };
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

/** A typed number of people: whole, and at least 1. */
export function headCount(typed: string): number {
  return Math.max(1, Number.parseInt(typed, 10) || 1);
}
