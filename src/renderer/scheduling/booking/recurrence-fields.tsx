/*
 * Lets the user choose whether an appointment repeats, how often, and at which times. It holds no
 * state: the values come in from the form, and edits go out through `onChange` as partial changes,
 * after which the form's rules rebuild the series. The first row stands for the appointment
 * itself, so an edit there changes the form's own start or end, while an edit in a later row
 * replaces that entry in the list.
 */
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { formatDateWeekdayBr } from './appointment-time-rules.ts';
import type { NewAppointmentForm } from './new-appointment-form.ts';
import { type Occurrence, occurrenceCount, RECURRENCE_CHOICES } from './recurrence-rules.ts';

interface RecurrenceFieldsProps {
  values: NewAppointmentForm;
  onChange: (changes: Partial<NewAppointmentForm>) => void;
}

/** Whether an appointment comes again, and when each time. */
export function RecurrenceFields({ values, onChange }: RecurrenceFieldsProps) {
  // `quantidade` is the text as typed, so it can be empty or out of range for a moment; the length
  // of `ocorrencias` is the count that applies.
  const { recorrencia, quantidade, ocorrencias, inicio, fim } = values;

  // Takes the times under the names that an occurrence uses and translates them for the first row.
  // The inputs below hand over one time per call, and the choice between start and end relies on
  // that.
  function changeOccurrence(index: number, changes: Partial<Occurrence>) {
    if (index === 0) {
      const { hora_agendamento_inicio: inicio, hora_agendamento_fim: fim } = changes;
      // Tests for `undefined` rather than for an empty text, because a cleared start arrives as ''
      // and is still a change of the start. A typed end is marked as fixed; otherwise the next
      // change of start or service would overwrite it.
      onChange(inicio === undefined ? { fim, isEndFixed: true } : { inicio });
    } else {
      // Sends the whole list, which keeps `withChanges` from rebuilding it. With three rows, an
      // edit at index 1 copies that entry and passes the other two on unchanged.
      onChange({ ocorrencias: ocorrencias.map((one, place) => (place === index ? { ...one, ...changes } : one)) });
    }
  }

  // The first row shows the form's `inicio` and `fim` instead of its own entry, which isn't
  // rebuilt while a time is empty and would show the old one. The typed count is corrected when
  // the field loses focus, not during typing: '50' becomes '36' and an empty field '2'. Correcting
  // at each key would turn the '1' of '12' into '2' at once.
  return (
    <fieldset className="rounded-card bg-canvas p-4">
      <legend className="sr-only">Recorrência</legend>
      <p className="font-semibold" aria-hidden="true">
        Recorrência
      </p>
      <p className="mb-2 text-ink-muted">Deseja tornar o agendamento recorrente?</p>
      {RECURRENCE_CHOICES.map(({ value, label }) => (
        <label key={value} className="flex h-10 cursor-pointer items-center gap-2">
          <input
            type="radio"
            name="recorrencia"
            checked={recorrencia === value}
            onChange={() => onChange({ recorrencia: value })}
            className="size-4.5 accent-accent"
          />
          {label}
        </label>
      ))}
      {recorrencia !== 'nenhuma' && (
        <div className="mt-3 space-y-4">
          <Field
            label="Quantidade de atendimentos ao todo"
            hint="Inclui este primeiro agendamento. Ajuste os horários abaixo quando necessário."
          >
            <TextField
              type="number"
              inputMode="numeric"
              min={2}
              max={36}
              value={quantidade}
              onChange={(event) => onChange({ quantidade: event.target.value })}
              onBlur={() => onChange({ quantidade: String(occurrenceCount(quantidade)) })}
            />
          </Field>
          <ol className="max-h-72 space-y-2 overflow-y-auto rounded-control">
            {ocorrencias.map(({ data_agendamento, hora_agendamento_inicio, hora_agendamento_fim }, index) => (
              <li
                key={data_agendamento}
                className="grid grid-cols-2 gap-2 rounded-control bg-surface p-3 sm:grid-cols-3"
              >
                <Field label="Data" className="max-sm:col-span-2">
                  <TextField readOnly value={formatDateWeekdayBr(data_agendamento)} />
                </Field>
                <Field label="Horário de início">
                  <TextField
                    type="time"
                    value={index === 0 ? inicio : hora_agendamento_inicio}
                    onChange={({ target }) => changeOccurrence(index, { hora_agendamento_inicio: target.value })}
                  />
                </Field>
                <Field label="Horário de término">
                  <TextField
                    type="time"
                    value={index === 0 ? fim : hora_agendamento_fim}
                    onChange={({ target }) => changeOccurrence(index, { hora_agendamento_fim: target.value })}
                  />
                </Field>
              </li>
            ))}
          </ol>
        </div>
      )}
    </fieldset>
  );
}
