import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';
import { toast } from '../../shell/ui/toast.ts';
import { placeCopies } from '../copies.ts';
import { getDeliveryPrintContext } from '../print-context.ts';
import { printDocument } from '../print-document.ts';
import { describePrintFailure, type PrintResult } from '../print-result.ts';
import { hasSilentPrinting } from '../silent-printing.ts';
import { buildDeliveryTicketHtml } from './delivery-ticket.ts';

interface DeliveryOrderToPrint {
  pedido: DeliveryOrder | null | undefined;
  /** Called first: closes the order that the ticket is printed from. */
  autoClosePreview?: () => void;
}

/** Prints the order's ticket. True when it went to the printer; a failure has been shown to the user by then. */
export async function printDeliveryOrder({ pedido, autoClosePreview }: DeliveryOrderToPrint): Promise<boolean> {
  if (!pedido) return false;
  autoClosePreview?.();
  try {
    const paper = await getDeliveryPrintContext();
    const copies = placeCopies(paper.copies, hasSilentPrinting());
    const result = await printDeliveryHtml(buildDeliveryTicketHtml(pedido, paper, copies.inPage), copies.inRequest);
    if (!result.ok) toast.error('Não foi possível iniciar a impressão', describePrintFailure(result));
    return result.ok;
  } catch (error) {
    console.error('Erro ao imprimir pedido delivery:', error);
    toast.error('Erro ao imprimir pedido', 'Não foi possível gerar a impressão do pedido delivery.');
    return false;
  }
}

export function printDeliveryHtml(html: string, copies = 1): Promise<PrintResult> {
  return printDocument({ html, copies, tipo: 'delivery' });
}
