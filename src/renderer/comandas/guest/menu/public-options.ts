import { type Choices, chosenIn, isFull, isSingleChoice } from '../../../sale/ringing/option-choices.ts';
import type { ComandaItemComponente } from '../../comanda-record.ts';
import type { CardapioPublicoGrupo, CardapioPublicoOpcao } from '../mesa-publica-record.ts';

export type PublicChoices = Choices<ComandaItemComponente>;

/** Chooses an option, or takes it back. In a group of one choice another replaces it. */
export function togglePublicOption(
  choices: PublicChoices,
  group: CardapioPublicoGrupo,
  option: CardapioPublicoOpcao,
): PublicChoices {
  const { grupo_id, grupo_nome } = group;
  const chosen = chosenIn(choices, group);
  const others = chosen.filter(({ componente_item_id }) => componente_item_id !== option.id);
  if (others.length < chosen.length) return { ...choices, [grupo_id]: others };
  if (isFull(choices, group)) return choices;

  const preco_adicional_centavos = option.preco_adicional_centavos ?? 0;
  const added = { componente_item_id: option.id, grupo_nome, nome: option.nome, preco_adicional_centavos };
  return { ...choices, [grupo_id]: isSingleChoice(group) ? [added] : [...others, added] };
}

export function groupTag(group: CardapioPublicoGrupo): string {
  if (group.obrigatorio) return 'Obrigatório';
  return isSingleChoice(group) ? 'Escolha 1' : `Escolha até ${group.maximo_escolhas}`;
}
