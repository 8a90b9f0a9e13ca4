import { Check } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import type { ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import {
  type ChosenOptions,
  chosenOfGroup,
  findChosen,
  isGroupFull,
  isGroupUnmet,
  toggleChosen,
} from './chosen-options.ts';

interface OptionChipsProps {
  group: ProdutoGrupoComponentes;
  /** Of all the product's groups. */
  chosen: ChosenOptions;
  onChange: (chosen: ChosenOptions) => void;
}

export function OptionChips({ group, chosen, onChange }: OptionChipsProps) {
  const { grupo_nome, obrigatorio, minimo_escolhas, maximo_escolhas } = group;
  const isUnmet = isGroupUnmet(chosen, group);
  return (
    <fieldset
      aria-label={grupo_nome}
      className={classes('min-w-0 rounded-card p-3', isUnmet ? 'bg-warning-soft' : 'bg-canvas')}
    >
      <div className="mb-2 flex items-center gap-2">
        <span className="truncate font-semibold">{grupo_nome}</span>
        {obrigatorio && <Badge tone="warning">Obrigatório</Badge>}
        <span className="ml-auto shrink-0 text-xs text-ink-muted tabular-nums">
          {maximo_escolhas === 1 ? 'Escolha 1' : `${chosenOfGroup(chosen, group).length} / ${maximo_escolhas}`}
        </span>
      </div>
      <div className="flex flex-wrap gap-2">
        {group.componentes.map((option) => {
          const isChosen = Boolean(findChosen(chosen, group, option));
          return (
            <button
              key={option.id}
              type="button"
              aria-pressed={isChosen}
              disabled={!isChosen && isGroupFull(chosen, group)}
              className="flex min-h-10 items-center gap-1.5 rounded-full border border-line-strong bg-surface px-3 text-left font-medium transition-colors hover:border-edge disabled:border-transparent disabled:bg-sunken disabled:text-ink-faint aria-pressed:border-accent aria-pressed:bg-accent aria-pressed:text-white"
              onClick={() => onChange(toggleChosen(chosen, group, option))}
            >
              <Check className={classes('size-4 shrink-0', !isChosen && 'text-line-strong')} />
              {option.nome}
              {option.preco_adicional_centavos > 0 && (
                <span className="money font-normal">+{formatCentavos(option.preco_adicional_centavos)}</span>
              )}
            </button>
          );
        })}
      </div>
      {/* The hint keeps its room, or the next group would move under the waiter's thumb. */}
      {isGroupUnmet([], group) && (
        <p className={classes('mt-2 text-xs font-medium text-warning-ink', !isUnmet && 'invisible')}>
          Escolha {minimo_escolhas === 1 ? '1 opção' : `pelo menos ${minimo_escolhas} opções`} para continuar.
        </p>
      )}
    </fieldset>
  );
}
