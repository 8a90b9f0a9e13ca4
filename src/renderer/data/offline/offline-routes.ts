/*
 * Maps request paths to the handlers that answer them from the local database; nothing here runs a
 * request. The routing looks a read up in the read models first, then among the exact paths, then
 * among the patterns, and a write under its method and path before the patterns. A path found in
 * no table is left to the server. Next to the handler, a route says what a failed read answers and
 * whether the local data is good enough to be preferred while changes wait in the queue.
 */
import { listFigures } from '../../products/product-status-rules.ts';
import { closedCaixa } from '../caixa/caixa-status.ts';
import { emptyResumoCaixa } from '../caixa/resumo-caixa.ts';
import {
  abrirCaixaOffline,
  continuarCaixaOffline,
  fecharCaixaOffline,
  listarMovimentosCaixaOffline,
  registrarEntradaCaixaOffline,
  registrarSaidaCaixaOffline,
  resumoCaixaOffline,
  statusCaixaOffline,
} from './caixa/cash-register.ts';
import { carregarCreditoOffline, listarMovimentosCreditoOffline } from './clientes/customer-credit.ts';
import {
  buscarClienteOffline,
  criarClienteOffline,
  editarClienteOffline,
  excluirClienteOffline,
  listarClientesOffline,
} from './clientes/customers.ts';
import { listarEnderecosClienteOffline } from './clientes/customers-addresses.ts';
import { buscarCartaoComandaOffline } from './comandas-mesas/cartoes-comanda.ts';
import { fecharComandaOffline } from './comandas-mesas/comanda-closing.ts';
import { buscarComandasConfiguracoesOffline, comandasConfiguracoes } from './comandas-mesas/comanda-settings.ts';
import {
  abrirComandaOffline,
  buscarComandaOffline,
  listarComandasOffline,
  trocarMesaOffline,
} from './comandas-mesas/comandas.ts';
import { cancelarItemComandaOffline, editarItemComandaOffline } from './comandas-mesas/comandas-itens.ts';
import { adicionarItemComandaOffline, adicionarLoteComandaOffline } from './comandas-mesas/comandas-pedido.ts';
import { criarMesaOffline, editarMesaOffline, excluirMesaOffline, listarMesasOffline } from './comandas-mesas/mesas.ts';
import { abaterVendaOffline } from './dividas/debt-payments.ts';
import { listarVendasPendentesOffline } from './dividas/debt-payments-pending.ts';
import { listarAbatimentosClienteOffline } from './dividas/debt-payments-received.ts';
import { obterReciboAbatimentoOffline } from './dividas/debt-receipt.ts';
import { listarHorariosFuncionamentoOffline, salvarHorarioFuncionamentoOffline } from './empresa/business-hours.ts';
import { editarEmpresaOffline, listarEmpresasOffline, salvarTipoCupomOffline } from './empresa/company.ts';
import { listarFormasPagamentoOffline } from './empresa/payment-forms.ts';
import { buscarConfigImpressaoOffline, salvarConfigImpressaoOffline } from './empresa/printers.ts';
import { listarColaboradoresOffline } from './empresa/staff.ts';
import { isDeleted, isSet, sameId } from './local-rows.ts';
import type { OfflineHandler } from './offline-handler.ts';
import { buscarOrcamentoOffline, listarOrcamentosOffline } from './orcamentos/quotes.ts';
import {
  atualizarStatusOrcamentoOffline,
  criarOrcamentoOffline,
  editarOrcamentoOffline,
  excluirOrcamentoOffline,
} from './orcamentos/quotes-registry.ts';
import {
  atualizarStatusItemPreparoOffline,
  criarItemPreparoOffline,
  editarItemPreparoOffline,
  excluirItemPreparoOffline,
} from './preparo/preparation-items.ts';
import { buscarItemPreparoOffline, listarItensPreparoOffline } from './preparo/preparation-list.ts';
import {
  buscarStatusAutoImpressaoOffline,
  registrarHistoricoImpressaoOffline,
  reservarAutoImpressaoOffline,
} from './preparo/preparation-print-log.ts';
import { readPreparationSettings, salvarConfiguracoesPreparoOffline } from './preparo/preparation-settings.ts';
import {
  detalharProdutoOffline,
  listarMarcasOffline,
  listarMovimentosEstoqueOffline,
  listarProdutosEstoqueBaixoOffline,
  listarProdutosProximosVencerOffline,
  listarTamanhosOffline,
} from './produtos/products.ts';
import { passesProductFilters } from './produtos/products-filter.ts';
import { criarProdutoOffline, editarProdutoOffline, excluirProdutoOffline } from './produtos/products-registry.ts';
import { listarServicosOffline } from './produtos/services.ts';
import type { ReadModelListing } from './read-model-paging.ts';
import { comboList, productList } from './read-models.ts';
import { buscarMenusUsuarioOffline, buscarUsuarioAutenticadoOffline } from './session-answers.ts';
import { tableRows } from './table-rows.ts';
import { registrarVendaOffline } from './vendas/sales.ts';
import { atualizarConsumidorVendaOffline, vincularClienteVendaOffline } from './vendas/sales-buyer.ts';
import { detalharVendaOffline } from './vendas/sales-detail.ts';
import { buscarVendasOffline } from './vendas/sales-search.ts';

