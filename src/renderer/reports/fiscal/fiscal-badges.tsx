/*
 * Turns the raw type and status codes of a fiscal note into coloured badges, and supplies the
 * status choices for the report's filter. Both badges look their code up in a table and fall back
 * to the code itself, so a value that the tables lack still shows as text.
 */
import { Check, Clock, type LucideIcon, TriangleAlert, X } from 'lucide-react';
import { Badge } from '../../shell/ui/badge.tsx';
import { FISCAL_TYPE_OPTIONS } from './fiscal-notes.ts';

export function FiscalTypeBadge({ tipo }: { tipo: string }) {
  // An unlisted type, say 'cte', finds no label and no classes, and reads CTE on a plain badge.
  const known = FISCAL_TYPE_OPTIONS.find(({ value }) => value === tipo);
  return <Badge className={typeClasses[tipo]}>{known?.label ?? tipo.toUpperCase()}</Badge>;
}

const typeClasses: Record<string, string> = {
  nfce: 'bg-accent-soft text-accent-ink',
  nfe: 'bg-violet-soft text-violet-ink',
  nfse: 'bg-sky-soft text-sky-ink',
};

export function FiscalStatusBadge({ status }: { status: string }) {
  // The fallback has a label alone, so an unlisted status gets neither colour nor icon.
  const { label, look, icon: Icon } = states[status] ?? { label: status };
  return (
    <Badge className={look}>
      {Icon && <Icon aria-hidden />}
      {label}
    </Badge>
  );
}

/**
 * The order here is the order in the filter's list.
 */
export const FISCAL_STATUS_OPTIONS = [
  { value: 'autorizada', label: 'Autorizada' },
  { value: 'pendente', label: 'Pendente' },
  { value: 'processando', label: 'Processando' },
  { value: 'cancelada', label: 'Cancelada' },
  { value: 'rejeitada', label: 'Rejeitada' },
];

const states: Record<string, { label: string; look?: string; icon?: LucideIcon }> = {
  autorizada: { label: 'Autorizada', look: 'bg-success-soft text-success-ink', icon: Check },
  cancelada: { label: 'Cancelada', look: 'bg-danger-soft text-danger-ink', icon: X },
  pendente: { label: 'Pendente', look: 'bg-warning-soft text-warning-ink', icon: Clock },
  processando: { label: 'Processando', look: 'bg-accent-soft text-accent-ink', icon: Clock },
  rejeitada: { label: 'Rejeitada', look: 'bg-occupied text-white', icon: TriangleAlert },
};
