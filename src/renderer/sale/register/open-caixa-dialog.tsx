import { Check } from 'lucide-react';
import { useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { formatCurrency } from '../../data/money.ts';
import { abrirCaixa } from '../../sales/caixa.ts';
import { Button } from '../../shell/ui/button.tsx';
import { CashRegister } from '../../shell/ui/cash-register.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useSingleRun } from '../../shell/use-single-run.ts';
import { useIgnoredScans } from './ignored-scans.ts';
import { refreshCaixa } from './refresh-caixa.ts';

interface OpenCaixaDialogProps {
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
  /** The register is open and its status read again. Comes just before the dialog closes. */
  onSuccess?: () => void;
  contentClassName?: string;
  overlayClassName?: string;
}

export function OpenCaixaDialog({ isOpen, ...props }: OpenCaixaDialogProps) {
  return isOpen && <OpeningForm {...props} />;
}

function OpeningForm({
  onOpenChange,
  onSuccess,
  contentClassName,
  overlayClassName,
}: Omit<OpenCaixaDialogProps, 'isOpen'>) {
  const [centavos, setCentavos] = useState<number | null>(null);
  const { isRunning, run } = useSingleRun();
  const keys = useEnterInField(() => run(open));
  const scans = useIgnoredScans(centavos, setCentavos);
  const close = () => !isRunning && onOpenChange(false);

  async function open() {
    const valor = (centavos ?? 0) / 100;
    try {
      await abrirCaixa(valor);
    } catch (error) {
      toastApiError(toast.error, error, 'Erro ao abrir caixa.');
      return;
    }
    toast.success('Caixa aberto!', `Valor inicial: ${formatCurrency(valor)}`);
    await refreshCaixa();
    onSuccess?.();
    onOpenChange(false);
  }

  return (
    <Dialog
      open
      onOpenChange={close}
      size="sm"
      className={contentClassName}
      overlayClassName={overlayClassName}
      ref={keys}
    >
      <DialogHeader icon={<CashRegister />} title="Abrir Caixa do Dia" />
      <DialogBody ref={scans}>
        <Field
          label="Valor inicial em caixa"
          hint="Digite o valor inicial que você está colocando no caixa para começar o dia."
        >
          <MoneyField size="xl" value={centavos} onValueChange={setCentavos} readOnly={isRunning} />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isRunning} onClick={close}>
          Cancelar
        </Button>
        <Button variant="confirm" icon={<Check />} busy={isRunning && 'Abrindo...'} onClick={() => run(open)}>
          Confirmar Abertura
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
