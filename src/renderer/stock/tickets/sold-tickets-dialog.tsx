import { Printer } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { SuccessBand } from '../../shell/ui/dialogs/success-band.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import { counted } from '../counted.ts';
import { printEventTickets } from './print-event-tickets.ts';
import { type TicketLine, ticketTotals } from './ticket-sale.ts';
import { forgetUnprinted, type SoldTickets } from './unprinted-tickets.ts';

interface SoldTicketsDialogProps {
  sold: SoldTickets;
  onClose: () => void;
  /** The facts above the total. */
  children: ReactNode;
}

export function SoldTicketsDialog({ sold, onClose, children }: SoldTicketsDialogProps) {
  const { numero, lines } = sold;
  const [isPrinting, setPrinting] = useState(false);
  const isMounted = useIsMounted();
  const { count, totalCentavos } = ticketTotals(lines);

  async function print() {
    setPrinting(true);
    const { ok } = await withFailureToast(
      'Falha na impressão',
      () => printEventTickets(lines),
      ({ error }) => error || 'Verifique a impressora configurada.',
    );
    setPrinting(false);
    if (!ok) return;
    forgetUnprinted(sold);
    if (isMounted.current) onClose();
  }

  function close() {
    forgetUnprinted(sold);
    onClose();
  }

  return (
    <Dialog open onOpenChange={close} size="sm">
      <SuccessBand title="Venda Realizada!" description={(numero ? `#${numero} · ` : '') + counted(count, 'ficha')} />
      <DialogBody className="pt-2">
        <h3 className="mb-1.5 font-medium">Resumo</h3>
        <FactList>
          {children}
          <Fact label="Total" highlight>
            {formatCentavos(totalCentavos)}
          </Fact>
        </FactList>
      </DialogBody>
      <DialogFooter className="flex-col sm:flex-row-reverse sm:justify-start">
        <Button variant="primary" icon={<Printer />} busy={isPrinting && 'Imprimindo...'} onClick={print}>
          Imprimir {counted(count, 'Ficha')}
        </Button>
        <Button onClick={close}>Fechar</Button>
      </DialogFooter>
    </Dialog>
  );
}

export const soldLine = ({ produto, quantidade }: TicketLine) => (
  <Fact key={produto.id} label={produto.nome} className="shrink-0">
    {quantidade}x
  </Fact>
);
