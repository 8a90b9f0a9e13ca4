import { Badge, StatusDot } from '../../shell/ui/badge.tsx';
import type { Servico } from '../servico-record.ts';

export function ServiceStatus({ servico }: { servico: Servico }) {
  return servico.ativo ? <StatusDot>Ativo</StatusDot> : <Badge>Inativo</Badge>;
}
