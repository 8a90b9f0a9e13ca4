import { roundCentavos } from '../../data/money.ts';
import { searchKey } from '../../data/search-text.ts';
import type {
  Componente,
  ProdutoGrupoComponentes,
  TipoCalculoComponentes,
} from '../../products/grupo-componentes-record.ts';
import type { CartItemComponente } from '../cart/cart-item-record.ts';

/** By group id, in the order of choosing. Within a group an option is known by its name. */
export type Choices = Readonly<Record<string, readonly CartItemComponente[]>>;

type Group = ProdutoGrupoComponentes;

export function offeredGroups(groups: readonly Group[]): Group[] {
  return keepOptions(
    groups.filter(({ ativo }) => ativo),
    ({ ativo }) => ativo,
  );
}

export function filterOptions(groups: readonly Group[], filter: string): Group[] {
  return keepOptions(groups, ({ nome }) => searchKey(nome).includes(searchKey(filter)));
}

/** Chooses an option, or takes it back. */
export function toggleOption(choices: Choices, group: Group, option: Componente): Choices {
  const { grupo_id, grupo_nome } = group;
  const { nome, preco_adicional_centavos } = option;
  const chosen = choices[grupo_id] ?? [];
  if (isChosen(choices, group, option)) return { ...choices, [grupo_id]: chosen.filter((one) => one.nome !== nome) };
  if (isFull(choices, group)) return choices;
  const kept = isSingleChoice(group) ? [] : chosen;
  return { ...choices, [grupo_id]: [...kept, { grupo_id, grupo_nome, nome, preco_adicional_centavos }] };
}

export function isChosen(choices: Choices, { grupo_id }: Group, option: Componente): boolean {
  return choices[grupo_id]?.some(({ nome }) => nome === option.nome) ?? false;
}

export function isSingleChoice(group: Group): boolean {
  return group.maximo_escolhas === 1;
}

/** A group of one choice never is: another replaces it. */
export function isFull(choices: Choices, group: Group): boolean {
  return !isSingleChoice(group) && chosenIn(choices, group).length >= group.maximo_escolhas;
}

export function isComplete(choices: Choices, groups: readonly Group[]): boolean {
  return groups.every((group) => !group.obrigatorio || chosenIn(choices, group).length >= group.minimo_escolhas);
}

export function chosenIn(choices: Choices, { grupo_id }: Group): readonly CartItemComponente[] {
  return choices[grupo_id] ?? [];
}

export function extraCentavos(choices: Choices, groups: readonly Group[]): number {
  return groups.reduce((sum, group) => {
    const prices = chosenIn(choices, group).map(({ preco_adicional_centavos }) => preco_adicional_centavos);
    return sum + groupExtra(group.tipo_calculo, prices);
  }, 0);
}

/** What options at these prices add together, in centavos. */
export function groupExtra(tipo: TipoCalculoComponentes, prices: readonly number[]): number {
  if (prices.length === 0) return 0;
  if (tipo === 'maior') return Math.max(...prices);
  const sum = prices.reduce((total, price) => total + price, 0);
  return tipo === 'media' ? roundCentavos(sum / prices.length) : sum;
}

function keepOptions(groups: readonly Group[], keeps: (option: Componente) => boolean): Group[] {
  return groups
    .map((group) => ({ ...group, componentes: group.componentes.filter(keeps) }))
    .filter(({ componentes }) => componentes.length > 0);
}
