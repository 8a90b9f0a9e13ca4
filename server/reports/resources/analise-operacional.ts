/*
 * Serves the analysis of a period over five routes. Each checks the permission and the dates
 * before it reads anything. The analysis and the daily rows need the full books, while the results
 * by product, service and customer are worked out from the sales alone.
 */
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import { dailySummary, operatingAnalysis } from '../operating-analysis.ts';
import { type Period, periodOf, readBooks } from '../period-books.ts';
import { salesBetween } from '../sales-reading.ts';
import { customerResults, soldResults } from '../sold-results.ts';

type Query = Record<string, string | undefined>;

/** What a period earned and cost, for who may see it. */
export const analiseOperacionalResource: Resource = ({ routes, store }) => {
  // The permission comes first: a caller without it is refused before the dates are looked at.
  const periodFor = ({ caller, query }: LoggedInCall & { query: Query }): Period => {
    caller.demandPermission('relatorios:analise_operacional');
    return periodOf(query);
  };
  const booksFor = (call: LoggedInCall & { query: Query }) => readBooks(store, call.company, periodFor(call));
  const salesFor = (call: LoggedInCall & { query: Query }) => {
    const { first, last } = periodFor(call);
    return salesBetween(store, call.company, daysInBrazil(first, last));
  };

  routes.get('/dashboard/analise-operacional', (call) =>
    operatingAnalysis(booksFor(call), (id) => {
      // If no member is found for the id, the row stays in the report with an empty name, so the
      // details still add up to the total.
      const { nome = '', url_imagem_perfil = null } = store.everything.find(colaboradores, id) ?? {};
      return { nome, url_imagem_perfil };
    }),
  );

  // booksFor hands back only the books, so the period is parsed again for the range of rows.
  routes.get('/dashboard/resumo-diario', (call) => ({ dias: dailySummary(booksFor(call), periodOf(call.query)) }));

  routes.get('/dashboard/produtos-resultado', (call) => soldResults(call.company, salesFor(call), 'produto'));

  routes.get('/dashboard/servicos-resultado', (call) => soldResults(call.company, salesFor(call), 'servico'));

  // Any value other than `servico`, or none, gives the products.
  routes.get('/dashboard/clientes-resultado', (call) =>
    customerResults(call.company, salesFor(call), call.query.tipo === 'servico' ? 'servico' : 'produto'),
  );
};
