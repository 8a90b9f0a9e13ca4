import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { isWeighedProduct } from '../../../src/renderer/data/product-units.ts';
import { formFields } from '../../frame/form-fields.ts';
import { pageOf } from '../../frame/page.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { productReader } from '../product-reader.ts';
import { localizacoes } from '../records/cadastros.ts';
import { newProduto, produtos } from '../records/produtos.ts';
import { unidadesMedida } from '../records/unidades-medida.ts';
import { readScaleLabel, withLabel } from '../scale-label.ts';
import { noteStockMove, roundAmount } from '../stock.ts';

export const produtosResource: Resource = ({ routes }) => {
  routes.get('/produtos', ({ caller, company, query }) => {
    const { search, busca, q, status, categoria_id, fornecedor_id, marca_id, localizacao_id, tamanho } = query;
    const where = {
      categoria_id: categoria_id || undefined,
      fornecedor_id: fornecedor_id || undefined,
      marca_id: marca_id === 'sem_marca' ? null : marca_id || undefined,
      localizacao_id: localizacao_id ? placesCalled(company, localizacao_id) : undefined,
      tamanho: tamanho || undefined,
    };
    const selection = { where, search: search ?? busca ?? q, sort: 'nome' } as const;
    const read = productReader(caller);
    if (!status) {
      const page = company.page(produtos, selection, query);
      return { ...page, data: page.data.map(read) };
    }
    const matching = company
      .list(produtos, selection)
      .map(read)
      .filter(({ promocao, status_estoque }) => (status === 'em_promocao' ? promocao : status_estoque === status));
    return pageOf(matching, query);
  });

  routes.get('/produtos/:id', ({ caller, company, params }) => productReader(caller)(company.get(produtos, params.id)));

  routes.post('/produtos', ({ caller, company, body }) => {
    const fields = formFields(entered, body);
    demandName(fields.nome ?? '');
    const { offline_id, id = offline_id, movimento_estoque } = body;
    const produto = company.insert(produtos, { ...newProduto({ ...fields, nome: body.nome }), id, offline_id });
    if (produto.estoque > 0) {
      const move = { produto_id: produto.id, tipo: 'entrada', quantidade: produto.estoque } as const;
      noteStockMove(company, caller, { motivo: 'Estoque inicial', ...move, ...movimento_estoque });
    }
    return productReader(caller)(produto);
  });

  routes.patch('/produtos/:id', ({ caller, company, params, body }) => {
    const { custo, margem, margem_atacado, ...fields } = formFields(entered, body);
    if (fields.nome !== undefined) demandName(fields.nome);
    const cost = caller.may('produtos:ver_custo') ? formFields(entered, { custo, margem, margem_atacado }) : {};
    const before = company.get(produtos, params.id);
    const produto = company.update(produtos, before.id, { ...fields, ...cost });

    const change = roundAmount(produto.estoque - before.estoque);
    if (change !== 0) {
      const move = { produto_id: produto.id, quantidade: Math.abs(change) };
      const tipo = change > 0 ? 'entrada' : 'saida';
      noteStockMove(company, caller, { motivo: 'Alteração no cadastro', ...move, tipo, ...body.movimento_estoque });
    }
    return productReader(caller)(produto);
  });

  routes.delete('/produtos/:id', ({ company, params }) => company.remove(produtos, params.id));

  routes.get('/produtos/barcode/:codigo', ({ caller, company, params: { codigo } }) => {
    const find = (code: string) =>
      company.first(produtos, { where: { codigo_barras: code } }) ??
      company.first(produtos, { where: { codigo: code } });
    const label = readScaleLabel(codigo);
    const known = codigo.trim() && find(codigo.trim());
    const produto = known || (label && company.first(produtos, { where: { codigo_barras: label.codigo_barras } }));
    if (!produto) throw new Refusal(404, 'NAO_ENCONTRADO', 'Nenhum produto tem este código.');
    const found = productReader(caller)(produto);
    // A shop's own barcodes begin with 2 as well, and their digits count no pieces.
    return { data: label && (!known || isWeighedProduct(found)) ? withLabel(found, label) : found };
  });

  routes.get('/produtos/low-stock', ({ caller, company }) => ({
    data: company
      .list(produtos, { sort: 'nome' })
      .filter(({ estoque, estoque_minimo }) => estoque <= estoque_minimo)
      .map(productReader(caller)),
  }));

  routes.get('/produtos/proximos-vencer', ({ caller, company }) => {
    const now = new Date();
    const validity = { from: todaySaoPaulo(now), to: todaySaoPaulo(new Date(now.getTime() + THIRTY_DAYS)) };
    const expiring = company.list(produtos, { where: { data_validade: validity }, sort: 'data_validade' });
    return { data: expiring.map(productReader(caller)) };
  });

  routes.get('/produtos/promocoes', ({ caller, company }) =>
    company
      .list(produtos, { where: { preco_promocional: { from: 0 } }, sort: 'nome' })
      .map(productReader(caller))
      .filter(({ promocao }) => promocao),
  );

  routes.get('/produtos/tamanhos', ({ company }) => {
    const sizes = new Set(company.list(produtos).map(({ tamanho }) => tamanho));
    return { data: [...sizes].filter(Boolean).sort(new Intl.Collator('pt-BR', { numeric: true }).compare) };
  });

  routes.get('/produtos/unidades-medida', () => unidadesMedida);
};

/** What forms may set; the promotion has its own. */
const { preco_promocional, promocao_data_inicio, promocao_data_fim, promocao_descricao, ...entered } = newProduto({
  nome: '',
});

const THIRTY_DAYS = 30 * 24 * 60 * 60 * 1000;

function demandName(nome: string): void {
  if (!nome.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome do produto.');
}

/** The products page filters by the location's name, others by its id. */
function placesCalled(company: Records, idOrName: string): string[] {
  return [idOrName, ...company.list(localizacoes, { where: { nome: idOrName } }).map(({ id }) => id)];
}
