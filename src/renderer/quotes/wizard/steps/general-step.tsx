import { Car, UserPlus, X } from 'lucide-react';
import { useState } from 'react';
import { isAutomotiveSegment, isTechnicalAssistanceSegment } from '../../../data/company/segment-wording.ts';
import { onlyDigits } from '../../../data/digits.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { holdsIncompleteDate } from '../../../shell/ui/fields/incomplete-date.ts';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { useDeviceDay } from '../../../shell/use-business-day.ts';
import { StaffPickerModal } from '../../../staff/staff-picker-modal.tsx';
import { AparelhoForm } from '../../aparelho-form.tsx';
import { CustomerChoice } from '../../customer/customer-choice.tsx';
import { CustomerVehiclePickerDialog } from '../customer-vehicle-picker-dialog.tsx';
import { daysAhead, type QuoteDraft, usualValidity, withCustomer } from '../quote-draft.ts';

interface StepProps {
  form: FormFields<QuoteDraft>;
}

/** Who the quote is for, who takes part, how long it holds, and what is to be repaired. */
export function OrcamentoGeneralStep({ form, segmento }: StepProps & { segmento: string | null | undefined }) {
  const { values, change } = form;
  return (
    <>
      <Card className="grid gap-x-8 gap-y-5 max-md:p-4 lg:grid-cols-2">
        <CustomerChoice
          opensByEnter
          newCustomerHint="Cadastrar novo cliente"
          cliente={values.cliente}
          onChange={(cliente) => change((draft) => withCustomer(cliente, draft))}
        />
        <Validity form={form} />
        <Staff form={form} />
      </Card>
      {isAutomotiveSegment(segmento) && <Vehicle form={form} />}
      {isTechnicalAssistanceSegment(segmento) && (
        <Card className="max-md:p-4">
          <AparelhoForm
            value={values.aparelho}
            onChange={(aparelho) =>
              change({ aparelho, ...(aparelho.modelo !== values.aparelho.modelo && ofThisQuote) })
            }
          />
        </Card>
      )}
    </>
  );
}

/** What is named by hand stays, whoever becomes the customer. */
const ofThisQuote = { donoVeiculo: null };

function Validity({ form: { values, change } }: StepProps) {
  const today = useDeviceDay();
  return (
    <div className="space-y-2">
      <Field label="Validade">
        <DateField
          min={today}
          value={values.validade}
          onValueChange={(validade) => change({ validade })}
          onBlur={({ currentTarget }) => {
            // An incomplete date stays for its marked field to be completed.
            if (!values.validade && !holdsIncompleteDate(currentTarget)) change({ validade: usualValidity() });
          }}
        />
      </Field>
      <div className="flex gap-2">
        {[7, 15, 30].map((days) => (
          <Button key={days} className="flex-1" onClick={() => change({ validade: daysAhead(days) })}>
            +{days}d
          </Button>
        ))}
      </div>
    </div>
  );
}

function Staff({ form: { values, change } }: StepProps) {
  const [isPicking, setPicking] = useState(false);
  const chosen = values.colaboradores;
  return (
    <section className="lg:col-span-2">
      <h2 className="mb-1.5 font-medium">
        Colaboradores <span className="font-normal text-ink-muted">(opcional — cada um comissiona sobre o total)</span>
      </h2>
      <div className="flex flex-wrap gap-2">
        {chosen.map(({ id, nome }) => (
          <span key={id} className="flex items-center rounded-control bg-canvas pl-3">
            {nome}
            <IconButton
              label="Remover colaborador"
              onClick={() => change({ colaboradores: chosen.filter((member) => member.id !== id) })}
            >
              <X />
            </IconButton>
          </span>
        ))}
        <Button icon={<UserPlus />} className="max-md:h-12" onClick={() => setPicking(true)}>
          {chosen.length === 0 ? 'Selecionar colaborador' : 'Adicionar outro colaborador'}
        </Button>
      </div>
      <StaffPickerModal
        isOpen={isPicking}
        onClose={() => setPicking(false)}
        onColaboradorSelect={({ id, nome, email }) =>
          change(({ colaboradores }) => ({
            colaboradores: colaboradores.some((member) => member.id === id)
              ? colaboradores
              : [...colaboradores, { id, nome, email }],
          }))
        }
      />
    </section>
  );
}

function Vehicle({ form: { values, change, text } }: StepProps) {
  const [isPicking, setPicking] = useState(false);
  return (
    <Card className="space-y-4 max-md:p-4">
      <div className="flex flex-wrap items-center justify-between gap-2">
        <h2 className="font-medium">
          Dados do veículo <span className="font-normal text-ink-muted">(opcional)</span>
        </h2>
        {values.cliente && (
          <Button icon={<Car />} className="max-md:h-12 max-md:w-full" onClick={() => setPicking(true)}>
            Selecionar veículo cadastrado
          </Button>
        )}
      </div>
      <div className="grid grid-cols-2 gap-4 lg:grid-cols-[2fr_1fr_1fr_1fr_1fr]">
        <Field label="Modelo" className="max-lg:col-span-2">
          <TextField placeholder="Ex: Honda Civic..." onInput={() => change(ofThisQuote)} {...text('veiculo_nome')} />
        </Field>
        <Field label="Cor">
          <TextField placeholder="Ex: Prata..." {...text('veiculo_cor')} />
        </Field>
        <Field label="Placa">
          <TextField
            maxLength={8}
            placeholder="ABC-1234"
            onInput={() => change(ofThisQuote)}
            {...text('veiculo_placa', (typed) => typed.toUpperCase())}
          />
        </Field>
        <Field label="KM atual">
          <TextField inputMode="numeric" maxLength={9} placeholder="Ex: 85000" {...text('veiculo_km', onlyDigits)} />
        </Field>
        <Field label="Ano">
          <TextField inputMode="numeric" maxLength={4} placeholder="Ex: 2019" {...text('veiculo_ano', onlyDigits)} />
        </Field>
      </div>
      {values.cliente && (
        <CustomerVehiclePickerDialog
          isOpen={isPicking}
          onClose={() => setPicking(false)}
          clienteId={values.cliente.id}
          onVeiculoSelect={({ nome, cor, placa, km, ano }) =>
            change({
              veiculo_nome: nome,
              veiculo_cor: cor ?? '',
              veiculo_placa: placa ?? '',
              veiculo_km: String(km ?? ''),
              veiculo_ano: String(ano ?? ''),
              donoVeiculo: values.cliente?.id ?? null,
            })
          }
        />
      )}
    </Card>
  );
}
