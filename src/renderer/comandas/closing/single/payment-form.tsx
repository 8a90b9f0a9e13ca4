import { isMixed, isOnlineCard } from '../../../data/payment-codes.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { AmountStrip } from '../amount-strip.tsx';
import { ExtrasBox } from '../extras-box.tsx';
import { MethodSelect } from '../method-select.tsx';
import { ReadFailure } from '../read-failure.tsx';
import { MixedLines } from './mixed-lines.tsx';
import { TenderFields } from './tender-fields.tsx';
import type { ClosingForm } from './use-closing-form.ts';

export function PaymentForm({ form }: { form: ClosingForm }) {
  const { sources, bill, dueCentavos, isPaid, extras, setExtras, payment, changePayment } = form;
  if (isPaid) return <AmountStrip tone="success" label="Tudo pago" />;

  return (
    <>
      {sources.isBalanceUnknown && (
        <ReadFailure onRetry={sources.retry}>Não foi possível consultar os pagamentos já feitos.</ReadFailure>
      )}
      <Field label="Forma de Pagamento">
        <MethodSelect
          autoFocus
          data-focus
          size="lg"
          offers={(codigo) => !isOnlineCard(codigo)}
          value={payment.metodo}
          onValueChange={(metodo) => changePayment({ metodo, mixedLines: [] })}
        />
      </Field>
      {payment.metodo && <ExtrasBox bill={bill} settings={sources.settings} entry={extras} onChange={setExtras} />}
      {isMixed(payment.metodo) ? (
        <MixedLines
          lines={payment.mixedLines}
          dueCentavos={dueCentavos}
          onChange={(mixedLines) => changePayment({ mixedLines })}
        />
      ) : (
        payment.metodo && <TenderFields isWhole tender={payment} dueCentavos={dueCentavos} onChange={changePayment} />
      )}
      {!bill.isFixed && (
        <div className="grid gap-x-4 gap-y-2 sm:grid-cols-2">
          <Field label="Desconto (R$)">
            <MoneyField
              value={extras.discountCentavos}
              onValueChange={(discountCentavos) => setExtras({ ...extras, discountCentavos })}
            />
          </Field>
          {bill.desconto_centavos > 0 && (
            <AmountStrip tone="neutral" label="Total com desconto" centavos={dueCentavos} />
          )}
        </div>
      )}
      <p className="text-xs text-ink-muted">
        Ao finalizar, a comanda será convertida em venda e não poderá ser editada.
      </p>
    </>
  );
}
