/*
 * Answers the product routes: searching, looking up, creating, changing and removing, beside a few
 * ready-made lists. Products go out through productReader(caller), so an answer depends on who
 * asks. Creating and changing share one path: formFields picks what may be set, name and barcode
 * are checked, marginsAfter works out the margins, the record is written, and a stock move is
 * noted when the stock calls for one. Writing routes call tellMenu last, once the records hold the
 * new state.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { isWeighedProduct } from '../../../src/renderer/data/product-units.ts';
import { barcodeSpellings } from '../../../src/renderer/products/barcode-rules.ts';
import { listFigures, stockStatus } from '../../../src/renderer/products/product-status-rules.ts';
import type { AjusteEstoque } from '../../../src/renderer/products/produto-record.ts';
import { isGift } from '../../../src/renderer/stock/purchase-rules.ts';
import { tellMenu } from '../../comandas/live-messages.ts';
import { formFields } from '../../frame/form-fields.ts';
import { pageOf } from '../../frame/page.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { adjustedStock, noteStockMove, roundAmount } from '../../stock/stock-moves.ts';
import { demandName } from '../demand-name.ts';
import { marginsAfter } from '../margins.ts';
import { productReader, promotionRuns } from '../product-reader.ts';
import { localizacoes } from '../records/cadastros.ts';
import { newProduto, type Produto, produtos } from '../records/produtos.ts';
import { unidadesMedida } from '../records/unidades-medida.ts';
import { readScaleLabel, withLabel } from '../scale-label.ts';

export const produtosResource: Resource = ({ routes, channels }) => {
  routes.get('/produtos', ({ caller, company, query }) => {
    const { search, busca, q, status, categoria_id, fornecedor_id, marca_id, localizacao_id, tamanho, resumo } = query;
    // An empty parameter becomes undefined, while 'sem_marca' becomes null and so asks for the
    // products without a brand.
    const where = {
      categoria_id: categoria_id || undefined,
      fornecedor_id: fornecedor_id || undefined,
      marca_id: marca_id === 'sem_marca' ? null : marca_id || undefined,
      localizacao_id: localizacao_id ? placesCalled(company, localizacao_id) : undefined,
      tamanho: tamanho || undefined,
    };
    // Three spellings of the same parameter; the first one present wins, even if it is empty.
    const selection = { where, search: search ?? busca ?? q, sort: 'nome' } as const;
    const readProduct = productReader(caller);
    const isWanted = status ? hasStatus(status) : () => true;
    // Status is worked out product by product, and the figures count the whole selection, so both
    // need the full list before it is cut into pages. Otherwise the records do the paging. With a
    // status given, the figures count only the products that passed it.
    const whole = (status || resumo) && company.list(produtos, selection).filter(isWanted);
    const page = whole ? pageOf(whole, query) : company.page(produtos, selection, query);
    const answer = { ...page, data: page.data.map(readProduct) };
    return whole && resumo ? { ...answer, resumo: listFigures(whole) } : answer;
  });

  routes.get('/produtos/:id', ({ caller, company, params }) => productReader(caller)(company.get(produtos, params.id)));

  routes.withBody<ProdutoBody & { nome: string }>().post('/produtos', ({ caller, company, body }) => {
    const fields = formFields(entered, body);
    demandName(fields.nome, 'do produto');
    // A product entered offline keeps its offline_id as its id unless the body names another. The
    // barcode check then passes over a record already stored under that id.
    const { offline_id, id = offline_id, movimento_estoque } = body;
    demandFreeBarcode(company, fields.codigo_barras, id);
    const entry = newProduto({ ...fields, nome: body.nome });
    const produto = company.insert(produtos, { ...entry, ...marginsAfter(entered, fields), id, offline_id });
    if (produto.estoque > 0) {
      const move = { produto_id: produto.id, tipo: 'entrada', quantidade: produto.estoque } as const;
      // The form's own reason comes later in the spread and replaces 'Estoque inicial'.
      noteStockMove(company, caller, { motivo: 'Estoque inicial', ...move, ...movimento_estoque });
    }
    tellMenu(channels, company);
    return productReader(caller)(produto);
  });

  routes.withBody<ProdutoBody>().patch('/produtos/:id', ({ caller, company, params, body }) => {
    // Cost and margins are taken out here and come back only through cost below, which depends on
    // what the caller may see.
    const { custo, margem, margem_atacado, ...fields } = formFields(entered, body);
    if (fields.nome !== undefined) demandName(fields.nome, 'do produto');
    const before = company.get(produtos, params.id);
    const cost = caller.may('produtos:ver_custo')
      ? formFields(entered, { custo, margem, margem_atacado })
      : unseenCost(before, body);
    // An unchanged barcode isn't checked again, and a form that leaves it out passes, because
    // demandFreeBarcode returns at once for undefined.
    if (fields.codigo_barras !== before.codigo_barras) demandFreeBarcode(company, fields.codigo_barras, before.id);
    const { ajuste_estoque: ajuste } = body;
    // This has to happen before the update, since the stock move below is worked out from the
    // stock that was really stored.
    if (fields.estoque !== undefined && ajuste) fields.estoque = adjustedStock(company, before, fields.estoque, ajuste);
    const changes = { ...fields, ...cost };
    const margins = marginsAfter(before, changes, { isPurchase: body.movimento_estoque !== undefined });
    const produto = company.update(produtos, before.id, { ...changes, ...margins });

    // Decimals leave remainders (0.3 - 0.1 gives 0.19999999999999998), so the difference is
    // rounded before it is compared with zero. From 10 to 7 the change is -3, noted as a 'saida'
    // of 3.
    const change = roundAmount(produto.estoque - before.estoque);
    if (change !== 0) {
      const move = { produto_id: produto.id, quantidade: Math.abs(change), ajuste_id: ajuste?.id };
      const tipo = change > 0 ? 'entrada' : 'saida';
      noteStockMove(company, caller, { motivo: 'Alteração no cadastro', ...move, tipo, ...body.movimento_estoque });
    }
    tellMenu(channels, company);
    return productReader(caller)(produto);
  });

  routes.delete('/produtos/:id', ({ company, params }) => {
    company.remove(produtos, params.id);
    tellMenu(channels, company);
  });

  routes.get('/produtos/barcode/:codigo', ({ caller, company, params: { codigo } }) => {
    // For 2001234012507 the label holds the code 2001234 and 1250 centavos. An article that bears
    // the whole code itself is preferred; the seven digits are tried only when there is none.
    const label = readScaleLabel(codigo);
    const known = codigo.trim() && articleCoded(company, codigo.trim());
    const produto = known || (label && company.first(produtos, { where: { codigo_barras: label.codigo_barras } }));
    if (!produto) throw new Refusal(404, 'NAO_ENCONTRADO', 'Nenhum produto tem este código.');
    const found = productReader(caller)(produto);
    // A shop's own barcodes begin with 2 as well, and their digits count no pieces.
    return { data: label && (!known || isWeighedProduct(found)) ? withLabel(found, label) : found };
  });

  // A product exactly at its minimum counts as low, so one with 0 in stock and a minimum of 0 is
  // listed too.
  routes.get('/produtos/low-stock', ({ caller, company }) => ({
    data: company
      .list(produtos, { sort: 'nome' })
      .filter(({ estoque, estoque_minimo }) => estoque <= estoque_minimo)
      .map(productReader(caller)),
  }));

  routes.get('/produtos/proximos-vencer', ({ caller, company }) => {
    // Both ends come from one instant, so midnight can't fall between them. On 10 March the range
    // ends on 9 April.
    const now = new Date();
    const validity = { from: todaySaoPaulo(now), to: todaySaoPaulo(new Date(now.getTime() + THIRTY_DAYS)) };
    const expiring = company.list(produtos, { where: { data_validade: validity }, sort: 'data_validade' });
    return { data: expiring.map(productReader(caller)) };
  });

  // The filter reads promocao from what productReader answers, so it must follow the map. The
  // answer is a bare array, without the data wrapper of the low-stock and expiry lists.
  routes.get('/produtos/promocoes', ({ caller, company }) =>
    company
      .list(produtos, { where: { preco_promocional: { from: 0 } }, sort: 'nome' })
      .map(productReader(caller))
      .filter(({ promocao }) => promocao),
  );

  routes.get('/produtos/tamanhos', ({ company }) => {
    // The set drops repeated sizes and the filter drops null and empty ones. Numeric collation
    // puts 38 before 110, which plain text order would reverse.
    const sizes = new Set(company.list(produtos).map(({ tamanho }) => tamanho));
    return { data: [...sizes].filter(Boolean).sort(new Intl.Collator('pt-BR', { numeric: true }).compare) };
  });

  routes.get('/produtos/unidades-medida', () => unidadesMedida);
};

/** What forms may set; the promotion has its own. */
const { preco_promocional, promocao_data_inicio, promocao_data_fim, promocao_descricao, ...entered } = newProduto({
  nome: '',
});

