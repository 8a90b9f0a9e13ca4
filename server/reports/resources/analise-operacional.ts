import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import { dailySummary, operatingAnalysis } from '../operating-analysis.ts';
import { type PeriodBooks, periodOf, readBooks } from '../period-books.ts';
import { customerResults, soldResults } from '../sold-results.ts';

type Query = Record<string, string | undefined>;

/** What a period earned and cost, for who may see it. */
export const analiseOperacionalResource: Resource = ({ routes, store: { everything } }) => {
  const booksFor = ({ caller, company, query }: LoggedInCall & { query: Query }): PeriodBooks => {
    caller.demandPermission('relatorios:analise_operacional');
    return readBooks(company, periodOf(query));
  };

  routes.get('/dashboard/analise-operacional', (call) =>
    operatingAnalysis(booksFor(call), (id) => {
      const { nome = '', url_imagem_perfil = null } = everything.find(colaboradores, id) ?? {};
      return { nome, url_imagem_perfil };
    }),
  );

  routes.get('/dashboard/resumo-diario', (call) => ({ dias: dailySummary(booksFor(call), periodOf(call.query)) }));

  routes.get('/dashboard/produtos-resultado', (call) => soldResults(call.company, booksFor(call).vendas, 'produto'));

  routes.get('/dashboard/servicos-resultado', (call) => soldResults(call.company, booksFor(call).vendas, 'servico'));

  routes.get('/dashboard/clientes-resultado', (call) =>
    customerResults(call.company, booksFor(call).vendas, call.query.tipo === 'servico' ? 'servico' : 'produto'),
  );
};
