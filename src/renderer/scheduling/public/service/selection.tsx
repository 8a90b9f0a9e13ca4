import { CalendarX2, ChevronLeft, ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { dayDate, monthTitle, shortDay, weekdayName } from '../booking-dates.ts';
import { formatServiceDuration } from '../landing/service-groups.ts';
import type { ServicoPublico } from '../public-booking-record.ts';
import { RoundPicture } from '../round-picture.tsx';
import type { Booking } from './use-booking.ts';

interface SelectionProps {
  servico: ServicoPublico;
  booking: Booking;
  /** What else can be done with the choice. */
  children: ReactNode;
}

/** Professional, day and time, each shown once the step before it is taken. */
export function Selection({ servico, booking, children }: SelectionProps) {
  const { colaboradorId } = booking;
  return (
    <>
      <p className="flex flex-wrap items-baseline gap-x-3 px-1">
        <strong className="text-base font-semibold">{servico.nome}</strong>
        <span className="text-ink-muted">{formatServiceDuration(servico.tempo_estimado_minutos)}</span>
      </p>
      <Step title="Selecione o profissional">
        <Professionals booking={booking} />
      </Step>
      {colaboradorId && (
        <Step title="Selecione a data">
          <WeekStrip booking={booking} />
        </Step>
      )}
      {colaboradorId && (
        <Step
          title="Selecione o horário"
          note={`${weekdayName(dayDate(booking.day))}, ${shortDay(dayDate(booking.day))}`}
        >
          <Times booking={booking} />
        </Step>
      )}
      {children}
    </>
  );
}

function Step({ title, note, children }: { title: string; note?: string; children: ReactNode }) {
  return (
    <section aria-label={title} className="rounded-card bg-surface p-4 shadow-card">
      <h2 className="mb-3 flex flex-wrap items-baseline justify-between gap-x-3 text-base font-semibold">
        {title}
        {note && <span className="text-sm font-normal text-ink-muted">{note}</span>}
      </h2>
      {children}
    </section>
  );
}

function Professionals({ booking: { professionals, colaboradorId, chooseProfessional } }: { booking: Booking }) {
  if (professionals.isLoadingError) {
    return <ErrorState retrying={professionals.isFetching} onRetry={() => professionals.refetch()} />;
  }
  if (professionals.isPending) return <Waiting className="h-14" />;
  return (
    <div className="grid gap-2 sm:grid-cols-2">
      {professionals.data?.map(({ id, nome, url_imagem_perfil }) => (
        <button
          key={id}
          type="button"
          aria-pressed={id === colaboradorId}
          onClick={() => chooseProfessional(id)}
          className={classes(
            'flex min-h-14 items-center gap-3 px-3 py-2 text-left',
            choiceClasses(id === colaboradorId),
          )}
        >
          <RoundPicture url={url_imagem_perfil} nome={nome} className="size-10 text-base" />
          <span className="min-w-0 text-base font-medium wrap-anywhere">{nome}</span>
        </button>
      ))}
    </div>
  );
}

function WeekStrip({ booking }: { booking: Booking }) {
  const { week, day: chosen, today, showPreviousWeek, showNextWeek } = booking;
  return (
    <>
      <div className="mb-2 flex items-center">
        <p className="flex-1 font-medium">{monthTitle(dayDate(booking.anchor))}</p>
        <IconButton label="Semana anterior" disabled={!showPreviousWeek} onClick={() => showPreviousWeek?.()}>
          <ChevronLeft />
        </IconButton>
        <IconButton label="Próxima semana" onClick={showNextWeek}>
          <ChevronRight />
        </IconButton>
      </div>
      <div className="grid grid-cols-7 gap-1">
        {week.map((day) => (
          <button
            key={day}
            type="button"
            aria-pressed={day === chosen}
            aria-current={day === today ? 'date' : undefined}
            // Begins with what is shown, for those who say it.
            aria-label={`${weekdayName(dayDate(day))} ${shortDay(dayDate(day)).replace(/^0/, '')}`}
            onClick={() => booking.chooseDay(day)}
            className={classes(
              'flex h-14 flex-col items-center justify-center',
              choiceClasses(day === chosen),
              day === today && day !== chosen && 'border-accent text-accent-ink',
            )}
          >
            <span className="text-2xs">{weekdayName(dayDate(day)).toUpperCase()}</span>{' '}
            <span className="text-base font-semibold">{dayDate(day).getDate()}</span>
          </button>
        ))}
      </div>
    </>
  );
}

function Times({ booking: { times, free, time, chooseTime } }: { booking: Booking }) {
  if (times.isLoadingError) return <ErrorState retrying={times.isFetching} onRetry={() => times.refetch()} />;
  if (times.isPending) return <Waiting className="h-12" />;
  if (times.data?.dia_indisponivel) {
    return (
      <EmptyState
        icon={<CalendarX2 />}
        tone="warning"
        title="Dia indisponível"
        description="Este dia não está disponível para agendamento (feriado, falta ou férias)"
      />
    );
  }
  if (free.length === 0) {
    return (
      <p className="py-4 text-center text-ink-muted">
        Não há horários disponíveis para esta data. Selecione outra data.
      </p>
    );
  }
  return (
    <div className="grid grid-cols-4 gap-2 max-[17rem]:grid-cols-2 sm:grid-cols-6">
      {free.map((hora) => (
        <button
          key={hora}
          type="button"
          aria-pressed={hora === time}
          onClick={() => chooseTime(hora)}
          className={classes('h-12 text-base font-medium tabular-nums', choiceClasses(hora === time))}
        >
          {hora}
        </button>
      ))}
    </div>
  );
}

function Waiting({ className }: { className: string }) {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse">
      <div className={classes('rounded-control bg-sunken', className)} />
    </div>
  );
}

function choiceClasses(isChosen: boolean): string {
  return classes(
    'rounded-control border transition-colors',
    isChosen ? 'border-accent bg-accent text-white' : 'border-line-strong bg-surface hover:bg-sunken',
  );
}
