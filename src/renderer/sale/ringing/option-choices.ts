import { searchKey } from '../../data/search-text.ts';
import {
  type ChoiceRules,
  type Componente,
  groupExtra,
  type ProdutoGrupoComponentes,
} from '../../products/grupo-componentes-record.ts';
import type { CartItemComponente } from '../cart/cart-item-record.ts';

/** By group id, in the order of choosing. At the counter an option is known by its name within its group. */
export type Choices<Chosen = CartItemComponente> = Readonly<Record<string, readonly Chosen[]>>;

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

export function isSingleChoice(group: ChoiceRules): boolean {
  return group.maximo_escolhas === 1;
}

/** A group of one choice never is: another replaces it. */
export function isFull(choices: Choices<unknown>, group: ChoiceRules): boolean {
  return !isSingleChoice(group) && chosenIn(choices, group).length >= group.maximo_escolhas;
}

export function isComplete(choices: Choices<unknown>, groups: readonly ChoiceRules[]): boolean {
  return groups.every((group) => !group.obrigatorio || chosenIn(choices, group).length >= group.minimo_escolhas);
}

export function chosenIn<Chosen>(choices: Choices<Chosen>, { grupo_id }: ChoiceRules): readonly Chosen[] {
  return choices[grupo_id] ?? [];
}

export function extraCentavos(
  choices: Choices<{ preco_adicional_centavos: number }>,
  groups: readonly ChoiceRules[],
): number {
  return groups.reduce((sum, group) => {
    const prices = chosenIn(choices, group).map(({ preco_adicional_centavos }) => preco_adicional_centavos);
    return sum + groupExtra(group.tipo_calculo, prices);
  }, 0);
}

function keepOptions(groups: readonly Group[], keeps: (option: Componente) => boolean): Group[] {
  return groups
    .map((group) => ({ ...group, componentes: group.componentes.filter(keeps) }))
    .filter(({ componentes }) => componentes.length > 0);
}
