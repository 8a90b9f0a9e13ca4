import { isClosedQuote, type OrcamentoStatus } from '../../src/renderer/quotes/orcamento-record.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { type Orcamento, orcamentos } from './records/orcamentos.ts';

/**
 * A deleted quote is gone for its users. Its record keeps its number, and whoever worked on what it has billed still earns from that.
 */
export function findQuote(company: Records, id: string): Orcamento | undefined {
  return company.first(orcamentos, { where: { id, excluido: false } });
}

export function getQuote(company: Records, id: string): Orcamento {
  const quote = findQuote(company, id);
  if (!quote) throw new Refusal(404, 'NAO_ENCONTRADO', 'Orçamento não encontrado.');
  return quote;
}

/** A quote is delivered, billed and converted only while the customer still decides about it. */
export function demandOpenQuote({ status, venda_id }: Orcamento, action: 'entregar' | 'faturar' | 'converter'): void {
  if (!venda_id && (status === 'emitido' || status === 'entregue')) return;
  throw new Refusal(409, 'ORCAMENTO_ENCERRADO', `Só é possível ${action} um orçamento emitido ou entregue.`);
}

/** Cancelling and converting do more than change the status, and have calls of their own. */
export function changeQuoteStatus(company: Records, id: string, status: OrcamentoStatus): Orcamento {
  const quote = getQuote(company, id);
  if (status === quote.status) return quote;
  if (status === 'finalizado') demandOpenQuote(quote, 'faturar');
  else if (status === 'entregue') demandOpenQuote(quote, 'entregar');
  else if (!['rascunho', 'aprovado', 'rejeitado'].includes(status)) {
    throw new Refusal(400, 'STATUS_INVALIDO', 'Status inválido.');
  } else if (isClosedQuote(quote)) {
    throw new Refusal(409, 'ORCAMENTO_ENCERRADO', 'Este orçamento já foi faturado ou encerrado.');
  }
  return company.update(orcamentos, id, { status });
}

/** Its sale is cancelled with it, and may have been made since the user looked. */
export function demandCancellable({ status, venda_id }: Orcamento, seenSale: string | null = venda_id): void {
  if (status === 'cancelado') throw new Refusal(409, 'ORCAMENTO_CANCELADO', 'Este orçamento já foi cancelado.');
  if (status === 'convertido_os' || status === 'convertido') {
    throw new Refusal(409, 'ORCAMENTO_CONVERTIDO', 'Este orçamento já foi convertido em ordem de serviço.');
  }
  if (seenSale !== venda_id) {
    throw new Refusal(
      409,
      'ORCAMENTO_ALTERADO',
      'A venda deste orçamento mudou enquanto isso. Confira e tente de novo.',
    );
  }
}
