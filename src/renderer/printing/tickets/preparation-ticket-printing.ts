import type { PreparationTicket } from '../../comandas/preparo-record.ts';
import { listarEstacoesPreparo } from '../../products/estacoes-preparo.ts';
import { toast } from '../../shell/ui/toast.ts';
import { cutsRequestedCopies, placeCopies } from '../copies.ts';
import { getStationPrintContext } from '../print-context.ts';
import { printDocument } from '../print-document.ts';
import { describePrintFailure } from '../print-result.ts';
import { buildPreparationTicketHtml, ticketStation } from './preparation-ticket.ts';

/**
 * Prints a ticket on its station's printer. True when it went there; what the printer answered has been shown to the user
 * by then.
 */
export async function printPreparationTicket(ticket: Partial<PreparationTicket>): Promise<boolean> {
  if (!ticket.descricao && !ticket.itens?.length) return false;

  const tipo = ticketStation(ticket);
  const [paper, stationName] = await Promise.all([getStationPrintContext(tipo), nameOfStation(tipo)]);
  const copies = placeCopies(paper.copies, cutsRequestedCopies(paper.modo_conexao));
  const html = buildPreparationTicketHtml(ticket, paper, copies.inPage, stationName);
  const result = await printDocument({ html, copies: copies.inRequest, tipo });
  if (!result.ok) toast.recurringError('Erro ao imprimir', describePrintFailure(result));
  return result.ok;
}

/** As it is called now; its code never changes. */
async function nameOfStation(codigo: string): Promise<string | undefined> {
  const stations = await listarEstacoesPreparo().catch(() => []);
  return stations.find((station) => station.codigo === codigo)?.nome;
}

/** The same for items that were just ordered together. */
export async function printPreparationGroupTicket(group: Partial<PreparationTicket>): Promise<boolean> {
  const descricao = group.itens?.[0]?.descricao;
  if (descricao === undefined) return false;
  return printPreparationTicket({ ...group, descricao, solicitado_em: new Date().toISOString() });
}