// Which requests the local database can answer. An exact path goes before a pattern, and of the patterns the first one wins.

export interface OfflineReadRoute {
  /**
   * Receives the parameters of the request and its normalized path, and takes its turn in the same
   * chain as the writes, so it doesn't see a half-finished change. After a request that the
   * network failed, its error reaches the caller even when the route has a fallback.
   */
  resolve: OfflineHandler;
  /** The answer when the handler fails. Without one, the request fails with it. */
  fallback?: unknown;
  /** The local database knows little or nothing of it, so the server is asked whenever it is there. */
  isPlaceholder?: boolean;
}

/** {id} in a path stands for exactly one segment. */
export interface OfflinePatternRoute extends OfflineReadRoute {
  /**
   * Compared segment by segment, with the same number of segments: /clientes/{id} fits
   * /clientes/12, but neither /clientes/12/enderecos nor /clientes/ with its empty last segment.
   * The routing sets `isPlaceholder` itself, from whether the first {…} segment of the request
   * holds a digit, so a value given in the table would be overwritten.
   */
  path: string;
}

/**
 * A list kept as one stored answer, which is searched, filtered and paged at each request. The
 * route itself is passed on as the listing's description. Its fallback stands in for a missing
 * answer and is paged like a stored one; it doesn't catch errors, so a read that throws fails the
 * request.
 */
export interface OfflineReadModelRoute extends ReadModelListing {
  /** Of the stored answer. */
  key: string;
  /** The answer when none is stored. */
  fallback: unknown;
}

/** Each handler names the body that its own callers send. */
export type OfflineWriteHandler = OfflineHandler<never>;

/**
 * A write has no fallback: when its handler throws, the caller gets the error. Both the method and
 * the form have to fit, and `except` must not.
 */
export interface OfflineWritePrefixRoute {
  /**
   * In lower case, because it is compared as it stands with the request's normalized method.
   */
  method: 'post' | 'put' | 'patch' | 'delete';
  /**
   * The whole path has to fit, not only its beginning: /comandas/{id}/itens leaves
   * /comandas/7/itens/lote to the next routes.
   */
  path: string;
  /** Paths of the same form that are none of this route's. */
  except?: RegExp;
  /**
   * Gets the parsed body and a path in which a record's local id may already have given way to the
   * server's. Ids should therefore be read from that path when the handler runs.
   */
  resolve: OfflineWriteHandler;
}

/**
 * These paths are looked up before all others, so an entry for one of them in `offlineReadRoutes`
 * would not be reached. Being a key here also lets a read go ahead without waiting for the writes
 * under way. None is a placeholder: while changes wait in the queue, the products come from here
 * even when the server is there.
 */
