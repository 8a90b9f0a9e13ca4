import { Check, Plus } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import type { VendaDaComanda } from '../../comanda-fechamento-record.ts';
import { AmountStrip } from '../amount-strip.tsx';
import { headCount } from '../bill.ts';
import { ExtrasBox, HeadCountField } from '../extras-box.tsx';
import { ReadFailure } from '../read-failure.tsx';
import type { ClosingForm } from '../single/use-closing-form.ts';
import { PaidSoFar } from './paid-so-far.tsx';
import { PayerLines } from './payer-lines.tsx';
import { useBillSplit } from './use-bill-split.ts';

interface PartialPaymentsPanelProps {
  /** Cover, fee and discount are the same as for a payment in one go. */
  form: ClosingForm;
  /** The registered payments have closed the comanda. */
  onFechada: (venda: VendaDaComanda | null) => void;
}

/** The people at a table pay their parts of one bill, together or one after another. */
export function PartialPaymentsPanel({ form, onFechada }: PartialPaymentsPanelProps) {
  const split = useBillSplit(form, onFechada);
  const { sources, bill, dueCentavos: remaining } = form;

  if (sources.hasSummaryFailed) {
    return (
      <ReadFailure
        onRetry={sources.retry}
        offline="Pagamentos parciais são registrados no servidor, e voltam quando a conexão voltar."
      >
        Não foi possível consultar os pagamentos já feitos.
      </ReadFailure>
    );
  }
  if (!sources.summary || sources.isWaiting) return <p className="py-8 text-center text-ink-muted">Carregando...</p>;

  return (
    <fieldset disabled={split.isRegistering} className="min-w-0 space-y-4">
      <PaidSoFar comandaId={sources.comanda.id} bill={bill} payments={sources.summary.pagamentos} />
      {(remaining > 0 || !bill.isFixed) && (
        <>
          <ExtrasBox bill={bill} settings={sources.settings} entry={form.extras} onChange={form.setExtras} />
          {!bill.isFixed && <Discount form={form} />}
        </>
      )}
      {remaining > 0 && (
        <>
          <EvenSplit remaining={remaining} onSplit={split.splitAmong} />
          {split.lines.length > 0 && <PayerLines split={split} />}
          {/* The second stays in sight, or "Fechar" would be the only button under the filled lines; where there is room, both do. */}
          <div className="max-sm:contents sm:sticky sm:-bottom-5 sm:grid sm:grid-cols-2 sm:gap-2 sm:bg-surface sm:py-2">
            <Button size="lg" className="max-sm:mt-4 max-sm:w-full" icon={<Plus />} onClick={split.add}>
              Adicionar mais um pagamento
            </Button>
            <div className="grid max-sm:sticky max-sm:-bottom-5 max-sm:bg-surface max-sm:py-2">
              <Button
                size="lg"
                variant="confirm"
                icon={<Check />}
                disabled={!split.canRegister}
                busy={split.isRegistering && 'Registrando...'}
                onClick={split.register}
              >
                {split.payingCount > 1 ? `Registrar ${split.payingCount} pagamentos` : 'Registrar pagamento'}
              </Button>
            </div>
          </div>
        </>
      )}
      {split.caixaGuardModal}
    </fieldset>
  );
}

function Discount({ form: { bill, extras, setExtras } }: { form: ClosingForm }) {
  const hasExtras = bill.couvert_total_centavos + bill.taxa_servico_total_centavos + bill.desconto_centavos > 0;
  return (
    <div className="grid gap-x-4 gap-y-2 sm:grid-cols-2">
      <Field label="Desconto">
        <MoneyField
          value={extras.discountCentavos}
          onValueChange={(discountCentavos) => setExtras({ ...extras, discountCentavos })}
        />
      </Field>
      {hasExtras && <AmountStrip tone="neutral" label="Total a dividir:" centavos={bill.total_centavos} />}
    </div>
  );
}

function EvenSplit({ remaining, onSplit }: { remaining: number; onSplit: (payers: number) => void }) {
  const [payers, setPayers] = useState('2');
  const question = `Dividir ${formatCentavos(remaining)} entre quantas pessoas?`;
  return (
    <div className="flex flex-wrap items-center gap-2 rounded-card bg-canvas px-4 py-3">
      <p className="flex-1 font-medium max-sm:basis-full">{question}</p>
      <HeadCountField label={question} maxLength={2} value={payers} onChange={setPayers} />
      <Button variant="primary" className="max-sm:flex-1" onClick={() => onSplit(headCount(payers))}>
        Gerar divisão
      </Button>
    </div>
  );
}
