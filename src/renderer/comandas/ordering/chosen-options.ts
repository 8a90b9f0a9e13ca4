import { type Componente, groupExtra, type ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import type { ComandaItemComponente } from '../comanda-record.ts';

/** In the order of choosing, as an order carries them. Groups are told apart by their names. */
export type ChosenOptions = readonly ComandaItemComponente[];

export type OptionGroup = Pick<
  ProdutoGrupoComponentes,
  'grupo_nome' | 'obrigatorio' | 'minimo_escolhas' | 'maximo_escolhas' | 'tipo_calculo'
>;

type Option = Pick<Componente, 'id' | 'nome' | 'preco_adicional_centavos'>;

/** Chooses an option, or takes it back. A full group takes no other, also when it is a group of one. */
export function toggleChosen(chosen: ChosenOptions, group: OptionGroup, option: Option): ChosenOptions {
  const entry = findChosen(chosen, group, option);
  if (entry) return chosen.filter((other) => other !== entry);
  if (isGroupFull(chosen, group)) return chosen;
  const { id, nome, preco_adicional_centavos } = option;
  return [...chosen, { componente_item_id: id, grupo_nome: group.grupo_nome, nome, preco_adicional_centavos }];
}

export function findChosen(chosen: ChosenOptions, group: OptionGroup, option: Option) {
  return chosenOfGroup(chosen, group).find(
    ({ componente_item_id, nome }) => componente_item_id === option.id && nome === option.nome,
  );
}

export function isGroupFull(chosen: ChosenOptions, group: OptionGroup): boolean {
  return chosenOfGroup(chosen, group).length >= group.maximo_escolhas;
}

export function isGroupUnmet(chosen: ChosenOptions, group: OptionGroup): boolean {
  return group.obrigatorio && chosenOfGroup(chosen, group).length < group.minimo_escolhas;
}

export function optionsSurcharge(chosen: ChosenOptions, groups: readonly OptionGroup[]): number {
  return groups.reduce((sum, group) => {
    const prices = chosenOfGroup(chosen, group).map(({ preco_adicional_centavos }) => preco_adicional_centavos);
    return sum + groupExtra(group.tipo_calculo, prices);
  }, 0);
}

export function chosenOfGroup(chosen: ChosenOptions, group: OptionGroup): ChosenOptions {
  return chosen.filter(({ grupo_nome }) => grupo_nome === group.grupo_nome);
}
