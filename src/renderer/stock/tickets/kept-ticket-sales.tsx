import { useEffect, useState } from 'react';
import { usePixOnline } from '../../sale/payment/pix/use-pix-online.tsx';
import { SoldTicketsDialog, soldLine } from './sold-tickets-dialog.tsx';
import { type TicketPix, ticketCharges, ticketPixRequest } from './ticket-pix.ts';
import { useTicketSale } from './use-ticket-sale.ts';

/** Goes on with the tickets whose PIX Online an earlier visit left open. */
export function KeptTicketSales() {
  const kept = ticketCharges.useAll();
  const [found] = useState(kept);
  return found.map((pix) => (
    <KeptTicketSale key={pix.offlineId} pix={pix} isKept={kept.some(({ offlineId }) => offlineId === pix.offlineId)} />
  ));
}

/** Until it is sold or given up, here or in another tab. */
function KeptTicketSale({ pix, isKept }: { pix: TicketPix; isKept: boolean }) {
  const sale = useTicketSale(pix.lines, pix.offlineId);
  const { resumePixOnline, modal } = usePixOnline();
  const [isClosed, setClosed] = useState(false);

  useEffect(() => (isKept ? resumePixOnline(ticketPixRequest(sale, pix), pix.charge) : undefined), [isKept]);

  if (isClosed) return null;
  if (!sale.sold) return modal;
  return (
    <SoldTicketsDialog sold={sale.sold} onClose={() => setClosed(true)}>
      {sale.sold.lines.map(soldLine)}
    </SoldTicketsDialog>
  );
}
