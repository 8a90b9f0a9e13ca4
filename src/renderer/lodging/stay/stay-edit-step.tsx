import { apiErrorMessage } from '../../data/api-error.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { type CheckedForm, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { type Guest, GuestField } from '../guest-field.tsx';
import { atualizarEstadia, entryTime, exitTime, refreshLodging } from '../hospedagem.ts';
import type { DadosEstadia, Estadia } from '../hospedagem-record.ts';
import { dayKey } from '../occupancy.ts';
import { GuestFacts } from './guest-facts.tsx';

interface StayEditStepProps {
  estadia: Estadia;
  maySave: boolean;
  onLeave: () => void;
}

export function StayEditStep({ estadia, maySave, onLeave }: StayEditStepProps) {
  const form = useForm({ initial: stayFormOf(estadia), check: checkStay });
  const saving = useSave();
  const { tipo, checkout_previsto } = estadia;
  const isProlonged =
    tipo !== 'mensal' && checkout_previsto !== null && form.values.checkout > dayKey(checkout_previsto);

  function save() {
    if (!maySave || !form.validate()) return;
    void saving.run({
      write: () => form.sendChanges((changes) => atualizarEstadia(estadia.id, changes)),
      success: 'Estadia atualizada',
      failure: (error) => toast.error('Não foi possível salvar', apiErrorMessage(error, 'Tente novamente.')),
      refresh: refreshLodging,
      onSaved: onLeave,
    });
  }

  return (
    <>
      <DialogBody ref={useEnterInField(save)} isLocked={saving.isSaving} isSteady className="space-y-4">
        <GuestFacts estadia={estadia} />
        <div ref={form.ref} className="space-y-4">
          <h3 className="font-semibold">Editar dados da estadia</h3>
          <GuestField autoFocus guest={form.values.guest} onGuestChange={(guest) => form.change({ guest })} />
          <div className="grid grid-cols-2 gap-4">
            <Field label="Check-in previsto">
              <DateField {...form.field('checkin')} />
            </Field>
            <Field label="Saída prevista" error={form.errors.checkout}>
              <DateField min={form.values.checkin} {...form.field('checkout')} />
            </Field>
          </div>
          {isProlonged && (
            <Notice tone="warning">
              As noites a mais não entram sozinhas na conta: cadastre a diária como produto e lance-a no consumo.
            </Notice>
          )}
          {form.values.checkout && (
            <Button
              variant="quiet"
              // Tab leads to the next field. The date's own keys empty it as well.
              tabIndex={-1}
              className="-mx-4 text-accent-ink"
              onClick={() => form.change({ checkout: '' })}
            >
              Limpar saída (deixa indefinida)
            </Button>
          )}
          <Field label="Observações">
            <TextField {...typedByHand} placeholder="Observações da estadia" {...form.text('observacoes')} />
          </Field>
        </div>
      </DialogBody>
      <DialogFooter>
        <Button disabled={saving.isSaving} onClick={onLeave}>
          Voltar
        </Button>
        {maySave && (
          <SaveButton loading={saving.isSaving} onSave={save}>
            Salvar alterações
          </SaveButton>
        )}
      </DialogFooter>
    </>
  );
}

interface StayForm {
  guest: Guest | null;
  checkin: string;
  checkout: string;
  observacoes: string;
}

function stayFormOf(estadia: Estadia): StayForm {
  const { cliente_id, cliente_nome, checkin_previsto, checkout_previsto, observacoes } = estadia;
  return {
    guest: cliente_id ? { id: cliente_id, nome: cliente_nome ?? '' } : null,
    checkin: dayKey(checkin_previsto),
    checkout: dayKey(checkout_previsto),
    observacoes: observacoes ?? '',
  };
}

function checkStay({ guest, checkin, checkout, observacoes }: StayForm): CheckedForm<StayForm, DadosEstadia> {
  return {
    body: {
      cliente_id: guest?.id ?? null,
      cliente_nome: guest?.nome ?? null,
      checkin_previsto: checkin ? entryTime(checkin) : null,
      checkout_previsto: checkout ? exitTime(checkout) : null,
      observacoes: observacoes.trim() || null,
    },
    errors: { checkout: checkin && checkout && checkout < checkin ? 'A saída não pode ser antes do check-in.' : null },
  };
}
