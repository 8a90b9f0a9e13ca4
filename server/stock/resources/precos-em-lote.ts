import { toCentavos } from '../../../src/renderer/data/money.ts';
import { tellMenu } from '../../comandas/live-messages.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { marginsAfter } from '../../products/margins.ts';
import { productReader } from '../../products/product-reader.ts';
import { type Produto, produtos } from '../../products/records/produtos.ts';
import { alteracoesPrecos } from '../records/alteracoes-precos.ts';

export const precosEmLoteResource: Resource = ({ routes, channels }) => {
  routes.withBody<PrecosBody>().post('/produtos/precos-em-lote', ({ caller, company, body: { itens } }) => {
    if (!itens?.length || itens.some(({ preco_centavos }) => !Number.isInteger(preco_centavos) || preco_centavos < 1)) {
      throw new Refusal(400, 'PRECO_INVALIDO', 'Informe um preço maior que zero para cada produto.');
    }
    // A product that was deleted meanwhile doesn't keep the others from their new prices.
    const changes = itens.flatMap(({ id, preco_centavos }) => {
      const before = company.find(produtos, id);
      return before && toCentavos(before.preco) !== preco_centavos ? { before, preco_centavos } : [];
    });
    const changed = changes.map(({ before, preco_centavos }) => setPrice(company, before, preco_centavos));
    if (changed.length === 0) return { alterados: 0, produtos: [] };

    const alteracao = company.insert(alteracoesPrecos, {
      itens: changes.map(({ before, preco_centavos }) => ({
        id: before.id,
        antes_centavos: toCentavos(before.preco),
        depois_centavos: preco_centavos,
      })),
      ignorados: null,
    });
    tellMenu(channels, company);
    return { alteracao_id: alteracao.id, alterados: changed.length, produtos: changed.map(productReader(caller)) };
  });

  // Asked again after a lost answer, it changes nothing and tells the same.
  routes.post('/produtos/precos-em-lote/:id/desfazer', ({ caller, company, params }) => {
    const { id: alteracaoId, itens, ignorados: earlier } = company.get(alteracoesPrecos, params.id);
    const ignorados = new Set(earlier);
    const current = itens.flatMap(({ id, antes_centavos, depois_centavos }) => {
      const produto = company.find(produtos, id);
      if (earlier) return produto ?? [];
      if (produto && toCentavos(produto.preco) === depois_centavos) return setPrice(company, produto, antes_centavos);
      ignorados.add(id);
      return produto ?? [];
    });
    company.update(alteracoesPrecos, alteracaoId, { ignorados: [...ignorados] });
    tellMenu(channels, company);
    return {
      restaurados: itens.length - ignorados.size,
      ignorados: [...ignorados].map((id) => ({ id })),
      produtos: current.map(productReader(caller)),
    };
  });
};

function setPrice(company: Records, before: Produto, centavos: number): Produto {
  const price = { preco: centavos / 100 };
  return company.update(produtos, before.id, { ...price, ...marginsAfter(before, price) });
}

interface PrecosBody {
  itens?: { id: string; preco_centavos: number }[];
}
