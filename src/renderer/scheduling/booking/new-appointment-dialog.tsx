/*
 * Lets a user book an appointment, or a series of them, and asks before sending whether the
 * customer is to be notified. Edits made through `change` pass through `withChanges`, which
 * recomputes what depends on them; the resulting `body` drives the day's query, the overlap check,
 * the notices and the request. Saving takes two steps: `ask` checks and opens the question, and
 * either answer calls `save`. A save can succeed in part, so the dates that weren't booked get a
 * lasting warning besides the normal success news.
 */
import { useQuery } from '@tanstack/react-query';
import { CalendarPlus } from 'lucide-react';
import { useState } from 'react';
import { CustomerFormDialog } from '../../customers/form/customer-form-dialog.tsx';
import { CustomerPickerDialog } from '../../customers/picker/customer-picker-dialog.tsx';
import { toastApiError } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { ServicoSearchModal } from '../../quotes/servico-search-modal.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { StaffPickerModal } from '../../staff/staff-picker-modal.tsx';
import type { ResultadoCriacaoAgendamento } from '../agendamento-record.ts';
import { agendamentosKey, agendamentosQuery, criarAgendamento } from '../agendamentos.ts';
import type { ColaboradorAgenda } from '../colaborador-agenda-record.ts';
import { DaysOffNotice } from './days-off-notice.tsx';
import {
  bookingProblem,
  checkNewAppointment,
  isSameBooking,
  type NewAppointmentForm,
  newAppointmentForm,
  withChanges,
} from './new-appointment-form.ts';
import { RecurrenceFields } from './recurrence-fields.tsx';
import { unbookedText } from './recurrence-rules.ts';
import { pickButton, useEnterThroughFields } from './use-enter-through-fields.ts';

interface NewAppointmentDialogProps {
  isOpen: boolean;
  /** Also after a save. */
  onClose: () => void;
  /** yyyy-mm-dd; today without one. */
  dataInicial?: string;
  /** hh:mm; the next half hour without one. */
  horaInicial?: string;
  /**
   * Proposes a member, who can still be changed in the dialog. Without it the member field starts
   * empty and counts as missing.
   */
  colaboradorIdInicial?: string;
  /** Only for the proposed member's name. */
  colaboradores: readonly ColaboradorAgenda[];
}

/**
 * The inner component is mounted only while the dialog is open, so its form, chosen picker and
 * `wasSent` start afresh at each opening. Keeping it mounted and hidden would carry the last
 * booking's values into the next one.
 */
export function NewAppointmentDialog({ isOpen, ...props }: NewAppointmentDialogProps) {
  return isOpen && <NewAppointment {...props} />;
}

/**
 * One value says which dialog lies on top, so two of them can't be open together. Creating a
 * customer replaces 'cliente' by 'novo-cliente', which closes the picker in the same step.
 */
type Picker = 'cliente' | 'novo-cliente' | 'servico' | 'colaborador';

