import type { Caller } from '../frame/caller.ts';
import type { Records } from '../frame/records.ts';
import { quoteItems, quoteReader } from '../quotes/quote-reader.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';

export function quoteTables(everything: Records, caller: Caller) {
  const { company } = caller;
  const quotes = company.list(orcamentos);
  const read = quoteReader(everything, caller);
  const { companyId: empresa_id } = company;
  return {
    orcamentos: quotes.map(read).map(({ colaboradores, ...quote }) => quote),
    orcamento_itens: quotes
      .flatMap((quote) => quoteItems(company, quote))
      .map((item) => ({ ...item, empresa_id, excluido: false })),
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
