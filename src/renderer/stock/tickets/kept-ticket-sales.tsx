import { useEffect, useState } from 'react';
import { usePixOnline } from '../../sale/payment/pix/use-pix-online.tsx';
import { SoldTicketsDialog, soldLine } from './sold-tickets-dialog.tsx';
import { type TicketPix, ticketCharges, ticketPixRequest } from './ticket-pix.ts';
import { type SoldTickets, useUnprintedTickets } from './unprinted-tickets.ts';
import { useTicketSale } from './use-ticket-sale.ts';

/** Goes on with the tickets that an earlier visit left with an open PIX Online, or sold and not printed. */
export function KeptTicketSales() {
  const charges = useLeftOver(ticketCharges.useAll());
  const sold = useLeftOver(useUnprintedTickets());
  return (
    <>
      {charges.map(([pix, isKept]) => (
        <KeptTicketSale key={pix.offlineId} pix={pix} isKept={isKept} />
      ))}
      {sold.map(([tickets, isKept]) => isKept && <SoldBefore key={tickets.offlineId} sold={tickets} />)}
    </>
  );
}

/** What was there at the opening, and whether it still is. */
function useLeftOver<Kept extends { offlineId: string }>(kept: readonly Kept[]) {
  const [found] = useState(kept);
  return found.map((one) => [one, kept.some(({ offlineId }) => offlineId === one.offlineId)] as const);
}

/** Until it is sold or given up, here or in another tab. */
function KeptTicketSale({ pix, isKept }: { pix: TicketPix; isKept: boolean }) {
  const sale = useTicketSale(pix.lines, pix.offlineId);
  const { resumePixOnline, modal } = usePixOnline();
  const [isClosed, setClosed] = useState(false);

  useEffect(() => (isKept ? resumePixOnline(ticketPixRequest(sale, pix), pix.charge) : undefined), [isKept]);

  if (isClosed) return null;
  return sale.sold ? <SoldBefore sold={sale.sold} onClose={() => setClosed(true)} /> : modal;
}

function SoldBefore({ sold, onClose = () => undefined }: { sold: SoldTickets; onClose?: () => void }) {
  return (
    <SoldTicketsDialog sold={sold} onClose={onClose}>
      {sold.lines.map(soldLine)}
    </SoldTicketsDialog>
  );
}
