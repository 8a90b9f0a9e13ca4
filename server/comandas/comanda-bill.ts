import {
  type ClosingExtras,
  fixedClosingExtras,
  sharedClosingExtras,
} from '../../src/renderer/comandas/closing-extras-rules.ts';
import { comandaItemsTotal } from '../../src/renderer/comandas/comanda-items-total-rules.ts';
import type { Records } from '../frame/records.ts';
import type { Adicionais } from './comanda-bodies.ts';
import type { Comanda } from './records/comandas.ts';
import { comandaSettings } from './records/comandas-configuracoes.ts';
import { type ItemComanda, itensComanda } from './records/itens-comanda.ts';

/** What a comanda comes to with the extras that are fixed so far. */
export interface ComandaBill extends ClosingExtras {
  subtotal_centavos: number;
  soma_paga_centavos: number;
  saldo_restante_centavos: number;
}

export function billOf(comanda: Comanda, itens: readonly ItemComanda[]): ComandaBill {
  const subtotal_centavos = comandaItemsTotal(itens).total_centavos;
  const couvert_total_centavos = comanda.couvert_quantidade_pessoas * comanda.couvert_unitario_centavos;
  const extras = fixedClosingExtras(subtotal_centavos, { ...comanda, couvert_total_centavos });
  const soma_paga_centavos = comanda.pagamentos_parciais.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const saldo_restante_centavos = Math.max(0, extras.total_centavos - soma_paga_centavos);
  return { subtotal_centavos, soma_paga_centavos, saldo_restante_centavos, ...extras };
}

/** What comandas that became one sale were charged for service, in percent of all their items: some may have had no fee. */
export function serviceFeePercent(company: Records, billed: readonly Comanda[]): number {
  const [first, ...others] = billed.map(({ taxa_servico_percentual }) => taxa_servico_percentual);
  if (others.every((percent) => percent === first)) return first ?? 0;
  const bills = billed.map((comanda) => billOf(comanda, itemsOf(company, comanda)));
  const fee = bills.reduce((sum, { taxa_servico_total_centavos }) => sum + taxa_servico_total_centavos, 0);
  const subtotal = bills.reduce((sum, { subtotal_centavos }) => sum + subtotal_centavos, 0);
  return subtotal > 0 ? Math.round((fee / subtotal) * 10_000) / 100 : 0;
}

/** Comandas that are billed together, each with its extras fixed, unless an earlier payment has done that. */
export function withExtras(
  company: Records,
  billed: readonly Comanda[],
  adicionais: Partial<Adicionais> = {},
): Comanda[] {
  const subtotals = billed.map((comanda) =>
    comanda.adicionais_definidos ? null : comandaItemsTotal(itemsOf(company, comanda)).total_centavos,
  );
  const shares = sharedClosingExtras(subtotals, adicionais, comandaSettings(company));
  return billed.map((comanda, place) => {
    const extras = shares[place];
    if (!extras) return comanda;
    const { couvert_unitario_centavos, couvert_quantidade_pessoas, taxa_servico_percentual, desconto_centavos } =
      extras;
    return {
      ...comanda,
      adicionais_definidos: true,
      couvert_unitario_centavos,
      couvert_quantidade_pessoas,
      taxa_servico_percentual,
      desconto_centavos,
    };
  });
}

/** Of a comanda of which nothing is paid. How many pay the cover stays known. */
export const noExtras = {
  adicionais_definidos: false,
  couvert_unitario_centavos: 0,
  taxa_servico_percentual: 0,
  desconto_centavos: 0,
};

export function itemsOf(company: Records, { id: comanda_id }: Pick<Comanda, 'id'>): ItemComanda[] {
  return company.list(itensComanda, { where: { comanda_id }, sort: 'criado_em' });
}