function NewAppointment({
  onClose,
  dataInicial: data,
  horaInicial: hora,
  colaboradorIdInicial: id,
  colaboradores,
}: Omit<NewAppointmentDialogProps, 'isOpen'>) {
  // An id that isn't in the list is still proposed, but with an empty name, so the field shows its
  // placeholder although `colaborador_id` is filled.
  const colaborador = id ? { id, nome: colaboradores.find((one) => one.id === id)?.nome ?? '' } : undefined;
  const form = useForm({ initial: newAppointmentForm({ data, hora, colaborador }), check: checkNewAppointment });
  const { values, body } = form;
  // Works on the form as it is at the time of the update, not on the rendered `values`, so two
  // changes in a row build on each other. Going round `withChanges` would leave the end and the
  // series at their old times.
  const change = (changes: Partial<NewAppointmentForm>) => form.change((before) => withChanges(before, changes));
  const [picker, setPicker] = useState<Picker | null>(null);
  const [isAsking, setAsking] = useState(false);
  const saving = useSave();

  const { colaborador_id, data_agendamento } = body;
  // First and last day are the same, so this reads one member's appointments of one day. It waits
  // until both are filled in, and a change of either asks for another day's list.
  const sameDay = useQuery({
    ...agendamentosQuery({
      colaborador_id,
      data_inicio: data_agendamento,
      data_fim: data_agendamento,
      perPage: 200,
    }),
    enabled: colaborador_id !== '' && data_agendamento !== '',
  });
  /** From the first try on, the appointment itself may be among those of the day, although its answer is still missing. */
  const [wasSent, setSent] = useState(false);
  // While the read is pending or has failed without data the list is empty, so no overlap is found
  // and booking stays possible; a failed read is told by its own notice in the form.
  // `isSameBooking` compares neither day nor member, because the query has already narrowed the
  // list to them.
  const taken = (sameDay.data ?? []).filter((other) => !(wasSent && isSameBooking(other, body)));
  // Worked out anew at each render, so a time that gets taken shows up as soon as the day's list
  // changes. An incomplete form disables saving too, but isn't shown as a warning.
  const problem = bookingProblem(body, taken);
  // The appointment itself comes from `body`, not from the first occurrence: when a time is
  // emptied, `withChanges` leaves the occurrences as they were, and the first one would still hold
  // the old time.
  const times = [body, ...values.ocorrencias.slice(1)];

  const keys = useEnterThroughFields(ask);

  // Handed both to the modal's save button and to `useEnterThroughFields`, so it checks for a
  // running save and for a problem itself instead of relying on the disabled button.
  function ask() {
    if (saving.isSaving) return;
    if (problem) toast.error(problem.title, problem.description);
    else if (form.validate()) setAsking(true);
  }

  // Both buttons of the question book the appointment and differ just in `criar_notificacoes`.
  // Dismissing the question through `onOpenChange` merely closes it and books nothing.
  function save(criar_notificacoes: boolean) {
    setAsking(false);
    // Set before the request goes out and not taken back on failure. If the appointment was stored
    // but the answer got lost, a fresh list of the day holds it, and a second try would otherwise
    // be refused as 'Horário indisponível'.
    setSent(true);
    void saving.run({
      async write(once) {
        const made = await criarAgendamento(once({ ...body, criar_notificacoes }));
        // An answer with conflicts is still a success: the other dates are booked. One conflict
        // gives 'Uma data não foi marcada', three give '3 datas não foram marcadas'; with none the
        // title goes unused.
        const { length } = made.conflitos;
        const title = length === 1 ? 'Uma data não foi marcada' : `${length} datas não foram marcadas`;
        if (length > 0) toast.lastingWarning(title, unbookedText(made.conflitos));
        return made;
      },
      success: newsOf,
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Não foi possível criar o agendamento.'),
      // React Query matches keys by their beginning, so this marks as stale every cached query
      // whose key starts with `agendamentosKey`, whatever its filters.
      refresh: () => queryClient.invalidateQueries({ queryKey: agendamentosKey }),
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<CalendarPlus />}
      title="Novo Agendamento"
      subtitle="Cadastre um novo agendamento"
      loading={saving.isSaving}
      disabled={problem !== null}
      onSave={ask}
      onClose={onClose}
    >
      <div ref={keys}>
        <div ref={form.ref} className="space-y-4">
          <PickedField
            label="Cliente"
            placeholder="Nenhum cliente selecionado"
            value={values.cliente?.nome}
            onPick={() => setPicker('cliente')}
          />
          <PickedField
            label="Serviço"
            placeholder="Nenhum serviço selecionado"
            value={values.servico?.nome}
            onPick={() => setPicker('servico')}
          />
          <PickedField
            label="Colaborador"
            placeholder="Nenhum colaborador selecionado"
            value={values.colaborador.nome}
            onPick={() => setPicker('colaborador')}
          />
          <div className="grid grid-cols-2 gap-4 sm:grid-cols-3">
            <Field label="Data" required className="max-sm:col-span-2">
              <DateField value={values.data} onValueChange={(day) => change({ data: day })} />
            </Field>
            <TimeField
              label="Horário de início"
              required
              value={values.inicio}
              onChange={(inicio) => change({ inicio })}
            />
            <TimeField
              label="Horário de fim"
              required
              value={values.fim}
              onChange={(fim) => change({ fim, isEndFixed: true })}
            />
          </div>
          {problem && !problem.isIncomplete && <Notice tone="warning">{problem.description}</Notice>}
          {data_agendamento && <DaysOffNotice colaborador={values.colaborador} times={times} />}
          <FailedReadNotice query={sameDay}>Não foi possível conferir os horários do colaborador.</FailedReadNotice>
          <Field label="Observações">
            <TextArea rows={3} placeholder="Opcional" {...form.text('observacoes')} />
          </Field>
          <RecurrenceFields values={values} onChange={change} />
        </div>
      </div>

      <CustomerPickerDialog
        isOpen={picker === 'cliente'}
        onOpenChange={() => setPicker(null)}
        onClienteSelect={(cliente) => change({ cliente })}
        onCreateCustomer={() => setPicker('novo-cliente')}
      />
      <CustomerFormDialog
        isOpen={picker === 'novo-cliente'}
        onCustomerSelect={(cliente) => change({ cliente })}
        onClose={() => setPicker(null)}
      />
      <ServicoSearchModal
        isOpen={picker === 'servico'}
        onOpenChange={() => setPicker(null)}
        onServicoSelect={(servico) => change({ servico })}
      />
      <StaffPickerModal
        isOpen={picker === 'colaborador'}
        onClose={() => setPicker(null)}
        onColaboradorSelect={({ id: chosen, nome }) => change({ colaborador: { id: chosen, nome } })}
      />
      <Confirmation
        open={isAsking}
        onOpenChange={setAsking}
        title="Notificar cliente?"
        description="Deseja criar a confirmação imediata e os lembretes automáticos desse agendamento com base na configuração atual da empresa?"
      >
        <ConfirmationCancel disabled={saving.isSaving} onClick={() => save(false)}>
          Não, só agendar
        </ConfirmationCancel>
        <ConfirmationAction disabled={saving.isSaving} onClick={() => save(true)}>
          Sim, notificar
        </ConfirmationAction>
      </Confirmation>
    </FormModal>
  );
}

/**
 * Gives title and text of the success toast. The server's own message is used when all went well;
 * with conflicts the counts replace it, such as '3 agendamento(s) criado(s) e 1 conflito(s)
 * encontrado(s).' for three booked dates and one refused.
 */
function newsOf({ recorrencia, criados, conflitos, mensagem }: ResultadoCriacaoAgendamento): [string, string] {
  const counts = `${criados} agendamento(s) criado(s) e ${conflitos.length} conflito(s) encontrado(s).`;
  return [recorrencia ? 'Recorrência criada' : 'Agendamento criado', conflitos.length > 0 ? counts : mensagem];
}

interface PickedFieldProps {
  label: string;
  placeholder: string;
  value: string | undefined;
  onPick: () => void;
}

/**
 * Shows a choice that is made in another dialog. The text can't be typed, and its `tabIndex` of -1
 * leaves the button as the tab stop, while a click on either opens the picker. A missing value
 * becomes '', which also tells `pickButton` that nothing is chosen yet.
 */
function PickedField({ label, placeholder, value = '', onPick }: PickedFieldProps) {
  return (
    <Field label={label} required>
      <div className="flex gap-2">
        <TextField readOnly tabIndex={-1} placeholder={placeholder} value={value} onClick={onPick} />
        <Button
          data-focus
          {...pickButton(value !== '')}
          aria-label={`Selecionar ${label.toLowerCase()}`}
          onClick={onPick}
        >
          Selecionar
        </Button>
      </div>
    </Field>
  );
}

interface TimeFieldProps {
  label: string;
  required?: boolean;
  value: string;
  onChange: (time: string) => void;
}

/**
 * A time input reports '' while its time is cleared or incomplete. That value is passed on as it
 * is, and `bookingProblem` then treats the time as missing.
 */
function TimeField({ label, required, value, onChange }: TimeFieldProps) {
  return (
    <Field label={label} required={required}>
      <TextField type="time" value={value} onChange={(event) => onChange(event.target.value)} />
    </Field>
  );
}
