/*
 * Shows an appointment's day, start and end as one sentence, and swaps it for a small form while
 * they are being changed. The draft in `typed` is also the switch between the two: null shows the
 * words, an object shows the fields. What is saved isn't the draft itself but `newTime`, the draft
 * with its end passed through `endAtNewTime`, and the notice about days off is given that same
 * time. Saving hands it to `onSave` and keeps the draft; Cancelar drops it.
 */
import { Pencil } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import type { Agendamento, AgendamentoHorario } from '../agendamento-record.ts';
import { endAtNewTime } from '../booking/appointment-time-rules.ts';
import { DaysOffNotice } from '../booking/days-off-notice.tsx';
import { appointmentTimeSpan } from './appointment-time-span.ts';

interface AppointmentTimeProps {
  agendamento: Agendamento;
  isBusy: boolean;
  onSave: (time: AgendamentoHorario) => void;
}

/** When the appointment takes place. The pencil opens its fields in place of the words. */
export function AppointmentTime({ agendamento, isBusy, onSave }: AppointmentTimeProps) {
  const [typed, setTyped] = useState<AgendamentoHorario | null>(null);
  // True from the first change to the end field, even one that empties it. From then on a new
  // start leaves the end alone.
  const [isEndTyped, setEndTyped] = useState(false);
  const keys = useEnterInField(save);
  // Only the day and the start are required. An empty end doesn't block saving, because `newTime`
  // takes its end from `endAtNewTime`.
  const canSave = Boolean(typed?.data_agendamento && typed.hora_agendamento_inicio) && !isBusy;
  const newTime = typed && { ...typed, hora_agendamento_fim: endAtNewTime(typed, agendamento) };

  function save() {
    // Checks `canSave` again because `save` is also handed to `useEnterInField`, and a call from
    // there doesn't pass through the disabled button.
    if (newTime && canSave) onSave(newTime);
  }

  /** Until an end is typed, it follows by the appointment's length. */
  function withItsEnd(time: AgendamentoHorario): AgendamentoHorario {
    const start = time.hora_agendamento_inicio;
    // While the start is empty there is nothing to count from, so the former end stays in its
    // field.
    if (isEndTyped || !start) return time;
    // The end is set to the start first, so that the end of the previous start has no say. An
    // appointment from 09:00 to 10:00 moved to 14:00 goes in as 14:00 to 14:00, not as 14:00 to
    // 10:00.
    return { ...time, hora_agendamento_fim: endAtNewTime({ ...time, hora_agendamento_fim: start }, agendamento) };
  }

  if (typed && newTime) {
    const { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim } = typed;
    return (
      <section ref={keys} aria-labelledby="edit-time" className="rounded-card bg-canvas p-4">
        <h3 id="edit-time" className="mb-3 font-semibold">
          Editar horário
        </h3>
        <div className="grid grid-cols-2 gap-3 sm:grid-cols-[1fr_8.5rem_8.5rem]">
          <Field label="Data" className="max-sm:col-span-2">
            <DateField
              value={data_agendamento}
              onValueChange={(day) => setTyped({ ...typed, data_agendamento: day })}
            />
          </Field>
          <Field label="Início">
            <TextField
              type="time"
              value={hora_agendamento_inicio}
              onChange={(event) => setTyped(withItsEnd({ ...typed, hora_agendamento_inicio: event.target.value }))}
            />
          </Field>
          <Field label="Fim">
            <TextField
              type="time"
              value={hora_agendamento_fim}
              onChange={(event) => {
                setTyped({ ...typed, hora_agendamento_fim: event.target.value });
                setEndTyped(true);
              }}
            />
          </Field>
        </div>
        <div className="mt-3 empty:hidden">
          <DaysOffNotice colaborador={agendamento.colaborador} times={[newTime]} />
        </div>
        <div className="mt-4 flex justify-end gap-2">
          <Button disabled={isBusy} onClick={() => setTyped(null)}>
            Cancelar
          </Button>
          <Button variant="confirm" disabled={!canSave} onClick={save}>
            Salvar
          </Button>
        </div>
      </section>
    );
  }

  const { start, startText, endText } = appointmentTimeSpan(agendamento);
  const { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim } = agendamento;
  return (
    <div className="flex min-h-10 items-center gap-1">
      <p>
        <span className="text-ink-muted">Data:</span>{' '}
        <span className="font-medium">
          {longDay.format(start)} das {startText} às {endText}
        </span>
      </p>
      {agendamento.status !== 'concluido' && (
        <IconButton
          label="Editar horário"
          disabled={isBusy}
          onClick={() => {
            // The draft starts from the appointment as it is now. A missing end becomes an empty
            // text, which the time field can hold.
            setTyped({ data_agendamento, hora_agendamento_inicio, hora_agendamento_fim: hora_agendamento_fim ?? '' });
            // Cancelar clears only `typed`, so a mark left by an earlier edit has to go here, or
            // the end would no longer follow the start.
            setEndTyped(false);
          }}
        >
          <Pencil />
        </IconButton>
      )}
    </div>
  );
}

const longDay = new Intl.DateTimeFormat('pt-BR', { dateStyle: 'full' });
