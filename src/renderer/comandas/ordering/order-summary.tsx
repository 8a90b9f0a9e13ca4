import { ClipboardList, Plus, Send, Trash } from 'lucide-react';
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { useScansForPicker } from '../../sale/picker/use-scans-for-picker.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { focusFrame } from '../../shell/ui/dialogs/focus-return.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { Comanda } from '../comanda-record.ts';
import { takesCards } from '../screen/use-scanned-cards.ts';
import { type ComandaCartLine, lineTotal } from './cart-line.ts';
import type { OrderCart } from './use-order-cart.ts';

interface OrderSummaryProps {
  cart: OrderCart;
  comanda: Comanda;
  goesToKitchen: boolean;
  onAddMore: () => void;
  onClose: () => void;
}

export function OrderSummary({ cart, comanda, goesToKitchen, onAddMore, onClose }: OrderSummaryProps) {
  const lines = cart.linesOf(comanda.id);
  const isSending = cart.isSending(comanda.id);
  const isMounted = useIsMounted();
  const addButton = useScansForPicker();

  /** A waiter who has gone on to the next product meanwhile is not interrupted. */
  async function send() {
    if ((await cart.send(comanda)) && isMounted.current) onClose();
  }

  return (
    <Dialog open {...(isSending && takesCards)} onOpenChange={onClose} onOpenAutoFocus={focusFrame}>
      <DialogHeader icon={<ClipboardList />} title="Resumo do pedido" subtitle={`Comanda #${comanda.numero}`} />
      <DialogBody className="py-2">
        {lines.length === 0 && <EmptyState icon={<ClipboardList />} title="Nenhum item no pedido ainda." />}
        <ul className="divide-y divide-line">
          {lines.map((line) => (
            <li key={line.tempId} className="flex items-center gap-2 py-2">
              <LineText line={line} />
              <span className="text-base font-semibold">
                <Amount centavos={lineTotal(line)} />
              </span>
              <IconButton label="Remover item" className="-mr-2" disabled={isSending} onClick={() => cart.remove(line)}>
                <Trash />
              </IconButton>
            </li>
          ))}
        </ul>
      </DialogBody>
      <p className="flex shrink-0 items-center justify-between border-t border-line px-5 pt-3 font-medium">
        Total do pedido
        <strong className="money text-2xl font-semibold">
          {formatCentavos(lines.reduce((sum, line) => sum + lineTotal(line), 0))}
        </strong>
      </p>
      <DialogFooter className="border-t-0">
        <Button ref={addButton} icon={<Plus />} onClick={onAddMore}>
          Adicionar mais produtos
        </Button>
        <Button
          variant="confirm"
          icon={<Send />}
          busy={isSending && 'Enviando...'}
          disabled={lines.length === 0}
          onClick={send}
        >
          {goesToKitchen ? 'Enviar pedido para preparação' : 'Adicionar produto'}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

function LineText({ line: { quantidade, nome, brinde, componentes, observacoes } }: { line: ComandaCartLine }) {
  return (
    <div className="min-w-0 flex-1 wrap-anywhere">
      <p className="text-base font-medium">
        {formatTrimmedDecimal(quantidade)}x {nome} {brinde && <Badge tone="violet">Brinde</Badge>}
      </p>
      {componentes && <p className="text-ink-muted">{componentes.map((option) => `+${option.nome}`).join(', ')}</p>}
      {observacoes && <p className="text-ink-muted italic">{observacoes}</p>}
    </div>
  );
}
