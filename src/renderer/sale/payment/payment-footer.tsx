import { Check, Plus, QrCode } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { normalizePaymentCode } from '../../data/payment-codes.ts';
import { Button, type ButtonProps } from '../../shell/ui/button.tsx';
import { control } from './payment-controls.ts';
import type { Payment } from './use-payment.ts';

export function PaymentFooter({ payment }: { payment: Payment }) {
  const { place, code, single } = payment;
  const missing = single.totalCentavos - single.receivedCentavos;
  const isShort = place === 'single' && code === 'dinheiro' && single.receivedCentavos > 0 && missing > 0;
  return (
    <>
      {place !== 'method' && (
        <Button size="lg" className="sm:mr-auto" disabled={payment.isBusy} onClick={payment.goBack}>
          Voltar
        </Button>
      )}
      {isShort && (
        <p role="status" className="px-2 text-center font-medium text-danger-ink max-sm:order-last">
          Faltam {formatCentavos(missing)} para cobrir o total.
        </p>
      )}
      <Button size="lg" variant="primary" className="min-w-56 font-semibold" {...mainButton(payment)} />
    </>
  );
}

function mainButton(payment: Payment): ButtonProps {
  const { mixed } = payment;
  const finish: ButtonProps = {
    ...control('finish'),
    variant: 'confirm',
    icon: <Check />,
    busy: payment.isBusy && 'Processando...',
    disabled: !payment.canFinish,
    onClick: payment.finish,
  };

  switch (payment.place) {
    case 'method':
      return { children: 'Continuar (Enter)', disabled: !payment.code, onClick: payment.confirmMethod };
    case 'single':
      return payment.code === 'pix_online'
        ? { ...finish, icon: <QrCode />, children: 'Gerar Pix (F2)' }
        : { ...finish, children: 'Finalizar (F2)' };
    case 'choose-method':
      return { children: 'Continuar (Enter)', onClick: () => mixed.takeMethod(mixed.line.metodo) };
    case 'enter-amount': {
      // Store credit has no button of its own that asks for the customer.
      const asksForCustomer =
        payment.lacksCustomer && mixed.line.centavos > 0 && normalizePaymentCode(mixed.line.metodo) === 'pre_pago';
      const disabled = !payment.canAdd && !asksForCustomer;
      return { children: 'Adicionar (Enter)', icon: <Plus />, disabled, onClick: payment.addLine };
    }
    case 'list':
      return { ...finish, children: `Finalizar (${mixed.payment.lines.length}) — F2` };
  }
}
