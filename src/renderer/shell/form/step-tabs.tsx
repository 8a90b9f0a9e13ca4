import { Check, Lock, TriangleExclamationPoint } from 'lucide-react';
import { bringIntoView } from '../ui/bring-into-view.ts';
import { classes } from '../ui/classes.ts';
import { pillClasses, pillRowClasses } from '../ui/pill-classes.ts';

export interface Step<Id extends string = string> {
  id: Id;
  label: string;
}

interface StepTabsProps<Id extends string> {
  passos: readonly Step<Id>[];
  passoAtivoId: Id;
  onSelecionar: (id: Id) => void;
  passosComErro?: ReadonlySet<Id>;
  passosConcluidos?: ReadonlySet<Id>;
  /** Those that wait for the steps before them. */
  passosBloqueados?: ReadonlySet<Id>;
}

/** The steps of a long form, which owns them: the pills only show how each stands and report clicks. */
export function StepTabs<Id extends string>({
  passos,
  passoAtivoId,
  onSelecionar,
  passosComErro = new Set(),
  passosConcluidos = new Set(),
  passosBloqueados = new Set(),
}: StepTabsProps<Id>) {
  return (
    <div className={classes(pillRowClasses, 'md:flex-wrap')}>
      {passos.map(({ id, label }, index) => {
        const active = id === passoAtivoId;
        const wrong = passosComErro.has(id);
        const locked = passosBloqueados.has(id);
        return (
          <button
            key={id}
            ref={active ? bringIntoView : undefined}
            type="button"
            aria-current={active ? 'step' : undefined}
            disabled={locked}
            title={locked ? 'Complete os passos anteriores primeiro' : undefined}
            onClick={() => onSelecionar(id)}
            className={classes(
              pillClasses,
              'pr-3.5 pl-2',
              active ? looks.active : wrong ? looks.wrong : locked ? looks.locked : looks.plain,
            )}
          >
            <span
              className={classes(
                'flex size-6 items-center justify-center rounded-full bg-surface text-xs font-semibold [&>svg]:size-3',
                active && 'text-accent',
              )}
            >
              {wrong ? (
                <TriangleExclamationPoint aria-label="Com erro" />
              ) : passosConcluidos.has(id) ? (
                <Check aria-label="Completa" className={active ? undefined : 'text-success-ink'} />
              ) : locked ? (
                <Lock aria-hidden />
              ) : (
                index + 1
              )}
            </span>
            {label}
          </button>
        );
      })}
    </div>
  );
}

const looks = {
  active: 'bg-accent text-white',
  wrong: 'bg-danger-soft text-danger-ink',
  plain: 'bg-sunken text-ink-muted hover:text-ink',
  locked: 'bg-sunken text-ink-faint',
};
