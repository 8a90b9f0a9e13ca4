import { formatCentavos } from '../data/money.ts';
import { finiteNumber } from '../data/numbers.ts';
import { type Html, html } from './html.ts';

/** An add-on of a sold item. */
export interface ItemComponent {
  nome: string;
  precoCentavos: number;
}

/** Reads the add-ons of an item, whether they come from a sale, a comanda or an order. */
export function normalizeItemComponents(componentes: unknown): ItemComponent[] {
  if (!Array.isArray(componentes)) return [];
  return componentes
    .map((componente) => {
      const { nome, componente_nome, componente_nome_snapshot, ...prices } = componente ?? {};
      const price = prices.preco_centavos ?? prices.preco_adicional_centavos ?? prices.preco_unitario_centavos;
      return {
        nome: String(nome ?? componente_nome ?? componente_nome_snapshot ?? '').trim(),
        precoCentavos: Math.max(Math.round(finiteNumber(price)), 0),
      };
    })
    .filter(({ nome }) => nome !== '');
}

/** One line for each add-on, with its price when it costs something. */
export function renderComponentsHtml(componentes: unknown, className = 'item-adicional'): Html {
  const lines = normalizeItemComponents(componentes).map(({ nome, precoCentavos }) => {
    const price = precoCentavos > 0 && ` +${formatCentavos(precoCentavos)}`;
    return html`<div class="${className}">${nome}${price}</div>`;
  });
  return html`${lines}`;
}

/** The counter writes the add-ons behind the item's name; a receipt has them on lines of their own. */
export function stripComponentsSuffix(descricao: string, componentes: unknown): string {
  const names = normalizeItemComponents(componentes).map(({ nome }) => nome);
  const suffix = ` - ${names.join(', ')}`;
  return names.length > 0 && descricao.endsWith(suffix) ? descricao.slice(0, -suffix.length) : descricao;
}

/** Leaves what the operator wrote, without the add-ons that stand between bars beside it. */
export function stripComponentsFromObservation(observacao: string | null | undefined, componentes: unknown): string {
  const names = normalizeItemComponents(componentes).map(({ nome }) => `+${nome}`);
  if (!observacao || names.length === 0) return observacao ?? '';
  const parts = observacao.split('|').map((part) => part.trim());
  return parts.filter((part) => part !== '' && part !== names.join(', ')).join(' | ');
}
