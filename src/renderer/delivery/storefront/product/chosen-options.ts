import { finiteNumber } from '../../../data/numbers.ts';
import type { StorefrontOption, StorefrontOptionGroup } from '../api/public-store-record.ts';
import type { SelectedOption } from '../rules/store-price-rules.ts';

/** One for each unit, in the order of choosing. */
export type ChosenOptions = readonly SelectedOption[];

/** In a group of one choice the new one takes the place of the old. */
export function withOption(
  chosen: ChosenOptions,
  group: StorefrontOptionGroup,
  option: StorefrontOption,
): ChosenOptions {
  const kept = isSingleChoice(group) ? chosen.filter((one) => !isOfGroup(one, group)) : chosen;
  return [...kept, selectedOption(group, option)];
}

export function selectedOption(group: StorefrontOptionGroup, option: StorefrontOption): SelectedOption {
  return {
    grupo_produto_id: group.id,
    grupo_id: group.grupo_id,
    grupo_nome: group.nome,
    componente_id: option.id,
    componente_nome: option.nome,
    preco_adicional_centavos: finiteNumber(option.preco_adicional_centavos),
  };
}

/** Takes back one unit. */
export function withoutOption(
  chosen: ChosenOptions,
  group: StorefrontOptionGroup,
  option: StorefrontOption,
): ChosenOptions {
  const first = chosen.findIndex((one) => isOfGroup(one, group) && one.componente_id === option.id);
  return chosen.filter((_, index) => index !== first);
}

export function unitsInGroup(chosen: ChosenOptions, group: StorefrontOptionGroup): number {
  return chosen.filter((one) => isOfGroup(one, group)).length;
}

export function unitsOfOption(chosen: ChosenOptions, group: StorefrontOptionGroup, option: StorefrontOption): number {
  return chosen.filter((one) => isOfGroup(one, group) && one.componente_id === option.id).length;
}

export function isSingleChoice({ maximo_escolhas }: StorefrontOptionGroup): boolean {
  return maximo_escolhas === 1;
}

export function isFull(chosen: ChosenOptions, group: StorefrontOptionGroup): boolean {
  return !isSingleChoice(group) && unitsInGroup(chosen, group) >= group.maximo_escolhas;
}

/** The groups that still need a choice. */
export function missingGroups(
  chosen: ChosenOptions,
  groups: readonly StorefrontOptionGroup[],
): readonly StorefrontOptionGroup[] {
  return groups.filter((group) => unitsInGroup(chosen, group) < group.minimo_escolhas);
}

export function optionGroupRuleText({
  minimo_escolhas: least,
  maximo_escolhas: most,
}: Pick<StorefrontOptionGroup, 'minimo_escolhas' | 'maximo_escolhas'>): string {
  const options = (count: number) => `${count} ${count === 1 ? 'opção' : 'opções'}`;
  if (least > 0) return least === most ? `Escolha ${options(least)}` : `Escolha de ${least} a ${most} opções`;
  return `Escolha até ${options(most)}`;
}

function isOfGroup({ grupo_produto_id }: SelectedOption, { id }: StorefrontOptionGroup): boolean {
  return grupo_produto_id === id;
}
