/*
 * Spreads the quotes that aren't deleted over three tables: the quotes, their lines and the staff
 * assigned to them. All three start from the same list, so no line or assignment refers to a quote
 * that isn't sent.
 */
import type { Caller } from '../frame/caller.ts';
import { mapLater } from '../frame/json-stream.ts';
import type { Records } from '../frame/records.ts';
import { quoteLineReader, quoteReader } from '../quotes/quote-reader.ts';
import { type Orcamento, orcamentos } from '../quotes/records/orcamentos.ts';

export function quoteTables(everything: Records, caller: Caller) {
  const { company } = caller;
  const quotes = company.list(orcamentos, { where: { excluido: false } });
  const read = quoteReader(everything, caller);
  const { companyId: empresa_id } = company;
  // The staff have a table of their own, so the quote's colaboradores is set to undefined, which
  // JSON leaves out. Their ordem counts from 1 in the order of colaborador_ids.
  return {
    orcamentos: mapLater(quotes, (quote) => ({ ...read(quote), colaboradores: undefined })),
    orcamento_itens: lineRows(caller, quotes),
    orcamento_colaboradores: quotes.flatMap(({ id: orcamento_id, colaborador_ids }) =>
      colaborador_ids.map((colaborador_id, index) => ({
        id: `${orcamento_id}:${colaborador_id}`,
        empresa_id,
        orcamento_id,
        colaborador_id,
        ordem: index + 1,
        excluido: false,
      })),
    ),
  };
}

/**
 * Being a generator, it reads a quote's lines only when the consumer gets to them, and can be run
 * through once.
 */
function* lineRows(caller: Caller, quotes: readonly Orcamento[]) {
  const read = quoteLineReader(caller);
  const { companyId: empresa_id } = caller.company;
  for (const quote of quotes) for (const line of read(quote)) yield { ...line, empresa_id, excluido: false };
}
