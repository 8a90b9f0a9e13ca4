import { DollarSign, LoaderCircle, Lock, Printer } from 'lucide-react';
import { formatCurrency } from '../../data/money.ts';
import { SuccessDialog } from '../../shell/success-dialog.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Confirmation, ConfirmationCancel } from '../../shell/ui/dialogs/confirmation.tsx';
import type { ResumoCaixa } from '../caixa-record.ts';
import { cashClosingBalance } from './shift-summary.ts';

interface ConfirmClosingDialogProps {
  summary: ResumoCaixa;
  /** False while the summary is being read again. */
  isUpToDate: boolean;
  isRunning: boolean;
  onConfirm: () => void;
  onCancel: () => void;
}

export function ConfirmClosingDialog({
  summary,
  isUpToDate,
  isRunning,
  onConfirm,
  onCancel,
}: ConfirmClosingDialogProps) {
  return (
    <Confirmation
      open
      onOpenChange={() => !isRunning && onCancel()}
      title="Confirmar Fechamento de Caixa"
      description={
        <>
          Tem certeza que deseja fechar o caixa? O saldo atual é de{' '}
          <b className="money font-semibold text-ink">{balanceText(summary)}</b>.
        </>
      }
    >
      <ConfirmationCancel disabled={isRunning} />
      <Button variant="danger" icon={<Lock />} busy={(isRunning || !isUpToDate) && 'Fechar Caixa'} onClick={onConfirm}>
        Fechar Caixa
      </Button>
    </Confirmation>
  );
}

interface CaixaClosedDialogProps {
  summary: ResumoCaixa;
  isPrinting: boolean;
  onPrint: () => void;
  onClose: () => void;
}

export function CaixaClosedDialog({ summary, isPrinting, onPrint, onClose }: CaixaClosedDialogProps) {
  return (
    <SuccessDialog
      isOpen
      onClose={onClose}
      title="Caixa Fechado!"
      description="O fechamento foi registrado com sucesso."
      icon={<Lock />}
      showConfetti={false}
      infoItems={[{ label: 'Saldo em Caixa', value: balanceText(summary), icon: <DollarSign />, highlight: true }]}
      primaryAction={{
        label: isPrinting ? 'Imprimindo...' : 'Imprimir Fechamento',
        icon: isPrinting ? <LoaderCircle className="animate-spin" /> : <Printer />,
        disabled: isPrinting,
        onClick: onPrint,
      }}
      secondaryAction={{ label: 'Fechar', onClick: onClose }}
    />
  );
}

function balanceText(summary: ResumoCaixa): string {
  return formatCurrency(cashClosingBalance(summary));
}
