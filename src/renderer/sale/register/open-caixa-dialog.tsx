import { Check } from 'lucide-react';
import { useState } from 'react';
import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { formatCurrency } from '../../data/money.ts';
import { abrirCaixa, type NovoMovimentoCaixa, obterStatusCaixa } from '../../sales/caixa.ts';
import { isCaixaAberto } from '../../sales/caixa-record.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { asks, refusesArticles } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { CashRegister } from '../../shell/ui/cash-register.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { MoneyField } from '../../shell/ui/fields/money-field.tsx';
import { refreshCaixa } from './refresh-caixa.ts';

interface OpenCaixaDialogProps {
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
  /**
   * The register is open and its status read again. Comes just before the dialog closes. False when somebody else was first: the
   * dialog has told that the typed amount wasn't booked, and no other news may cover it.
   */
  onSuccess?: (isOpenedHere: boolean) => void;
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
  const { isSaving, run } = useSave();
  const keys = useEnterInField(open);
  const close = () => !isSaving && onOpenChange(false);

  function open() {
    const valor = (centavos ?? 0) / 100;
    void run({
      async write(once) {
        const isFirst = await openOrJoin(once({ valor }));
        // Not after a failure: a screen that learns of an earlier closing would ask its own question over this dialog.
        await refreshCaixa();
        return isFirst;
      },
      success: (isFirst) =>
        isFirst
          ? ['Caixa aberto!', `Valor inicial: ${formatCurrency(valor)}`]
          : ['O caixa já estava aberto', 'Você continua no mesmo caixa. O valor digitado não foi lançado.'],
      failure: 'Erro ao abrir caixa.',
      onSaved(isFirst) {
        onSuccess?.(isFirst);
        onOpenChange(false);
      },
    });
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
      <DialogBody {...asks} {...refusesArticles}>
        <Field
          label="Valor inicial em caixa"
          hint="Digite o valor inicial que você está colocando no caixa para começar o dia."
        >
          <MoneyField size="xl" value={centavos} onValueChange={setCentavos} readOnly={isSaving} />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button disabled={isSaving} onClick={close}>
          Cancelar
        </Button>
        <Button variant="confirm" icon={<Check />} busy={isSaving && 'Abrindo...'} onClick={open}>
          Confirmar Abertura
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

/** False when another counter was first: this one goes on with that shift. */
async function openOrJoin(opening: NovoMovimentoCaixa): Promise<boolean> {
  try {
    await abrirCaixa(opening);
    return true;
  } catch (error) {
    if (mayHaveBeenTaken(error) || !isCaixaAberto(await obterStatusCaixa())) throw error;
    return false;
  }
}
