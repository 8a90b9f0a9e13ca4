import { Check, Plus, QrCode } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { normalizePaymentCode } from '../../data/payment-codes.ts';
import { Button, type ButtonProps } from '../../shell/ui/button.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { control } from './payment-controls.ts';
import type { Payment } from './use-payment.ts';

export function PaymentFooter({ payment }: { payment: Payment }) {
  const { place } = payment;
  const obstacle = place === 'single' && amountObstacle(payment);
  return (
    <>
      {place !== 'method' && (
        <Button size="lg" className="sm:mr-auto" disabled={payment.isBusy} onClick={payment.goBack}>
          Voltar
        </Button>
      )}
      {obstacle && (
        <p role="status" className="px-2 text-center font-medium text-danger-ink max-sm:order-last">
          {obstacle}
        </p>
      )}
      <Button size="lg" variant="primary" className="min-w-56 font-semibold" {...mainButton(payment)} />
    </>
  );
}

/** Why the amounts don't let the sale be finished. */
function amountObstacle({ code, single, discount }: Payment): string | null {
  const { totalCentavos, receivedCentavos } = single;
  if (totalCentavos <= 0) {
    return discount.centavos > 0
      ? 'O desconto cobre todo o total. Diminua-o para finalizar.'
      : 'Não há valor a cobrar.';
  }
  const isShort = code === 'dinheiro' && receivedCentavos > 0 && receivedCentavos < totalCentavos;
  return isShort ? `Faltam ${formatCentavos(totalCentavos - receivedCentavos)} para cobrir o total.` : null;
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
      return { children: `Continuar${keyHint(' (Enter)')}`, disabled: !payment.code, onClick: payment.confirmMethod };
    case 'single':
      return payment.code === 'pix_online'
        ? { ...finish, icon: <QrCode />, children: `Gerar Pix${keyHint(' (F2)')}` }
        : { ...finish, children: `Finalizar${keyHint(' (F2)')}` };
    case 'choose-method':
      return { children: `Continuar${keyHint(' (Enter)')}`, onClick: () => mixed.takeMethod(mixed.line.metodo) };
    case 'enter-amount': {
      // Store credit has no button of its own that asks for the customer.
      const asksForCustomer =
        payment.pickCustomer &&
        payment.lacksCustomer &&
        mixed.line.centavos > 0 &&
        normalizePaymentCode(mixed.line.metodo) === 'pre_pago';
      const disabled = !payment.canAdd && !asksForCustomer;
      return { children: `Adicionar${keyHint(' (Enter)')}`, icon: <Plus />, disabled, onClick: payment.addLine };
    }
    case 'list':
      return { ...finish, children: `Finalizar (${mixed.payment.lines.length})${keyHint(' — F2')}` };
  }
}
