import { useQuery } from '@tanstack/react-query';
import { useLocation, useParams } from 'wouter';
import { pathSegment } from '../../../data/path-segment.ts';
import { BackButton, BookingError, BookingLoading } from '../booking-frame.tsx';
import { agendaPublicaQuery } from '../public-booking.ts';
import { BookingScreen } from './booking-screen.tsx';

/** Books one service of a company: with whom, on which day and when, once or several times. */
export function PublicBookingServicePage() {
  const { empresaSlug, servicoId } = useParams<{ empresaSlug: string; servicoId: string }>();
  const [, navigate] = useLocation();
  const { data: agenda, isPending, error } = useQuery(agendaPublicaQuery(empresaSlug));
  const servico = agenda?.servicos.find(({ id }) => String(id) === servicoId);
  const goBack = () => navigate(`/agendar/${pathSegment(empresaSlug)}`);

  if (isPending) return <BookingLoading />;
  if (!agenda || !servico) {
    return (
      <BookingError error={error}>
        <div className="mt-5">
          <BackButton onClick={goBack} />
        </div>
      </BookingError>
    );
  }
  return (
    <BookingScreen key={servicoId} slug={empresaSlug} empresa={agenda.empresa} servico={servico} onBack={goBack} />
  );
}