export const offlineReadModelRoutes: Record<string, OfflineReadModelRoute> = {
  '/produtos': {
    key: productList,
    searchFields: ['nome', 'codigo', 'codigo_barras'],
    filter: passesProductFilters,
    paginated: true,
    resumo: listFigures,
    fallback: { data: [], page: 1, perPage: 30, total: 0 },
  },
  '/produtos/combos': { key: comboList, searchFields: ['nome', 'descricao'], fallback: [] },
};

/**
 * Exact paths, without /api and query. They come before the patterns, which is why
 * /produtos/tamanhos is not taken for a product with the id "tamanhos". The fallbacks are built
 * once, when the module loads, and are handed out as they are, so whoever receives one must not
 * change it. /colaboradores, /marcas and /produtos/tamanhos have none: if their handler fails, so
 * does the request. As placeholders they are answered here only when offline or after the network
 * has failed.
 */
export const offlineReadRoutes: Record<string, OfflineReadRoute> = {
  '/auth/user': { resolve: buscarUsuarioAutenticadoOffline, fallback: null },
  '/auth/menus': { resolve: buscarMenusUsuarioOffline, fallback: { menus: [], permissoes: [] } },
  // A station holds only the companies that were opened on it.
  '/empresa': { resolve: listarEmpresasOffline, fallback: [], isPlaceholder: true },
  '/empresa/impressao': { resolve: buscarConfigImpressaoOffline, fallback: null },
  '/empresa/horarios-funcionamento': { resolve: listarHorariosFuncionamentoOffline, fallback: [] },
  '/colaboradores': { resolve: listarColaboradoresOffline, isPlaceholder: true },
  '/avisos': { resolve: () => [], fallback: [], isPlaceholder: true },
  '/categorias': {
    resolve: tableRows('categorias', {
      // Without `tipo`, or with an empty one, the categories of every kind are listed; deleted
      // ones are left out either way.
      filter: (row, { tipo }) => !isDeleted(row) && (!tipo || sameId(row.tipo, tipo)),
      sort: 'descricao',
    }),
    fallback: [],
  },
  '/fornecedores': {
    resolve: tableRows('fornecedores', { filter: (row) => !isDeleted(row), sort: 'nome' }),
    fallback: [],
  },
  '/localizacoes': {
    resolve: tableRows('localizacoes', { filter: (row) => !isDeleted(row), sort: 'nome' }),
    fallback: [],
  },
  '/marcas': { resolve: listarMarcasOffline, isPlaceholder: true },
  '/produtos/tamanhos': { resolve: listarTamanhosOffline, isPlaceholder: true },
  '/clientes': { resolve: listarClientesOffline, fallback: { data: [], page: 1, perPage: 30, total: 0 } },
  '/produtos/unidades-medida': {
    resolve: tableRows('unidades_medida', {
      allCompanies: true,
      filter: ({ ativo }, params) => params.ativo === undefined || isSet(ativo) === Boolean(params.ativo),
    }),
    fallback: [],
  },
  '/produtos/promocoes': {
    resolve: tableRows('produtos', { filter: (row) => !isDeleted(row) && isSet(row.promocao) }),
    fallback: [],
  },
  '/produtos/low-stock': { resolve: listarProdutosEstoqueBaixoOffline, fallback: { data: [] } },
  '/produtos/proximos-vencer': { resolve: listarProdutosProximosVencerOffline, fallback: { data: [] } },
  '/servicos': { resolve: listarServicosOffline, fallback: { data: [] } },
  '/vendas/search': { resolve: buscarVendasOffline, fallback: [] },
  '/itens-preparo': { resolve: listarItensPreparoOffline, fallback: [] },
  '/itens-preparo/configuracoes': {
    resolve: readPreparationSettings,
    fallback: { id: null, iniciar_preparo_automatico: {} },
  },
  '/itens-preparo/impressao-documentos/auto-status': {
    resolve: buscarStatusAutoImpressaoOffline,
    fallback: { ja_impresso: false, historico: null },
  },
  '/estacoes-preparo': {
    resolve: tableRows('estacoes_preparo', {
      // The parameter may be the boolean true or the text "true". With anything else, such as
      // "false" or nothing at all, the inactive stations are listed too.
      filter: (row, { somenteAtivas }) => !isDeleted(row) && (String(somenteAtivas) !== 'true' || isSet(row.ativo)),
    }),
    fallback: [],
  },
  '/comandas/mesas': { resolve: listarMesasOffline, fallback: [] },
  '/comandas': { resolve: listarComandasOffline, fallback: [] },
  '/comandas/configuracoes': { resolve: buscarComandasConfiguracoesOffline, fallback: comandasConfiguracoes() },
  '/comandas/cartoes/buscar': {
    resolve: buscarCartaoComandaOffline,
    fallback: { encontrado: false, cartao: null, comanda_aberta: null },
  },
  '/pagamentos/formas': { resolve: listarFormasPagamentoOffline, fallback: [] },
  '/caixa/status': { resolve: statusCaixaOffline, fallback: closedCaixa },
  '/caixa/movimentos': { resolve: listarMovimentosCaixaOffline, fallback: [] },
  '/caixa/resumo': { resolve: resumoCaixaOffline, fallback: emptyResumoCaixa('') },
  '/caixa/historico': { resolve: resumoCaixaOffline, fallback: emptyResumoCaixa('') },
  '/orcamentos': {
    resolve: listarOrcamentosOffline,
    fallback: { data: [], pagination: { page: 1, limit: 100, total: 0, pages: 1 } },
  },
};

