import { ChevronRight } from 'lucide-react';
import { memo } from 'react';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { bringMarkedIntoView } from '../../shell/ui/bring-into-view.ts';
import { classes } from '../../shell/ui/classes.ts';
import type { ResultRowPlace } from '../../shell/ui/tables/result-row.tsx';
import type { Cliente } from '../cliente-record.ts';
import { cpfText, phoneText } from './picker-texts.ts';

interface CustomerOptionProps extends ResultRowPlace {
  cliente: Cliente;
  onPoint: (index: number) => void;
  onPick: (cliente: Cliente) => void;
}

export const CustomerOption = memo(({ id, index, isHighlighted, cliente, onPoint, onPick }: CustomerOptionProps) => (
  // biome-ignore lint/a11y/useKeyWithClickEvents: the picker's keys steer the list from the search field.
  <div
    ref={isHighlighted ? bringMarkedIntoView : undefined}
    id={id}
    role="option"
    tabIndex={-1}
    aria-selected={isHighlighted}
    onPointerMove={() => onPoint(index)}
    onClick={() => onPick(cliente)}
    className={classes(
      'flex h-14 items-center gap-3 border-b border-l-3 border-b-line pr-5 pl-4.25 outline-none',
      isHighlighted ? 'border-l-accent bg-accent-soft' : 'border-l-transparent',
    )}
  >
    <div className="min-w-0 flex-1">
      <p className="truncate text-base font-medium" title={cliente.nome}>
        {cliente.nome}
      </p>
      <p className="flex text-xs text-ink-muted tabular-nums">
        <span className="w-40 shrink-0 truncate">{phoneText(cliente.telefone)}</span>
        <span className="truncate">
          {cpfText(cliente.cpf) || formatCpfCnpj(cliente.cnpj ?? '') || 'CPF não informado'}
        </span>
      </p>
    </div>
    <ChevronRight className={classes('size-4 shrink-0', isHighlighted ? 'text-accent' : 'text-ink-faint')} />
  </div>
));