/**
 * In milliseconds, as Date counts.
 */
const THIRTY_DAYS = 30 * 24 * 60 * 60 * 1000;

/**
 * Refuses a barcode that another product holds in any of its spellings; an empty one is free. It
 * goes through all holders because the first found may be the product itself. Without an ownId,
 * every holder counts as another.
 */
function demandFreeBarcode(company: Records, codigo_barras: string | undefined, ownId: string | undefined): void {
  if (!codigo_barras) return;
  const holder = company
    .list(produtos, { where: { codigo_barras: barcodeSpellings(codigo_barras) } })
    .find(({ id }) => id !== ownId);
  if (holder) throw new Refusal(409, 'CODIGO_EM_USO', `O produto "${holder.nome}" já tem este código de barras.`);
}

/** A barcode names its article. An internal code may stand on all sizes of a shoe, and names none of them then. */
function articleCoded(company: Records, code: string): Produto | undefined {
  const labelled = company.first(produtos, { where: { codigo_barras: code } });
  if (labelled) return labelled;
  // Takes the whole list instead of the first match, to notice when a second product shares the
  // code.
  const [named, ...others] = company.list(produtos, { where: { codigo: code } });
  return others.length === 0 ? named : undefined;
}

/** Who may not see costs takes in notes all the same, but can't tell which goods were given away. */
function unseenCost({ custo: known }: Produto, { custo, movimento_estoque }: ProdutoBody): Partial<Produto> {
  // Without a stock movement, or when the cost looks like a gift's, the result is empty and the
  // stored cost stays. The cost is then dropped silently, not refused, and margins sent along are
  // never taken.
  return movimento_estoque && custo !== undefined && !isGift(custo, known) ? { custo } : {};
}

/**
 * Today is read once, so one listing judges all products by the same date. A status that
 * stockStatus never gives matches nothing.
 */
function hasStatus(status: string): (produto: Produto) => boolean {
  const today = todaySaoPaulo();
  if (status === 'em_promocao') return (produto) => promotionRuns(produto, today);
  return ({ estoque, estoque_minimo }) => stockStatus(estoque, estoque_minimo) === status;
}

/** The products page filters by the location's name, others by its id. */
function placesCalled(company: Records, idOrName: string): string[] {
  // The text itself stays in the list as a possible id, and every location of that name adds its
  // own.
  return [idOrName, ...company.list(localizacoes, { where: { nome: idOrName } }).map(({ id }) => id)];
}

interface ProdutoBody extends Partial<Produto> {
  /** Why the stock is what the form says. */
  movimento_estoque?: { motivo: string; custo_unitario_centavos: number | null; data_compra: string | null };
  /**
   * Used when changing a product: adjustedStock gets it, and its id goes on the stock move.
   */
  ajuste_estoque?: AjusteEstoque;
}
