import { X } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCurrency } from '../../../data/money.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import type { AgendamentoCliente } from '../public-booking-record.ts';
import { canBeCancelled, priceOf, startText, statusBadge } from './customer-appointment.ts';

interface AppointmentCardProps {
  agendamento: AgendamentoCliente;
  onCancel: () => void;
}

export function AppointmentCard({ agendamento, onCancel }: AppointmentCardProps) {
  const { cliente_nome, servico_nome, colaborador_nome, observacoes, status } = agendamento;
  const badge = statusBadge(status);
  const price = priceOf(agendamento);
  return (
    <li className="rounded-card bg-surface p-4 shadow-card">
      <div className="flex items-start gap-2">
        <div className="min-w-0 flex-1">
          <h3 className="text-base font-semibold wrap-anywhere">{cliente_nome}</h3>
          <p className="wrap-anywhere">{servico_nome || 'Serviço não especificado'}</p>
        </div>
        {badge.text && <Badge tone={badge.tone}>{badge.text}</Badge>}
        {canBeCancelled(agendamento) && (
          <IconButton label="Cancelar agendamento" className="-mt-2 -mr-2" onClick={onCancel}>
            <X />
          </IconButton>
        )}
      </div>
      <Fact label="Data:">{startText(agendamento)}</Fact>
      {colaborador_nome && <Fact label="Profissional:">{colaborador_nome}</Fact>}
      {price > 0 && <Fact label="Valor:">{formatCurrency(price)}</Fact>}
      {observacoes && <Fact label="Observações:">{observacoes}</Fact>}
    </li>
  );
}

function Fact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <p className="mt-1 wrap-anywhere">
      <span className="text-ink-muted">{label}</span> {children}
    </p>
  );
}
