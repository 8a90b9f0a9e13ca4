import { ClientCombobox } from '../../../customers/client-combobox.tsx';
import { formatDecimal2 } from '../../../data/money.ts';
import { isCash } from '../../../data/payment-codes.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../../shell/ui/fields/money-field.tsx';
import { isTouchScreen } from '../../../shell/ui/touch-screen.ts';
import { AmountStrip } from '../amount-strip.tsx';
import { namesCustomer } from '../method-rules.ts';
import type { Tender } from './closing-payment.ts';

interface TenderFieldsProps {
  tender: Tender;
  dueCentavos: number;
  /** It pays the whole bill, not one line of a mixed payment. */
  isWhole?: boolean;
  onChange: (changes: Partial<Tender>) => void;
}

/** What the chosen method asks for: the cash handed over, or the customer. */
export function TenderFields({ tender, dueCentavos, isWhole = false, onChange }: TenderFieldsProps) {
  const { metodo, receivedCentavos, cliente } = tender;
  if (namesCustomer(metodo)) {
    return (
      <Field label="Cliente" hint={isWhole && customerHints[metodo]}>
        <ClientCombobox value={cliente?.id} initial={cliente} onChange={(chosen) => onChange({ cliente: chosen })} />
      </Field>
    );
  }
  if (!isCash(metodo)) return null;

  const change = (receivedCentavos ?? 0) - dueCentavos;
  return (
    <div className="grid gap-x-4 gap-y-2 sm:grid-cols-2">
      <Field label="Valor Recebido (R$)">
        <MoneyField
          autoFocus={isWhole && !isTouchScreen()}
          size={isWhole ? 'xl' : 'md'}
          className="placeholder:text-base placeholder:font-normal"
          placeholder={`${isWhole ? 'Minimo' : 'Mínimo'} R$ ${formatDecimal2(dueCentavos / 100)}`}
          value={receivedCentavos}
          onValueChange={(typed) => onChange({ receivedCentavos: typed })}
        />
      </Field>
      {Boolean(receivedCentavos) &&
        (change >= 0 ? (
          <AmountStrip tone="success" label="Troco" centavos={change} isLarge={isWhole} />
        ) : (
          <AmountStrip tone="danger" label="Valor insuficiente" isLarge={isWhole} />
        ))}
    </div>
  );
}

const customerHints: Record<string, string> = {
  pre_pago: 'O valor será descontado do saldo do cliente.',
  prazo: 'O pagamento será registrado como pendente.',
};
