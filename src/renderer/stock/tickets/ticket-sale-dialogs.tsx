import { Ticket, Wallet } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatCentavos } from '../../data/money.ts';
import { withinTime } from '../../data/time-limit.ts';
import { PaymentDialog } from '../../sale/payment/payment-dialog.tsx';
import { usePixOnline } from '../../sale/payment/pix/use-pix-online.tsx';
import { optionPriceFault } from '../../sale/ringing/article-price.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { counted } from '../counted.ts';
import { demandStock, stockShortage } from '../demand-stock.ts';
import { SoldTicketsDialog } from './sold-tickets-dialog.tsx';
import { ticketPixRequest } from './ticket-pix.ts';
import { type TicketLine, ticketItem, ticketTotals } from './ticket-sale.ts';
import { useTicketSale } from './use-ticket-sale.ts';

const LONGEST_READ_MS = 3000;

interface TicketSaleDialogsProps {
  title: string;
  subtitle: string;
  lines: readonly TicketLine[];
  /** The facts above the total, once the tickets are sold. */
  summary: (sold: readonly TicketLine[]) => ReactNode;
  onClose: () => void;
  /** Where the quantities are chosen. */
  children: ReactNode;
}

/** Quantities, payment, printing. Mounted once per sale. */
export function TicketSaleDialogs({ title, subtitle, lines, summary, onClose, children }: TicketSaleDialogsProps) {
  const [isPaying, setPaying] = useState(false);
  const [method, setMethod] = useState('');
  const [received, setReceived] = useState('');
  const sale = useTicketSale(lines);
  const { sell, isSelling, sold } = sale;
  const { iniciarPixOnline, isPixOpen, modal: pixDialogs } = usePixOnline();
  const stockCheck = useSave();
  const { count, totalCentavos } = ticketTotals(lines);

  /** What would refuse the sale is said before the customer's card is charged. */
  function goToPayment() {
    const fault = lines.map(({ produto }) => optionPriceFault(produto)).find(Boolean);
    if (fault) {
      toast.error('Produto sem preço', fault);
      return;
    }
    void stockCheck.run({
      async write() {
        const shortage = await withinTime(stockShortage(lines.map(ticketItem)), LONGEST_READ_MS).catch(() => null);
        if (shortage) throw new Error(shortage);
      },
      failure: 'Estoque insuficiente',
      onSaved: () => setPaying(true),
    });
  }

  function startPixOnline() {
    void stockCheck.run({
      write: () => demandStock(lines.map(ticketItem)),
      failure: 'Erro ao gerar PIX',
      onSaved: openCharge,
    });
  }

  function openCharge() {
    setPaying(false);
    iniciarPixOnline(ticketPixRequest(sale));
  }

  if (sold) {
    return (
      <SoldTicketsDialog sold={sold} onClose={onClose}>
        {summary(sold.lines)}
      </SoldTicketsDialog>
    );
  }
  return (
    <>
      <Dialog open={!isPaying && !isPixOpen} onOpenChange={onClose} size="sm">
        <DialogHeader icon={<Ticket />} title={title} subtitle={subtitle} closable={false} />
        <DialogBody isLocked={stockCheck.isSaving}>{children}</DialogBody>
        <FactList className="mx-5 mb-5 shrink-0">
          <Fact label={counted(count, 'ficha')} highlight>
            {formatCentavos(totalCentavos)}
          </Fact>
        </FactList>
        <DialogFooter>
          <Button onClick={onClose}>Cancelar</Button>
          <Button variant="primary" icon={<Wallet />} busy={stockCheck.isSaving} onClick={goToPayment}>
            Ir para Pagamento
          </Button>
        </DialogFooter>
      </Dialog>
      <PaymentDialog
        isOpen={isPaying}
        onClose={() => setPaying(false)}
        title="Pagamento — Fichas de Evento"
        subtotal={totalCentavos / 100}
        total={totalCentavos / 100}
        discount="0"
        showDiscount={false}
        paymentMethod={method}
        onPaymentMethodChange={setMethod}
        receivedAmount={received}
        onReceivedAmountChange={setReceived}
        isProcessing={isSelling || stockCheck.isSaving}
        onFinalizeSale={sell}
        onStartPixOnline={startPixOnline}
      />
      {pixDialogs}
    </>
  );
}
