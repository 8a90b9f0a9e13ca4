import { useQuery } from '@tanstack/react-query';
import { BedDouble } from 'lucide-react';
import { clienteQuery } from '../../customers/clientes.ts';
import { apiErrorMessage, mayHaveBeenTaken } from '../../data/api-error.ts';
import { todayAfterNight } from '../../data/days.ts';
import { formatCentavos } from '../../data/money.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { GuestField } from '../guest-field.tsx';
import { checkinDireto, criarReserva, quartosQuery, refreshLodging } from '../hospedagem.ts';
import { roomLabel } from '../room-label.ts';
import { checkReservation, newReservationForm, passedEntryText, type ReservationForm } from './reservation-form.ts';
import { useRoomAvailability } from './use-room-availability.ts';

interface ReservaModalProps {
  isOpen: boolean;
  onClose: () => void;
  quartoIdInicial?: string;
  /** yyyy-mm-dd. */
  dataEntradaInicial?: string;
}

/** Reserves a room for some nights, or lets a guest in by the month. */
export function ReservaModal({ isOpen, ...props }: ReservaModalProps) {
  return isOpen && <NewReservation {...props} />;
}

function NewReservation({ onClose, quartoIdInicial = '', dataEntradaInicial = '' }: Omit<ReservaModalProps, 'isOpen'>) {
  const form = useForm({ initial: newReservationForm(quartoIdInicial, dataEntradaInicial), check: checkReservation });
  const { values } = form;
  const { isMonthly } = values;
  const rooms = useQuery(quartosQuery());
  const activeRooms = (rooms.data ?? []).filter(({ ativo }) => ativo);
  const availability = useRoomAvailability(values);
  const saving = useSave();
  const errors = Object.values(checkReservation(values).errors);
  const words = isMonthly ? monthlyWords : reservationWords;

  function save() {
    if (!form.validate((message) => toast.error(words.failure, message))) return;
    void saving.run({
      write: (once) => (isMonthly ? checkinDireto(once(form.body.checkin)) : criarReserva(once(form.body.reserva))),
      success: words.success,
      failure(error) {
        toast.error(words.failure, apiErrorMessage(error, 'Tente novamente.'));
        // After a lost answer the room may be taken by this very reservation, which the next try must not find in its way.
        if (!mayHaveBeenTaken(error) && !isMonthly) availability.checkAgain();
      },
      refresh: () => {
        refreshLodging();
        // The deposit is credit of the customer.
        if (values.sinalCentavos) refreshAfterSale();
      },
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<BedDouble />}
      title={words.title}
      subtitle={words.subtitle}
      saveText={words.save}
      loading={saving.isSaving}
      disabled={errors.some(Boolean) || availability.answer?.disponivel === false}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="space-y-4">
        <div>
          <Field label="Quarto" required>
            <Select
              placeholder="Selecione o quarto"
              options={activeRooms.map(({ id, numero, nome }) => ({ value: id, label: roomLabel(numero, nome) }))}
              {...form.field('quarto_id')}
            />
          </Field>
          <FailedReadNotice query={rooms}>Não foi possível carregar os quartos.</FailedReadNotice>
          {rooms.isSuccess && activeRooms.length === 0 && (
            <Notice tone="warning" className="mt-2">
              Nenhum quarto cadastrado ainda — cadastre um quarto primeiro.
            </Notice>
          )}
          <Checkbox
            checked={isMonthly}
            onCheckedChange={(checked) => form.change({ isMonthly: checked })}
            className="mt-1"
          >
            Quarto mensal (check-in imediato, sem data de saída — vence todo mês)
          </Checkbox>
        </div>
        <GuestField required guest={values.guest} onGuestChange={(guest) => form.change({ guest })} />
        {isMonthly ? (
          <fieldset>
            <legend className="mb-2 font-semibold">Data de início</legend>
            <Field label="Check-in / início da mensalidade" hint={monthlyStartHint}>
              <DateField {...form.field('entrada')} />
            </Field>
          </fieldset>
        ) : (
          <fieldset>
            <legend className="mb-2 font-semibold">Período da estadia</legend>
            <div className="grid grid-cols-2 gap-4">
              <Field label="Entrada" required>
                <DateField {...form.field('entrada')} />
              </Field>
              <Field label="Saída" required>
                <DateField min={values.entrada} {...form.field('saida')} />
              </Field>
            </div>
            <PeriodMessage values={values} availability={availability} />
          </fieldset>
        )}
        <fieldset>
          <legend className="mb-2 font-semibold">Valores (opcional)</legend>
          <div className="grid gap-4 sm:grid-cols-2">
            <Field label={words.value} hint={isMonthly && 'Lançado como item na estadia assim que o check-in é feito.'}>
              <MoneyField {...form.field('valorCentavos')} />
            </Field>
            {!isMonthly && (
              <Field label="Sinal (R$)" hint={<DepositHint guest={values.guest} />}>
                <MoneyField {...form.field('sinalCentavos')} />
              </Field>
            )}
          </div>
        </fieldset>
        <Field label="Observações">
          <TextArea rows={2} placeholder="Ex: hóspede pediu berço extra" {...form.text('observacoes')} />
        </Field>
      </div>
    </FormModal>
  );
}

/** A deposit that was paid for an earlier booking is credit already: typed again, it would be received twice. */
function DepositHint({ guest }: Pick<ReservationForm, 'guest'>) {
  const credit = useQuery({ ...clienteQuery(guest?.id ?? ''), enabled: guest !== null }).data?.saldo_credito_centavos;
  return (
    <>
      Só o que é pago agora. Vira crédito do cliente — abate automaticamente no fechamento da estadia.
      {Boolean(credit) && (
        <span className="block font-medium text-ink">Crédito atual do cliente: {formatCentavos(credit ?? 0)}</span>
      )}
    </>
  );
}

interface PeriodMessageProps {
  values: ReservationForm;
  availability: ReturnType<typeof useRoomAvailability>;
}

function PeriodMessage({ values, availability: { isChecking, answer } }: PeriodMessageProps) {
  const { entrada, saida } = values;
  if (!entrada || !saida) return null;
  const wrongPeriod = checkReservation(values).errors.saida;
  if (wrongPeriod) return <p className={`${message} font-medium text-danger-ink`}>{wrongPeriod}</p>;
  if (isChecking) return <p className={`${message} text-ink-muted`}>Verificando disponibilidade...</p>;
  const passedEntry = passedEntryText(values, todayAfterNight());
  if (passedEntry && answer?.disponivel !== false) {
    return (
      <p role="status" className={`${message} font-medium text-warning-ink`}>
        {passedEntry}
      </p>
    );
  }
  if (!answer) return null;
  return (
    <p role="status" className={`${message} font-medium ${answer.disponivel ? 'text-success-ink' : 'text-danger-ink'}`}>
      {answer.disponivel
        ? 'Quarto disponível nesse período.'
        : answer.motivo || 'Período indisponível para esse quarto.'}
    </p>
  );
}

const message = 'mt-2';

const monthlyStartHint =
  'Define o dia do mês em que a mensalidade vence (ex: início dia 5 → vence todo dia 5). Deixe em branco pra usar hoje. A estadia fica aberta até você fechar manualmente — sem data de saída fixa.';

const reservationWords = {
  title: 'Nova reserva de quarto',
  subtitle: 'Defina o período, o cliente e, se quiser, um sinal',
  value: 'Valor da estadia (R$)',
  save: 'Criar reserva',
  success: ['Reserva criada', 'A reserva foi registrada com sucesso.'],
  failure: 'Não foi possível criar a reserva',
} as const;

const monthlyWords = {
  title: 'Check-in de quarto mensal',
  subtitle: 'Aluguel recorrente, sem data de saída fixa',
  value: 'Valor da mensalidade (R$)',
  save: 'Fazer check-in',
  success: ['Check-in realizado', 'O quarto mensal foi aberto em "Em Estadia".'],
  failure: 'Não foi possível fazer o check-in',
} as const;
