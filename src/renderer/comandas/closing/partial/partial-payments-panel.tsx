import { Check, Plus } from 'lucide-react';
import { useLayoutEffect, useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import type { VendaDaComanda } from '../../comanda-fechamento-record.ts';
import { AmountStrip } from '../amount-strip.tsx';
import { type ExtrasEntry, headCount } from '../bill.ts';
import { ExtrasBox, HeadCountField } from '../extras-box.tsx';
import { ReadFailure } from '../read-failure.tsx';
import type { ReadBill } from '../use-bill-sources.ts';
import { PaidSoFar } from './paid-so-far.tsx';
import { PayerLines } from './payer-lines.tsx';
import { type BillSplit, useBillSplit } from './use-bill-split.ts';

interface PartialPaymentsPanelProps {
  sources: ReadBill;
  /** Of the payment in one go, which the cashier may have begun. */
  extras: ExtrasEntry;
  /** The registered payments have closed the comanda. */
  onFechada: (venda: VendaDaComanda | null) => void;
  onSaldoChange: (centavos: number) => void;
}

/** The people at a table pay their parts of one bill, together or one after another. */
export function PartialPaymentsPanel({ sources, extras, onFechada, onSaldoChange }: PartialPaymentsPanelProps) {
  const split = useBillSplit(sources, extras, onFechada);
  const { bill, lines } = split;
  const remaining = bill.saldo_restante_centavos;
  useLayoutEffect(() => onSaldoChange(remaining), [onSaldoChange, remaining]);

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
          <ExtrasBox bill={bill} settings={sources.settings} entry={split.extras} onChange={split.setExtras} />
          {!bill.isFixed && bill.couvert_total_centavos > 0 && (
            <p className="-mt-2 text-xs text-ink-muted">
              O primeiro pagamento fixa o couvert: conte também quem paga depois.
            </p>
          )}
          {!bill.isFixed && <Discount split={split} />}
        </>
      )}
      {remaining > 0 && (
        <>
          <EvenSplit remaining={remaining} onSplit={split.splitAmong} />
          {lines.length > 0 && <PayerLines split={split} />}
          {/* Stays in sight, or "Fechar" would be the only button under the filled lines. */}
          <div className="-bottom-5 grid gap-2 bg-surface sm:sticky sm:grid-cols-2 sm:py-2">
            <Button size="lg" icon={<Plus />} onClick={split.add}>
              Adicionar mais um pagamento
            </Button>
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
        </>
      )}
      {split.caixaGuardModal}
    </fieldset>
  );
}

function Discount({ split: { bill, extras, setExtras } }: { split: BillSplit }) {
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
