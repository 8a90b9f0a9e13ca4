/*
 * Serves one route per entry of contents, each answering the rows a station stores for work
 * without a connection. An entry reads what the logged-in call may see, partly through the table
 * builders beside this module, and returns tables, read models or both. The route fills in
 * whichever is missing and sends the result as a JSON stream. Histories are cut off after 7, 30 or
 * 90 days, while master data comes whole.
 */
import { customerReader } from '../../customers/customer-reader.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { enderecosClientes } from '../../customers/records/clientes-listas.ts';
import { movimentosCliente } from '../../customers/records/movimentos-cliente.ts';
import { movimentosCredito } from '../../customers/records/movimentos-credito.ts';
import { jsonStream, mapLater } from '../../frame/json-stream.ts';
import type { Records } from '../../frame/records.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { productReader } from '../../products/product-reader.ts';
import { fornecedores, localizacoes } from '../../products/records/cadastros.ts';
import { categorias } from '../../products/records/categorias.ts';
import { produtos } from '../../products/records/produtos.ts';
import { servicos } from '../../products/records/servicos.ts';
import { unidadesMedida } from '../../products/records/unidades-medida.ts';
import { listCombos } from '../../products/resources/produtos-combos.ts';
import { serviceReader } from '../../products/resources/servicos.ts';
import { movimentosCaixa } from '../../sales/records/movimentos-caixa.ts';
import { horariosFuncionamento } from '../../settings/records/horarios-funcionamento.ts';
import { impressoras } from '../../settings/records/impressoras.ts';
import { movimentosEstoque } from '../../stock/records/movimentos-estoque.ts';
import { movementReader } from '../../stock/stock-moves.ts';
import { paymentFormTables, permissionTables } from '../account-tables.ts';
import { comandaTables, preparationTables } from '../comanda-tables.ts';
import { quoteTables } from '../quote-tables.ts';
import { saleTables } from '../sale-tables.ts';

export const syncResource: Resource = ({ routes, store: { everything } }) => {
  // The key becomes the path, slash included: 'produtos/combos' is served at
  // /sync/produtos/combos.
  for (const [name, read] of Object.entries(contents)) {
    routes.get(`/sync/${name}`, (call) => {
      // The empty defaults come first, so that an entry without read models still answers with
      // both keys.
      const answer = { tables: {}, readModels: {}, ...read(call, everything) };
      // The answer is a stream rather than an object, so its type is stated here.
      call.reply.type('application/json');
      return jsonStream(answer);
    });
  }
};

interface SyncContents {
  tables?: Record<string, Iterable<object>>;
  readModels?: Record<string, unknown>;
}

/** What stations keep for working without a connection: local tables with their rows, and whole answers by their request. */
const contents: Record<string, (call: LoggedInCall, everything: Records) => SyncContents> = {
  // Each company row gets its own id as empresa_id, whereas printers and opening hours are those
  // of the current company only.
  empresa: ({ caller, company }) => ({
    tables: {
      // The login without a connection offers all of the user's companies.
      empresa: caller.companies.map((empresa) => ({ ...empresa, empresa_id: empresa.id })),
      empresa_impressora: company.list(impressoras),
      empresa_horario_funcionamento: company.list(horariosFuncionamento),
    },
  }),

  permissoes: (call, everything) => ({ tables: permissionTables(call, everything) }),

  'formas-pagamento': (call) => ({ tables: paymentFormTables(call) }),

  produtos: ({ caller, company }) => {
    // Sorted once and used for both the table and the stored answer, so the two agree in order and
    // number.
    const stored = company.list(produtos, { sort: 'nome' });
    const read = productReader(caller);
    // The stored answer holds every product, although perPage says 30; total is the full count as
    // well. Units of measure are a constant list that is the same for each company.
    return {
      tables: {
        produtos: mapLater(stored, read),
        categorias: company.list(categorias),
        fornecedores: company.list(fornecedores),
        localizacoes: company.list(localizacoes),
        unidades_medida: unidadesMedida,
        movimentos_estoque: company
          .list(movimentosEstoque, { where: { criado_em: { from: daysAgo(30) } } })
          .map(movementReader(caller)),
      },
      readModels: { 'GET /produtos': { data: mapLater(stored, read), page: 1, perPage: 30, total: stored.length } },
    };
  },

  'produtos/combos': ({ company }) => {
    // The same list serves as local rows and as the stored answer to the request.
    const combos = listCombos(company);
    return { tables: { produtos_combos: combos }, readModels: { 'GET /produtos/combos': combos } };
  },

  comandas: ({ caller }, everything) => ({ tables: comandaTables(everything, caller, daysAgo(7)) }),

  // Deleted customers are left out, but addresses and movements are listed by company alone, so
  // theirs may still be among the rows. Both kinds of movement go back 90 days, each by its own
  // date field.
  clientes: ({ caller, company }) => ({
    tables: {
      clientes: company.list(clientes, { where: { excluido: false } }).map(customerReader(caller)),
      clientes_enderecos: company.list(enderecosClientes),
      movimentos_cliente: company.list(movimentosCliente, { where: { registrado_em: { from: daysAgo(90) } } }),
      movimentos_credito_cliente: company.list(movimentosCredito, { where: { criado_em: { from: daysAgo(90) } } }),
    },
  }),

  preparo: ({ caller }) => ({ tables: preparationTables(caller, daysAgo(7)) }),

  // No day is passed here: quotes are sent whatever their age.
  orcamentos: ({ caller }, everything) => ({ tables: quoteTables(everything, caller) }),

  servicos: ({ company }) => ({ tables: { servicos: company.list(servicos).map(serviceReader(company)) } }),

  // Thirty days bound the sales by their last change, not by when they were made; credit sales
  // come in addition, however old.
  vendas: ({ company }) => ({ tables: saleTables(company, daysAgo(30)) }),

  caixa: ({ company }) => ({
    tables: { movimentos_caixa: company.list(movimentosCaixa, { where: { criado_em: { from: daysAgo(90) } } }) },
  }),
};

/** Older history is there when the station is online. */
function daysAgo(days: number): string {
  // Counts back from this very moment, not from midnight: 7 days are 604,800,000 milliseconds. The
  // result is an ISO string in UTC, whose fixed layout makes text order the same as time order.
  return new Date(Date.now() - days * 24 * 60 * 60 * 1000).toISOString();
}
