import { Check, ShoppingBag } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { cartTotalCentavos, lineTotalCentavos, type PublicCartLine, stepLine } from '../public-cart.ts';
import { QuantityStepper } from '../quantity-stepper.tsx';
import type { GuestOrder } from './use-guest-order.ts';

export function OrderSheet({ order, canSend }: { order: GuestOrder; canSend: boolean }) {
  const { cart, setCart, isSending } = order;
  return (
    <Dialog open onOpenChange={order.setSheetOpen} size="sm">
      <DialogHeader icon={<ShoppingBag />} title="Confirmar pedido" />
      <DialogBody className="py-2">
        <ul inert={isSending} className="divide-y divide-line">
          {cart.map((line) => (
            <OrderLine key={line.key} line={line} onStep={(step) => setCart(stepLine(cart, line.key, step))} />
          ))}
        </ul>
      </DialogBody>
      <DialogFooter className="flex-col gap-3 sm:flex-col sm:items-stretch">
        <p className="flex items-baseline justify-between gap-2">
          <span className="font-medium">Total do pedido</span>
          <span className="money text-2xl font-semibold">{formatCentavos(cartTotalCentavos(cart))}</span>
        </p>
        {order.failure && (
          <Notice tone="danger">
            <p>Não foi possível enviar o pedido. Tente novamente.</p>
            {order.failure.reason && <p className="mt-1 font-medium">{order.failure.reason}</p>}
          </Notice>
        )}
        <Button
          variant="confirm"
          size="lg"
          icon={<Check />}
          disabled={!canSend}
          busy={isSending && 'Enviando...'}
          onClick={order.send}
        >
          Confirmar pedido
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

function OrderLine({ line, onStep }: { line: PublicCartLine; onStep: (step: number) => void }) {
  const { descricao, quantidade, componentes } = line.item;
  return (
    <li className="flex items-center gap-3 py-3">
      <QuantityStepper name={descricao} count={quantidade} onStep={onStep} />
      <div className="min-w-0 flex-1 wrap-break-word">
        <p className="font-medium">{descricao}</p>
        <p className="text-xs text-ink-muted">{componentes.map(({ nome }) => nome).join(', ')}</p>
      </div>
      <span className="money font-semibold">{formatCentavos(lineTotalCentavos(line))}</span>
    </li>
  );
}
