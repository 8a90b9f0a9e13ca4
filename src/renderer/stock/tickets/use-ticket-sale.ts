import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { newId } from '../../data/new-id.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { useAuthUser } from '../../data/session/use-auth-user.ts';
import { warnOfEarlierTry } from '../../sale/checkout/confirm-venda.ts';
import { differsFromSent } from '../../sale/checkout/earlier-try.ts';
import type { PagamentoVenda, VendaPayload } from '../../sale/venda-payload-record.ts';
import { refreshAfterSale } from '../../sales/refresh-after-sale.ts';
import { criarVenda } from '../../sales/vendas.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { type TicketLine, ticketItem, ticketPayment, ticketTotals } from './ticket-sale.ts';
import { keepUnprinted, type SoldTickets } from './unprinted-tickets.ts';

export type TicketSale = ReturnType<typeof useTicketSale>;

/** One sale of tickets, however often it is tried. One that was begun before brings its id. */
export function useTicketSale(lines: readonly TicketLine[], begunAs?: string) {
  const { user } = useAuthUser();
  const saving = useSave();
  const [offlineId] = useState(() => begunAs ?? newId());
  const [tries] = useState<{ payload: VendaPayload; lines: readonly TicketLine[] }[]>([]);
  const [sold, setSold] = useState<SoldTickets | null>(null);

  async function post(payments: PagamentoVenda[]): Promise<SoldTickets> {
    const payload: VendaPayload = {
      offline_id: offlineId,
      total: ticketTotals(lines).totalCentavos / 100,
      usuario_id: user?.id ?? null,
      empresa_id: getCompanyId() || null,
      venda_ficha: true,
      items: lines.map(ticketItem),
      pagamentos: payments.map(ticketPayment),
    };
    tries.push({ payload, lines });
    const answer = await criarVenda(payload);
    const venda = 'venda' in answer ? answer.venda : answer;
    // After a lost answer the server may hold an earlier try, and only its tickets were sold.
    const held = tries.findLast((tried) => !differsFromSent(venda, tried.payload));
    if (held && held.payload !== payload) warnOfEarlierTry(venda);
    const { pagamentos } = held?.payload ?? payload;
    const trocoCentavos = pagamentos.reduce((sum, { troco_centavos }) => sum + troco_centavos, 0);
    const tickets = { offlineId, numero: venda.numero_venda, lines: held?.lines ?? lines, trocoCentavos };
    keepUnprinted(tickets);
    return tickets;
  }

  const sell = (payments: PagamentoVenda[]) =>
    saving.run({
      write: () => post(payments),
      failure: (error) => toast.error('Erro ao criar venda', apiErrorMessage(error, 'Tente novamente.')),
      refresh: refreshAfterSale,
      onSaved: setSold,
    });

  return { offlineId, lines, sell, isSelling: saving.isSaving, sold };
}
