import { roundCentavos } from '../data/money.ts';
import { finiteNumber } from '../data/numbers.ts';
import { isSet } from '../data/offline/local-rows.ts';
import type { ComandaAdicionais } from './comanda-fechamento-record.ts';

/** The company's settings that count. Local rows hold flags as 1 and 0, and numbers at times as text. */
export interface ClosingSettings {
  habilitar_couvert?: unknown;
  couvert_valor_centavos?: unknown;
  habilitar_taxa_servico?: unknown;
  taxa_servico_percentual?: unknown;
}

/** What a comanda is billed beside its items. */
export interface ClosingExtras {
  couvert_unitario_centavos: number;
  couvert_quantidade_pessoas: number;
  couvert_total_centavos: number;
  taxa_servico_percentual: number;
  taxa_servico_total_centavos: number;
  /** No more than the rest comes to. */
  desconto_centavos: number;
  /** The whole bill. */
  total_centavos: number;
}

/** Cover and service fee apply when the company charges them and the closing asks for them. The fee is on the items alone. */
export function computeClosingExtras(
  subtotalCentavos: number,
  adicionais: Partial<ComandaAdicionais>,
  settings: ClosingSettings = {},
): ClosingExtras {
  const hasCover = adicionais.aplicar_couvert && isSet(settings.habilitar_couvert);
  const hasFee = adicionais.aplicar_taxa_servico && isSet(settings.habilitar_taxa_servico);
  const couvert_unitario_centavos = notNegative(settings.couvert_valor_centavos);
  const couvert_quantidade_pessoas = hasCover
    ? Math.max(1, Math.round(finiteNumber(adicionais.quantidade_pessoas, 1)))
    : 0;
  const couvert_total_centavos = couvert_unitario_centavos * couvert_quantidade_pessoas;
  const taxa_servico_percentual = hasFee ? notNegative(settings.taxa_servico_percentual) : 0;
  const taxa_servico_total_centavos = serviceFee(subtotalCentavos, taxa_servico_percentual);
  const billed = subtotalCentavos + couvert_total_centavos + taxa_servico_total_centavos;
  const desconto_centavos = Math.min(billed, roundCentavos(notNegative(adicionais.desconto_centavos)));
  return {
    couvert_unitario_centavos,
    couvert_quantidade_pessoas,
    couvert_total_centavos,
    taxa_servico_percentual,
    taxa_servico_total_centavos,
    desconto_centavos,
    total_centavos: billed - desconto_centavos,
  };
}

export function serviceFee(itemsCentavos: number, percent: number): number {
  return roundCentavos((itemsCentavos * percent) / 100);
}

/**
 * Of comandas that are billed together, by what is on each of them; null stands for one that has paid a part, and keeps what that
 * has fixed. The others have a fee each. The first of them bears the cover, and the discount as far as it goes, then the next.
 */
export function sharedClosingExtras(
  subtotals: readonly (number | null)[],
  adicionais: Partial<ComandaAdicionais> = {},
  settings?: ClosingSettings,
): (ClosingExtras | null)[] {
  const first = subtotals.findIndex((subtotal) => subtotal !== null);
  let discountLeft = notNegative(adicionais.desconto_centavos);
  return subtotals.map((subtotal, place) => {
    if (subtotal === null) return null;
    const aplicar_couvert = adicionais.aplicar_couvert && place === first;
    const own = { ...adicionais, aplicar_couvert, desconto_centavos: discountLeft };
    const extras = computeClosingExtras(subtotal, own, settings);
    discountLeft -= extras.desconto_centavos;
    return extras;
  });
}

/** Of a comanda whose first partial payment has fixed them, on its items as they are by now. Local rows may hold text. */
export function fixedClosingExtras(
  subtotalCentavos: number,
  comanda: Partial<
    Record<
      'couvert_quantidade_pessoas' | 'couvert_total_centavos' | 'taxa_servico_percentual' | 'desconto_centavos',
      unknown
    >
  >,
): ClosingExtras {
  const quantidade_pessoas = finiteNumber(comanda.couvert_quantidade_pessoas);
  return computeClosingExtras(
    subtotalCentavos,
    {
      aplicar_couvert: quantidade_pessoas > 0,
      quantidade_pessoas,
      aplicar_taxa_servico: true,
      desconto_centavos: finiteNumber(comanda.desconto_centavos),
    },
    {
      habilitar_couvert: true,
      couvert_valor_centavos: finiteNumber(comanda.couvert_total_centavos) / Math.max(1, quantidade_pessoas),
      habilitar_taxa_servico: true,
      taxa_servico_percentual: comanda.taxa_servico_percentual,
    },
  );
}

function notNegative(value: unknown): number {
  return Math.max(0, finiteNumber(value));
}
