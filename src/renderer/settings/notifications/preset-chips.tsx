import type { ReactNode } from 'react';
import { classes } from '../../shell/ui/classes.ts';
import { pillClasses } from '../../shell/ui/pill-classes.ts';

interface PresetGroupProps {
  title: string;
  allowsSeveral?: boolean;
  children: ReactNode;
}

export function PresetGroup({ title, allowsSeveral, children }: PresetGroupProps) {
  return (
    <fieldset className="min-w-0">
      <legend className="mb-1.5 font-medium">
        {title}
        {allowsSeveral && <span className="font-normal text-ink-muted"> (pode marcar mais de um)</span>}
      </legend>
      {children}
    </fieldset>
  );
}

interface PresetChipsProps<Value> {
  values: readonly Value[];
  chosen: readonly Value[];
  label: (value: Value) => string;
  /** Told what the press asks for, so that a second one before the answer doesn't undo the first. */
  onChoose: (value: Value, isChosen: boolean) => void;
}

export function PresetChips<Value>({ values, chosen, label, onChoose }: PresetChipsProps<Value>) {
  return (
    <div className="flex flex-wrap gap-1.5">
      {values.map((value) => (
        <PresetChip
          key={label(value)}
          ativo={chosen.includes(value)}
          onClick={() => onChoose(value, !chosen.includes(value))}
        >
          {label(value)}
        </PresetChip>
      ))}
    </div>
  );
}

interface PresetChipProps {
  ativo: boolean;
  onClick: () => void;
  disabled?: boolean;
  title?: string;
  children: ReactNode;
}

export function PresetChip({ ativo, ...button }: PresetChipProps) {
  return (
    <button
      type="button"
      aria-pressed={ativo}
      {...button}
      className={classes(
        pillClasses,
        'bg-sunken px-4 text-ink-muted transition-colors hover:text-ink disabled:text-ink-faint aria-pressed:bg-accent aria-pressed:text-white',
      )}
    />
  );
}
