import { useQuery } from '@tanstack/react-query';
import { Clock } from 'lucide-react';
import { useLocation, useParams } from 'wouter';
import { formatCurrency } from '../../../data/money.ts';
import { pathSegment } from '../../../data/path-segment.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { BookingError, BookingFrame, BookingLoading, CompanyCard } from '../booking-frame.tsx';
import { agendaPublicaQuery } from '../public-booking.ts';
import type { AgendaPublica, ServicoPublico } from '../public-booking-record.ts';
import { formatServiceDuration, serviceGroups } from './service-groups.ts';

/** Where a company's booking link leads its customers. */
export function PublicBookingLandingPage() {
  const { empresaSlug } = useParams<{ empresaSlug: string }>();
  const [, navigate] = useLocation();
  const { data: agenda, isPending, error } = useQuery(agendaPublicaQuery(empresaSlug));
  const open = (page: string) => navigate(`/agendar/${pathSegment(empresaSlug)}/${page}`);

  if (isPending) return <BookingLoading />;
  if (!agenda) return <BookingError error={error} />;
  return (
    <BookingFrame action={<Button onClick={() => open('meus-agendamentos')}>Meus agendamentos</Button>}>
      <CompanyCard {...agenda.empresa} />
      <Services agenda={agenda} onBook={({ id }) => open(`servico/${pathSegment(id)}`)} />
    </BookingFrame>
  );
}

function Services({ agenda, onBook }: { agenda: AgendaPublica; onBook: (servico: ServicoPublico) => void }) {
  const { mostrar_preco, agrupar_por_categoria } = agenda.configuracoes;
  return serviceGroups(agenda).map(({ nome, servicos }) => (
    <section key={nome} aria-label={nome}>
      {agrupar_por_categoria && (
        <h2 className="mb-2 px-1 text-sm font-semibold text-ink-muted">{nome.toLocaleUpperCase('pt-BR')}</h2>
      )}
      <ol className="divide-y divide-line rounded-card bg-surface shadow-card empty:hidden">
        {servicos.map((servico, index) => (
          <li key={servico.id} className="flex flex-wrap items-center gap-3 p-4">
            <span className="w-5 shrink-0 text-center text-ink-faint tabular-nums">{index + 1}</span>
            <div className="min-w-24 flex-1">
              <h3 className="text-base font-medium wrap-anywhere">{servico.nome}</h3>
              <p className="flex flex-wrap items-center gap-x-3 text-ink-muted">
                {Boolean(servico.tempo_estimado_minutos) && (
                  <span className="flex items-center gap-1">
                    <Clock className="size-4" />
                    {formatServiceDuration(servico.tempo_estimado_minutos)}
                  </span>
                )}
                {mostrar_preco && Number(servico.preco) > 0 && (
                  <span className="money">
                    a partir de <strong className="font-semibold text-ink">{formatCurrency(servico.preco)}</strong>
                  </span>
                )}
              </p>
            </div>
            <Button variant="primary" size="lg" className="px-4" onClick={() => onBook(servico)}>
              Reservar<span className="sr-only"> {servico.nome}</span>
            </Button>
          </li>
        ))}
      </ol>
    </section>
  ));
}