/**
 * For /vendas/12, the form /vendas/{id} fits and "12" holds a digit, so the sale is read here
 * while changes wait. A fallback of null counts as one, since the routing asks whether the
 * property exists: a failed read of a sale answers null, while one of /clientes/{id}, which has no
 * fallback, fails.
 */
export const offlineReadPatternRoutes: readonly OfflinePatternRoute[] = [
  { path: '/clientes/{id}', resolve: buscarClienteOffline },
  { path: '/clientes/{id}/enderecos', resolve: listarEnderecosClienteOffline, fallback: { enderecos: [] } },
  { path: '/clientes/{id}/credit/movements', resolve: listarMovimentosCreditoOffline, fallback: [] },
  { path: '/clientes/{id}/abatimentos', resolve: listarAbatimentosClienteOffline, fallback: [] },
  { path: '/vendas/pending/{clienteId}', resolve: listarVendasPendentesOffline, fallback: [] },
  { path: '/vendas/{id}/abatimento-recibo', resolve: obterReciboAbatimentoOffline, fallback: null },
  { path: '/itens-preparo/{id}', resolve: buscarItemPreparoOffline, fallback: null },
  { path: '/comandas/{id}', resolve: buscarComandaOffline, fallback: null },
  { path: '/vendas/{id}', resolve: detalharVendaOffline, fallback: null },
  { path: '/produtos/{id}', resolve: detalharProdutoOffline, fallback: null },
  { path: '/estoque/movimentos/{produtoId}', resolve: listarMovimentosEstoqueOffline, fallback: [] },
  { path: '/orcamentos/{id}', resolve: buscarOrcamentoOffline, fallback: null },
];

/**
 * The key is the method in lower case, one space and the path, and has to match exactly. These go
 * before the patterns, so that "put /itens-preparo/configuracoes" saves the settings instead of
 * editing an item with the id "configuracoes". The handlers run one after the other, and only when
 * the station is offline, changes are waiting or the server left the write unanswered.
 */
