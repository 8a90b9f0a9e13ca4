import { Check, LoaderCircle, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Switch } from '../../shell/ui/fields/switch.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import type { SaveState } from './use-save-state.ts';

interface NotificationSectionProps {
  icone: LucideIcon;
  titulo: string;
  descricao: string;
  ativo: boolean;
  onAtivo?: (ativo: boolean) => void;
  estado: SaveState;
  /** For a section whose switches stand in its body, which then always shows. */
  semSwitch?: boolean;
  children?: ReactNode;
}

/** One kind of message: its switch, and its settings while it is on. */
export function NotificationSection({
  icone,
  titulo,
  descricao,
  ativo,
  onAtivo,
  estado,
  semSwitch,
  children,
}: NotificationSectionProps) {
  return (
    <SectionCard
      icon={icone}
      isActive={ativo}
      title={titulo}
      titleMark={<SaveStateBadge estado={estado} />}
      description={descricao}
      aside={!semSwitch && onAtivo && <Switch aria-label={titulo} checked={ativo} onCheckedChange={onAtivo} />}
    >
      {children && (ativo || semSwitch) && (
        <div className="flex flex-col gap-4 border-t border-line pt-4">{children}</div>
      )}
    </SectionCard>
  );
}

export function SaveStateBadge({ estado }: { estado: SaveState }) {
  return (
    <span aria-live="polite" className="flex shrink-0 items-center gap-1 text-xs text-ink-muted [&>svg]:size-3.5">
      {estado === 'salvando' && (
        <>
          <LoaderCircle className="animate-spin" />
          Salvando
        </>
      )}
      {estado === 'salvo' && (
        <>
          <Check className="text-success" />
          Salvo
        </>
      )}
    </span>
  );
}
