import { formatCentavos } from '../../data/money.ts';
import { PresetChips, PresetGroup } from '../../settings/notifications/preset-chips.tsx';
import type { FormFields } from '../../shell/form/use-form.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { NO_SALE_TEXT } from '../contrato-record.ts';
import { depositMethod } from './contract-body.ts';
import { amountsOf, type ContractFormValues } from './contract-form-values.ts';
import { PartialAmountField } from './partial-amount-field.tsx';
import { chosenMethod, type PaymentLists } from './payment-lists.ts';

interface ContractPaymentProps {
  form: FormFields<ContractFormValues>;
  methods: PaymentLists;
}

/** The amounts, asked for once it is known when the money comes in. */
export function ContractPayment({ tipo, form, methods }: ContractPaymentProps & { tipo: string }) {
  const { recebimento, metodoLocacao } = form.values;
  const { adicionaisCentavos, subtotalCentavos } = amountsOf(form.values);
  const isLater = recebimento === 'depois';

  /** A deposit is asked about anew. */
  const chooseTime = (time: 'agora' | 'depois') =>
    form.change((values) => ({
      recebimento: time,
      metodoLocacao: time === 'agora' ? '' : String(methods.credit?.id ?? values.metodoLocacao),
      recebeCaucao: null,
    }));

  return (
    <div className="space-y-5">
      <PresetGroup title="O valor da locação será recebido agora ou depois?">
        <PresetChips
          values={['agora', 'depois'] as const}
          chosen={recebimento ? [recebimento] : []}
          label={(time) => (time === 'agora' ? 'Agora' : 'Depois')}
          onChoose={chooseTime}
        />
      </PresetGroup>
      {recebimento && (
        <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">
          <Field
            label="Valor base da locação"
            hint={
              adicionaisCentavos > 0 &&
              `Adicionais somados automaticamente: ${formatCentavos(adicionaisCentavos)}. Subtotal do contrato: ${formatCentavos(subtotalCentavos)}.`
            }
          >
            <MoneyField {...form.field('baseCentavos')} />
          </Field>
          <PartialAmountField label="Desconto" {...form.field('desconto')} />
          <Field
            label={isLater ? 'Como será recebido depois?' : 'Como será recebido?'}
            hint={tipo === 'locacao' ? !isLater && 'Entra no caixa só na entrega.' : NO_SALE_TEXT}
          >
            <Select
              placeholder="Selecione a forma de pagamento"
              options={optionsOf(isLater ? methods.later : methods.now)}
              value={idOf(chosenMethod(methods.later, metodoLocacao))}
              onValueChange={(id) => form.change({ metodoLocacao: id })}
            />
          </Field>
        </div>
      )}
      {isLater && <LaterPayment form={form} methods={methods} />}
    </div>
  );
}

function LaterPayment({ form, methods }: ContractPaymentProps) {
  const { parcelas, recebeCaucao, caucao } = form.values;
  const { totalCentavos, caucaoCentavos } = amountsOf(form.values);
  const total = `Total do contrato: ${formatCentavos(totalCentavos)}.`;

  function answerDeposit(answer: boolean) {
    const none = { percentual: '0', centavos: 0 };
    form.change(({ caucao }) => ({ recebeCaucao: answer, caucao: answer ? caucao : { ...caucao, ...none } }));
  }

  return (
    <>
      <PresetGroup title="Em quantas parcelas será pago?">
        <PresetChips
          values={INSTALLMENTS}
          chosen={[parcelas]}
          label={(count) => `${count}x`}
          onChoose={(count) => form.change({ parcelas: count })}
        />
      </PresetGroup>
      <PresetGroup title="Deseja receber caução?">
        <PresetChips
          values={[true, false]}
          chosen={recebeCaucao === null ? [] : [recebeCaucao]}
          label={(answer) => (answer ? 'Sim' : 'Não')}
          onChoose={answerDeposit}
        />
      </PresetGroup>
      {recebeCaucao && (
        <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">
          <PartialAmountField
            label="Valor da caução"
            hint={caucao.tipo === 'percentual' ? `${total} Caução: ${formatCentavos(caucaoCentavos)}.` : total}
            {...form.field('caucao')}
          />
          <Field label="Como foi recebida?">
            <Select
              placeholder="Forma de pagamento"
              options={optionsOf(methods.deposit)}
              value={idOf(depositMethod(form.values, methods))}
              onValueChange={(id) => form.change({ metodoCaucao: id })}
            />
          </Field>
        </div>
      )}
    </>
  );
}

const INSTALLMENTS = [1, 2, 3, 4, 5, 6, 8, 10, 12];

type Methods = PaymentLists['later'];

const optionsOf = (methods: Methods) => methods.map(({ id, nome }) => ({ value: String(id), label: nome }));
const idOf = (method: Methods[number] | undefined) => (method ? String(method.id) : null);
