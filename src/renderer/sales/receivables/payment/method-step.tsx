import { LoaderCircle } from 'lucide-react';
import { RadioGroup } from 'radix-ui';
import { FailedReadNotice } from '../../../shell/page/list-states.tsx';
import { PaymentMethodIcon } from '../../../shell/payment-method-icon.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { StepHeading } from './step-frame.tsx';
import type { DebtPayment } from './use-debt-payment.ts';

export function MethodStep({ payment, onBack }: { payment: DebtPayment; onBack: () => void }) {
  const { methods, method, choose } = payment;
  return (
    <>
      <StepHeading onBack={onBack}>Selecione a forma de pagamento</StepHeading>
      {methods.isPending && <EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando..." />}
      {methods.data ? (
        <RadioGroup.Root
          aria-label="Forma de pagamento"
          value={method?.codigo ?? ''}
          onValueChange={choose}
          className="grid grid-cols-2 gap-2 md:grid-cols-3"
        >
          {methods.data.map(({ codigo, nome, icon_classe }) => (
            <RadioGroup.Item
              key={codigo}
              value={codigo}
              className="flex min-h-16 items-center gap-3 rounded-card border border-line-strong px-3 py-2 text-left leading-5 font-medium transition-colors hover:bg-sunken aria-checked:border-accent aria-checked:bg-accent-soft aria-checked:text-accent-ink aria-checked:ring-1 aria-checked:ring-accent md:text-base [&>svg]:shrink-0"
            >
              <PaymentMethodIcon iconClass={icon_classe} />
              {nome}
            </RadioGroup.Item>
          ))}
        </RadioGroup.Root>
      ) : (
        <FailedReadNotice query={methods}>
          Não foi possível carregar as formas de pagamento. Tente novamente.
        </FailedReadNotice>
      )}
    </>
  );
}
