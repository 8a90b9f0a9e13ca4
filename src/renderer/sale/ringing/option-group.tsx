import { Check } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import type { Componente, ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { type Choices, chosenIn, isChosen, isFull, isSingleChoice } from './option-choices.ts';

interface OptionGroupProps {
  group: ProdutoGrupoComponentes;
  choices: Choices;
  onChoose: (group: ProdutoGrupoComponentes, option: Componente, button: HTMLElement) => void;
}

export function OptionGroup({ group, choices, onChoose }: OptionGroupProps) {
  const isSingle = isSingleChoice(group);
  return (
    <fieldset aria-label={group.grupo_nome} className="min-w-0">
      <div className="mb-1.5 flex items-center gap-2">
        <span className="truncate font-semibold">{group.grupo_nome}</span>
        {group.obrigatorio && <Badge tone="warning">Obrigatório</Badge>}
        <span className="ml-auto shrink-0 text-xs text-ink-muted tabular-nums">
          {isSingle ? 'Escolha 1' : `${chosenIn(choices, group).length} / ${group.maximo_escolhas}`}
        </span>
      </div>
      {group.componentes.map((option) => {
        const chosen = isChosen(choices, group, option);
        return (
          // biome-ignore lint/a11y/useAriaPropsSupportedByRole: both of its roles are checked.
          <button
            key={option.id}
            type="button"
            role={isSingle ? 'radio' : 'checkbox'}
            aria-checked={chosen}
            // Not `disabled`: the arrows must get past the rest of a full group.
            aria-disabled={!chosen && isFull(choices, group)}
            data-stop=""
            onClick={({ currentTarget }) => onChoose(group, option, currentTarget)}
            className="flex h-10 w-full items-center gap-3 rounded-control px-3 text-left text-base -outline-offset-2 hover:bg-canvas focus:outline-2 focus:outline-accent aria-checked:bg-accent-soft aria-disabled:text-ink-faint"
          >
            <span
              className={classes(
                'flex size-4.5 shrink-0 items-center justify-center border text-white',
                isSingle ? 'rounded-full' : 'rounded-badge',
                chosen ? 'border-accent bg-accent' : 'border-edge bg-surface',
              )}
            >
              {chosen && <Check className="size-3.5" strokeWidth={3} />}
            </span>
            <span className="min-w-0 flex-1 truncate" title={option.nome}>
              {option.nome}
            </span>
            {option.preco_adicional_centavos > 0 && (
              <span className="money text-sm font-medium">+{formatCentavos(option.preco_adicional_centavos)}</span>
            )}
          </button>
        );
      })}
    </fieldset>
  );
}
