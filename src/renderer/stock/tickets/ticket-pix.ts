import type { KeptPixCharge } from '../../sale/payment/pix/cobranca-pix-record.ts';
import { keptPixCharges } from '../../sale/payment/pix/kept-pix-charges.ts';
import type { PixOnlineRequest } from '../../sale/payment/pix/pix-charge.ts';
import { type TicketLine, ticketTotals } from './ticket-sale.ts';
import type { TicketSale } from './use-ticket-sale.ts';

/** Tickets that are being paid by PIX Online. */
export interface TicketPix {
  offlineId: string;
  lines: readonly TicketLine[];
  charge: KeptPixCharge;
}

export const ticketCharges = keptPixCharges<TicketPix>('fichasPixOnline');

/** With `kept`, for a charge that was made before. */
export function ticketPixRequest({ sell, offlineId, lines }: TicketSale, kept?: TicketPix): PixOnlineRequest {
  let pix = kept;
  return {
    origemTipo: 'venda_pdv',
    origemId: `novo:${Date.now()}`,
    origemNome: 'a venda',
    valorCentavos: kept?.charge.valorCentavos ?? ticketTotals(lines).totalCentavos,
    cliente: { id: null, nome: 'Consumidor Final', cpf_cnpj: '', telefone: null, email: null },
    onKeep(charge) {
      if (charge) {
        pix = { offlineId, lines, charge };
        ticketCharges.keep(pix);
      } else if (pix) ticketCharges.forget(pix);
    },
    async onPagamentoConfirmado(paid) {
      const isSold = await sell([paid]);
      if (isSold && pix) ticketCharges.forget(pix);
      return isSold;
    },
  };
}
