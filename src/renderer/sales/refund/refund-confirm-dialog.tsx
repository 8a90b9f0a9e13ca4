import { Undo2 } from 'lucide-react';
import type { Cliente } from '../../customers/cliente-record.ts';
import { formatCurrency } from '../../data/money.ts';
import { formatQuantity } from '../../printing/item-quantity.ts';
import { refusesArticles } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { ReturningItems } from '../after-sale/returning-items.tsx';
import { itemName } from '../details/sale-texts.ts';
import type { VendaDetalhe } from '../venda-record.ts';

interface RefundConfirmDialogProps {
  sale: VendaDetalhe;
  cliente: Cliente;
  onConfirm: () => void;
  onClose: () => void;
}

/** Tells what a refund gives back, and to whom. */
export function RefundConfirmDialog({ sale, cliente, onConfirm, onClose }: RefundConfirmDialogProps) {
  return (
    <Dialog open size="sm" onOpenChange={onClose}>
      <DialogHeader tone="warning" icon={<Undo2 />} title="Confirmar Estorno" />
      <DialogBody {...refusesArticles} className="space-y-4">
        <ReturningItems>
          {sale.itens.map((item) => (
            <li key={item.id}>
              {itemName(item)} (Qtd: {formatQuantity(item.quantidade)})
            </li>
          ))}
        </ReturningItems>
        <p className="text-base wrap-break-word">
          O valor de <strong className="money font-semibold">{formatCurrency(sale.valorTotal)}</strong> será adicionado
          como crédito ao cliente <strong className="font-semibold">{cliente.nome}</strong>.
        </p>
        <p className="text-ink-muted">Deseja confirmar o estorno?</p>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
        <Button variant="danger" onClick={onConfirm}>
          Confirmar Estorno
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
