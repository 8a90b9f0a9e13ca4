import { Check } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { Button } from '../../../shell/ui/button.tsx';
import { dayDate, longDay } from '../booking-dates.ts';
import { BookingFrame } from '../booking-frame.tsx';
import type { BookingEntry } from '../booking-slots.ts';

export function DoneView({ booked, onBack }: { booked: readonly BookingEntry[]; onBack: () => void }) {
  const title = useRef<HTMLHeadingElement>(null);
  useEffect(() => {
    window.scrollTo(0, 0);
    title.current?.focus();
  }, []);

  const isOne = booked.length === 1;
  return (
    <BookingFrame
      footer={
        <Button variant="primary" size="lg" onClick={onBack}>
          Voltar para Serviços
        </Button>
      }
    >
      <div className="py-4 text-center">
        <span className="mx-auto flex size-16 items-center justify-center rounded-full bg-success-soft text-success">
          <Check className="size-8" />
        </span>
        <h1 ref={title} tabIndex={-1} className="mt-4 text-2xl font-semibold outline-none">
          {isOne ? 'Agendamento Confirmado!' : 'Agendamentos Confirmados!'}
        </h1>
        <p className="mt-1 text-ink-muted">
          {isOne
            ? 'Seu agendamento foi criado com sucesso. Você receberá uma confirmação em breve.'
            : `${booked.length} agendamentos foram criados com sucesso. Você receberá uma confirmação em breve.`}
        </p>
      </div>
      <ol className="space-y-3">
        {booked.map((entry, index) => (
          <li key={entry.id} className="rounded-card bg-surface p-4 shadow-card">
            <p className="flex justify-between gap-3 text-base font-medium">
              {entry.servico.nome} <span className="text-ink-faint">#{index + 1}</span>
            </p>
            <Fact label="Profissional:">{entry.colaborador.nome}</Fact>
            <Fact label="Data:">{longDay(dayDate(entry.day))}</Fact>
            <Fact label="Horário:">{entry.hora}</Fact>
          </li>
        ))}
      </ol>
    </BookingFrame>
  );
}

function Fact({ label, children }: { label: string; children: string }) {
  return (
    <p className="mt-1">
      <span className="text-ink-muted">{label}</span> {children}
    </p>
  );
}
