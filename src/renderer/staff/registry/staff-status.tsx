import { Badge, StatusDot } from '../../shell/ui/badge.tsx';

interface StaffStatusProps {
  isBlocked: boolean | undefined;
  /** Stands on a red ground. */
  onDanger?: boolean;
}

export function StaffStatus({ isBlocked, onDanger }: StaffStatusProps) {
  if (!isBlocked) return <StatusDot>Ativo</StatusDot>;
  return (
    <Badge tone="danger" className={onDanger ? 'bg-surface' : undefined}>
      Bloqueado
    </Badge>
  );
}
