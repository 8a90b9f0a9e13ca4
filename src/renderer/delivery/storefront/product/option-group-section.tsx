import { Check, Minus, Plus } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import type { StorefrontOption, StorefrontOptionGroup } from '../api/public-store-record.ts';
import {
  type ChosenOptions,
  isSingleChoice,
  optionGroupRuleText,
  unitsInGroup,
  unitsOfOption,
} from './chosen-options.ts';

interface OptionGroupSectionProps {
  group: StorefrontOptionGroup;
  chosen: ChosenOptions;
  /** A choice is missing here, and was asked for. */
  isHighlighted: boolean;
  onAdd: (option: StorefrontOption) => void;
  onRemove: (option: StorefrontOption) => void;
}

export function OptionGroupSection({ group, chosen, isHighlighted, onAdd, onRemove }: OptionGroupSectionProps) {
  const isSingle = isSingleChoice(group);
  const Option = isSingle ? SingleOption : CountedOption;
  return (
    <section id={optionGroupSectionId(group)} aria-label={group.nome} className="pt-5">
      <GroupHeader group={group} units={unitsInGroup(chosen, group)} isHighlighted={isHighlighted} />
      {/* biome-ignore lint/a11y/useAriaPropsSupportedByRole: both of its roles have a name */}
      <div role={isSingle ? 'radiogroup' : 'group'} aria-label={group.nome}>
        {[...group.componentes].sort(byOrder).map((option) => (
          <Option
            key={option.id}
            option={option}
            count={unitsOfOption(chosen, group, option)}
            onAdd={() => onAdd(option)}
            onRemove={() => onRemove(option)}
          />
        ))}
      </div>
    </section>
  );
}

export function optionGroupSectionId({ id }: StorefrontOptionGroup): string {
  return `grupo-opcoes-${id}`;
}

export function byOrder(one: { ordem: number }, other: { ordem: number }): number {
  return one.ordem - other.ordem;
}

interface GroupHeaderProps {
  group: StorefrontOptionGroup;
  units: number;
  isHighlighted: boolean;
}

/** Stays on top while its options scroll, beside the sheet's close button. In a low window it would cover them. */
function GroupHeader({ group, units, isHighlighted }: GroupHeaderProps) {
  const { nome, minimo_escolhas, maximo_escolhas } = group;
  const isRequired = minimo_escolhas > 0;
  const isDone = isRequired && units >= minimo_escolhas;
  return (
    <header
      className={classes(
        'top-0 z-10 flex items-center gap-3 py-2.5 pr-16 pl-4 transition-colors not-short:sticky',
        isHighlighted ? 'bg-warning-soft text-warning-ink' : 'bg-canvas',
      )}
    >
      <div className="min-w-0 flex-1">
        <h3 className="text-base font-semibold wrap-anywhere">{nome}</h3>
        <p className={classes('text-xs', !isHighlighted && 'text-ink-muted')}>
          {optionGroupRuleText(group)}
          {maximo_escolhas > 1 && ` · ${units} de ${maximo_escolhas}`}
        </p>
      </div>
      <span
        className={classes(
          'inline-flex h-6 shrink-0 items-center gap-1 rounded-badge px-2 text-xs font-medium',
          isDone ? 'bg-success-soft text-success-ink' : isRequired ? 'bg-ink text-white' : 'bg-sunken text-ink-muted',
        )}
      >
        {isDone && <Check className="size-3.5" />}
        {isDone ? 'Pronto' : isRequired ? 'Obrigatório' : 'Opcional'}
      </span>
    </header>
  );
}

interface OptionProps {
  option: StorefrontOption;
  count: number;
  onAdd: () => void;
  onRemove: () => void;
}

function SingleOption({ option, count, onAdd, onRemove }: OptionProps) {
  const isChosen = count > 0;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a chosen option can be taken back, which a radio button can't
    <button
      type="button"
      role="radio"
      aria-checked={isChosen}
      onClick={isChosen ? onRemove : onAdd}
      className="flex min-h-14 w-full items-center gap-3 border-b border-line px-4 py-2 text-left -outline-offset-2 hover:bg-canvas"
    >
      <NameAndPrice option={option} />
      <span
        className={classes(
          'flex size-6 shrink-0 items-center justify-center rounded-full border',
          isChosen ? 'border-(--delivery-primary) bg-(--delivery-primary)' : 'border-edge bg-surface',
        )}
      >
        {isChosen && <span className="size-2.5 rounded-full bg-surface" />}
      </span>
    </button>
  );
}

/** The same option may be taken several times. */
function CountedOption({ option, count, onAdd, onRemove }: OptionProps) {
  return (
    <div className="flex min-h-14 items-center border-b border-line pr-3 hover:bg-canvas">
      {/* The "+" does the same for the keyboard. */}
      <button
        type="button"
        tabIndex={-1}
        onClick={onAdd}
        className="flex min-h-14 min-w-0 flex-1 items-center px-4 py-2 text-left"
      >
        <NameAndPrice option={option} />
      </button>
      {count > 0 && (
        <>
          <IconButton label={`Tirar ${option.nome}`} variant="secondary" className="rounded-full" onClick={onRemove}>
            <Minus />
          </IconButton>
          <span aria-live="polite" className="min-w-8 text-center text-base font-semibold tabular-nums">
            {count}
          </span>
        </>
      )}
      <IconButton label={`Adicionar ${option.nome}`} variant="row-filled" className="rounded-full" onClick={onAdd}>
        <Plus />
      </IconButton>
    </div>
  );
}

function NameAndPrice({ option: { nome, preco_adicional_centavos } }: Pick<OptionProps, 'option'>) {
  return (
    <span className="min-w-0 flex-1">
      <span className="block text-base leading-5 wrap-anywhere">{nome}</span>
      {preco_adicional_centavos > 0 && (
        <span className="money text-ink-muted">{`+ ${formatCentavos(preco_adicional_centavos)}`}</span>
      )}
    </span>
  );
}
