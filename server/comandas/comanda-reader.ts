import { comandaItemsTotal } from '../../src/renderer/comandas/comanda-items-total-rules.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import type { Records } from '../frame/records.ts';
import { produtos } from '../products/records/produtos.ts';
import { staffNames } from '../staff/staff-names.ts';
import { billOf, itemsOf } from './comanda-bill.ts';
import { cartoesComanda } from './records/cartoes-comanda.ts';
import type { Comanda } from './records/comandas.ts';
import { type ItemComanda, itensComanda } from './records/itens-comanda.ts';
import { mesas } from './records/mesas.ts';

/** Reads comandas as they are answered: with their totals, their table and their card. */
export function comandaReader(everything: Records, company: Records, { readsAll = false } = {}) {
  const nameOf = staffNames(everything);
  const allItems = readsAll ? groupById(company.list(itensComanda), ({ comanda_id }) => comanda_id) : undefined;
  return ({ numero_ordem, pagamentos_parciais, pagamentos_devolvidos, adicionais_definidos, ...comanda }: Comanda) => {
    const itens = allItems ? (allItems.get(comanda.id) ?? []) : itemsOf(company, comanda);
    const bill = billOf({ numero_ordem, pagamentos_parciais, adicionais_definidos, ...comanda }, itens);
    const mesa = comanda.mesa_id ? company.find(mesas, comanda.mesa_id) : undefined;
    const cartao = comanda.cartao_comanda_id ? company.find(cartoesComanda, comanda.cartao_comanda_id) : undefined;
    const { total_itens } = comandaItemsTotal(itens);
    return {
      ...comanda,
      mesa_numero: mesa?.numero ?? null,
      mesa_nome: mesa?.nome ?? null,
      mesa_capacidade: mesa?.capacidade ?? null,
      responsavel_nome: nameOf(comanda.responsavel_comanda_id),
      cartao_numero: cartao?.numero ?? null,
      cartao_codigo_barras: cartao?.codigo_barras ?? null,
      cartao_token_publico: cartao?.token_publico ?? null,
      total_andamento_centavos: bill.subtotal_centavos,
      total_centavos:
        comanda.status === 'aberta'
          ? bill.subtotal_centavos + bill.couvert_total_centavos + bill.taxa_servico_total_centavos
          : bill.total_centavos,
      total_itens,
      total_itens_andamento: total_itens,
      soma_paga_parcial_centavos: bill.soma_paga_centavos,
      couvert_total_centavos: bill.couvert_total_centavos,
      taxa_servico_total_centavos: bill.taxa_servico_total_centavos,
    };
  };
}

/** With what its product is called and looks like. */
export function comandaItemReader(company: Records) {
  return (item: ItemComanda) => {
    const produto = item.produto_id ? company.find(produtos, item.produto_id) : undefined;
    return {
      ...item,
      produto_nome: produto?.nome ?? null,
      codigo_barras: produto?.codigo_barras ?? null,
      produto_preco_centavos: produto ? Math.round(produto.preco * 100) : null,
      url_imagem: produto?.url_imagem ?? null,
    };
  };
}
