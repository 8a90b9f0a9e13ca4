import { Printer } from 'lucide-react';
import { type ReactNode, useRef, useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { withFailureToast } from '../../printing/print-failure-toast.ts';
import { hasSilentPrinting } from '../../printing/silent-printing.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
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
import { forgetUnprinted, notePrinted, type SoldTickets } from './unprinted-tickets.ts';

interface SoldTicketsDialogProps {
  sold: SoldTickets;
  onClose: () => void;
  /** The facts above the total. */
  children: ReactNode;
}

/** A browser doesn't tell whether its print dialog was cancelled: there the dialog stays, to print the tickets again. */
export function SoldTicketsDialog({ sold, onClose, children }: SoldTicketsDialogProps) {
  const { numero, lines, trocoCentavos = 0 } = sold;
  const [isPrinting, setPrinting] = useState(false);
  const [printed, setPrinted] = useState(sold.printed ?? 0);
  const [isLeaving, setLeaving] = useState(false);
  const isMounted = useIsMounted();
  const frame = useRef<HTMLDivElement>(null);
  const { count, totalCentavos } = ticketTotals(lines);
  const left = count - printed;

  async function print() {
    setPrinting(true);
    const { ok } = await withFailureToast(
      'Falha na impressão',
      () => printEventTickets(lines, left > 0 ? printed : 0, countPrinted),
      ({ error }) => error || 'Verifique a impressora configurada.',
    );
    setPrinting(false);
    if (!ok) return;
    // On a button, another Enter would print the tickets again, or lose those of a cancelled print.
    if (!hasSilentPrinting()) return frame.current?.focus();
    forgetUnprinted(sold);
    if (isMounted.current) onClose();
  }

  function countPrinted(count: number) {
    setPrinted(count);
    notePrinted(sold, count);
  }

  function close() {
    forgetUnprinted(sold);
    onClose();
  }

  const leave = left > 0 ? () => setLeaving(true) : close;

  return (
    <Dialog ref={frame} open onOpenChange={leave} size="sm">
      <SuccessBand title="Venda Realizada!" description={(numero ? `#${numero} · ` : '') + counted(count, 'ficha')} />
      <DialogBody className="pt-2">
        <h3 className="mb-1.5 font-medium">Resumo</h3>
        <FactList>
          {children}
          <Fact label="Total" highlight>
            {formatCentavos(totalCentavos)}
          </Fact>
          {trocoCentavos > 0 && (
            <Fact label="Troco" className="text-lg text-success-ink">
              {formatCentavos(trocoCentavos)}
            </Fact>
          )}
        </FactList>
      </DialogBody>
      <DialogFooter className="flex-col sm:flex-row-reverse sm:justify-start">
        <Button variant="primary" icon={<Printer />} busy={isPrinting && 'Imprimindo...'} onClick={print}>
          {left > 0 ? `Imprimir ${counted(left, 'Ficha')}` : 'Imprimir de novo'}
        </Button>
        <Button onClick={leave}>Fechar</Button>
      </DialogFooter>
      {isLeaving && (
        <ConfirmDialog
          title="Ainda há fichas para imprimir. Fechar mesmo assim?"
          cancelText="Voltar"
          confirmText="Fechar mesmo assim"
          onConfirm={close}
          onClose={() => setLeaving(false)}
        />
      )}
    </Dialog>
  );
}

export const soldLine = ({ produto, quantidade }: TicketLine) => (
  <Fact key={produto.id} label={produto.nome} className="shrink-0">
    {quantidade}x
  </Fact>
);
