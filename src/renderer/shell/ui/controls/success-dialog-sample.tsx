import { Button } from '../button.tsx';
import { Dialog } from '../dialog.tsx';
import { DialogBody } from '../dialog-body.tsx';
import { Fact, FactList } from '../fact-list.tsx';
import { SuccessBand } from '../success-band.tsx';

interface SuccessDialogSampleProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function SuccessDialogSample({ open, onOpenChange }: SuccessDialogSampleProps) {
  const close = () => onOpenChange(false);
  return (
    <Dialog open={open} onOpenChange={onOpenChange} className="sm:max-w-lg">
      <SuccessBand title="Venda Finalizada com Sucesso!" description="Transação concluída. Deseja imprimir o cupom?" />
      <DialogBody className="px-6 pt-1 pb-6">
        <FactList>
          <Fact label="Número da Venda">#10482</Fact>
          <Fact label="Cliente">Helena Prado</Fact>
          <Fact label="Valor Total" highlight>
            R$ 187,55
          </Fact>
          <Fact label="Troco">R$ 12,45</Fact>
        </FactList>
        <div className="mt-4 flex flex-col gap-2 sm:grid sm:grid-cols-2">
          <Button size="lg" className="px-2" onClick={close}>
            Não Imprimir (ESC)
          </Button>
          <Button size="lg" variant="primary" className="px-2" onClick={close} data-focus>
            Imprimir Cupom (Enter)
          </Button>
        </div>
      </DialogBody>
    </Dialog>
  );
}