export const offlineWriteRoutes: Record<string, OfflineWriteHandler> = {
  'post /vendas': registrarVendaOffline,
  'post /produtos': criarProdutoOffline,
  'post /caixa/abertura': abrirCaixaOffline,
  'post /caixa/fechamento': fecharCaixaOffline,
  'post /caixa/entrada': registrarEntradaCaixaOffline,
  'post /caixa/saida': registrarSaidaCaixaOffline,
  'post /clientes': criarClienteOffline,
  'post /itens-preparo': criarItemPreparoOffline,
  'put /itens-preparo/configuracoes': salvarConfiguracoesPreparoOffline,
  'post /itens-preparo/impressao-documentos/historico': registrarHistoricoImpressaoOffline,
  'post /itens-preparo/impressao-documentos/auto-reservar': reservarAutoImpressaoOffline,
  'post /comandas/mesas': criarMesaOffline,
  'post /comandas': abrirComandaOffline,
  'patch /empresa/tipo-cupom': salvarTipoCupomOffline,
  'patch /empresa/impressao': salvarConfigImpressaoOffline,
  'post /empresa/horarios-funcionamento': salvarHorarioFuncionamentoOffline,
  'post /orcamentos': criarOrcamentoOffline,
};

/**
 * The first route that fits wins. Forms of different length can't compete, so
 * /orcamentos/{id}/status and /orcamentos/{id} could stand in either order. The `except` of
 * /empresa/{id} keeps words from being taken for a company's id: patch /empresa/catalogo fits no
 * route and goes to the server. `abaterVendaOffline` has to be listed as the function itself,
 * because the routing recognizes it by identity to aim a payment before it is sent; wrapped in
 * another function, it would skip that step.
 */
export const offlineWritePrefixRoutes: readonly OfflineWritePrefixRoute[] = [
  { method: 'patch', path: '/produtos/{id}', resolve: editarProdutoOffline },
  { method: 'delete', path: '/produtos/{id}', resolve: excluirProdutoOffline },
  { method: 'patch', path: '/caixa/continuar/{id}', resolve: continuarCaixaOffline },
  { method: 'post', path: '/vendas/{id}/abatimento', resolve: abaterVendaOffline },
  { method: 'patch', path: '/vendas/{id}/cliente', resolve: vincularClienteVendaOffline },
  { method: 'patch', path: '/vendas/{id}/consumidor', resolve: atualizarConsumidorVendaOffline },
  { method: 'post', path: '/clientes/{id}/credit', resolve: carregarCreditoOffline },
  { method: 'patch', path: '/clientes/{id}', resolve: editarClienteOffline },
  { method: 'delete', path: '/clientes/{id}', resolve: excluirClienteOffline },
  { method: 'put', path: '/itens-preparo/{id}', resolve: editarItemPreparoOffline },
  { method: 'patch', path: '/itens-preparo/{id}/status', resolve: atualizarStatusItemPreparoOffline },
  { method: 'delete', path: '/itens-preparo/{id}', resolve: excluirItemPreparoOffline },
  { method: 'put', path: '/comandas/mesas/{id}', resolve: editarMesaOffline },
  { method: 'delete', path: '/comandas/mesas/{id}', resolve: excluirMesaOffline },
  { method: 'post', path: '/comandas/{id}/itens', resolve: adicionarItemComandaOffline },
  { method: 'post', path: '/comandas/{id}/itens/lote', resolve: adicionarLoteComandaOffline },
  { method: 'put', path: '/comandas/{id}/itens/{itemId}', resolve: editarItemComandaOffline },
  { method: 'delete', path: '/comandas/{id}/itens/{itemId}', resolve: cancelarItemComandaOffline },
  { method: 'put', path: '/comandas/{id}/trocar-mesa', resolve: trocarMesaOffline },
  { method: 'post', path: '/comandas/{id}/fechar', resolve: fecharComandaOffline },
  {
    method: 'patch',
    path: '/empresa/{id}',
    except: /^\/empresa\/(tipo-cupom|impressao|catalogo|horarios-funcionamento|verificacao|carteira)/,
    resolve: editarEmpresaOffline,
  },
  { method: 'patch', path: '/orcamentos/{id}/status', resolve: atualizarStatusOrcamentoOffline },
  { method: 'patch', path: '/orcamentos/{id}', resolve: editarOrcamentoOffline },
  { method: 'delete', path: '/orcamentos/{id}', resolve: excluirOrcamentoOffline },
];
