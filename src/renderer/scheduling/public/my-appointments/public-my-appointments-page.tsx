import { useQuery } from '@tanstack/react-query';
import { CalendarSearch, UserRound } from 'lucide-react';
import { type FormEvent, useState } from 'react';
import { useLocation, useParams } from 'wouter';
import { pathSegment } from '../../../data/path-segment.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { Loading } from '../../../shell/ui/loading.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { BackButton, BookingFrame } from '../booking-frame.tsx';
import { agendamentosClienteQuery } from '../public-booking.ts';
import type { AgendamentoCliente } from '../public-booking-record.ts';
import { AppointmentCard } from './appointment-card.tsx';
import { CancelDialog } from './cancel-dialog.tsx';

/** What was booked under a phone number, which is the only key to it. */
export function PublicMyAppointmentsPage() {
  const { empresaSlug } = useParams<{ empresaSlug: string }>();
  const [, navigate] = useLocation();
  const [telefone, setTelefone] = useState('');
  const [cancelling, setCancelling] = useState<AgendamentoCliente | null>(null);
  return (
    <BookingFrame
      action={<BackButton onClick={() => navigate(`/agendar/${pathSegment(empresaSlug)}`)} />}
      dialog={
        cancelling && (
          <CancelDialog
            slug={empresaSlug}
            telefone={telefone}
            agendamento={cancelling}
            onClose={() => setCancelling(null)}
          />
        )
      }
    >
      <section className="flex items-center gap-4 rounded-card bg-surface p-4 shadow-card">
        <span className="flex size-12 shrink-0 items-center justify-center rounded-full bg-accent-soft text-accent-ink">
          <UserRound className="size-6" />
        </span>
        <div>
          <p className="text-sm text-ink-muted">Seja bem vindo(a) ao</p>
          <h1 className="text-xl font-semibold">Meus agendamentos</h1>
        </div>
      </section>
      {telefone ? (
        <Appointments
          slug={empresaSlug}
          telefone={telefone}
          onCancel={setCancelling}
          onOtherNumber={() => setTelefone('')}
        />
      ) : (
        <PhoneForm onSearch={setTelefone} />
      )}
    </BookingFrame>
  );
}

function PhoneForm({ onSearch }: { onSearch: (telefone: string) => void }) {
  const [typed, setTyped] = useState('');

  function search(event: FormEvent) {
    event.preventDefault();
    if (typed.trim()) onSearch(typed.trim());
    else toast.error('Atenção', 'Informe seu número de telefone/WhatsApp');
  }

  return (
    <form noValidate onSubmit={search} className="space-y-4 rounded-card bg-surface p-4 shadow-card">
      <h2 className="text-base font-semibold">Informe seu número de telefone/WhatsApp</h2>
      <Field label="Número de telefone/WhatsApp" required>
        <TextField
          size="lg"
          type="tel"
          autoComplete="tel"
          placeholder="(00) 00000-0000"
          value={typed}
          onChange={(event) => setTyped(event.target.value)}
        />
      </Field>
      <Button type="submit" variant="primary" size="lg" className="w-full">
        Buscar meus agendamentos
      </Button>
    </form>
  );
}

interface AppointmentsProps {
  slug: string;
  telefone: string;
  onCancel: (agendamento: AgendamentoCliente) => void;
  onOtherNumber: () => void;
}

function Appointments({ slug, telefone, onCancel, onOtherNumber }: AppointmentsProps) {
  const query = useQuery(agendamentosClienteQuery(slug, telefone));
  return (
    <section>
      <div className="mb-3 flex flex-wrap items-center justify-between gap-2 px-1">
        <h2 className="text-lg font-semibold">Meus agendamentos</h2>
        <Button onClick={onOtherNumber}>Buscar outro número</Button>
      </div>
      {query.isPending && <Loading>Buscando agendamentos...</Loading>}
      {query.isLoadingError && <ErrorState retrying={query.isFetching} onRetry={() => query.refetch()} />}
      {query.data?.length === 0 && (
        <EmptyState icon={<CalendarSearch />} title="Nenhum agendamento encontrado para este número." />
      )}
      <ul className="space-y-3">
        {query.data?.map((agendamento) => (
          <AppointmentCard key={agendamento.id} agendamento={agendamento} onCancel={() => onCancel(agendamento)} />
        ))}
      </ul>
    </section>
  );
}
