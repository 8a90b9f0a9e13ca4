/*
 * Serves a product's promotion, which is kept in four fields of the product record itself, so
 * setting or ending one is an update of that record. A body passes `checked` before
 * `promotionFields` turns it into the record's fields, and without a body the same function gives
 * nulls, which ends the promotion. Each of these changes is followed by a message to the menu.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { tellMenu } from '../../comandas/live-messages.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';

/** A product has one promotion at most, which goes by the product's id. */
export const produtosPromocaoResource: Resource = ({ routes, channels }) => {
  routes.get('/produtos/:id/promocao', ({ company, params }) => {
    const { id, preco_promocional, ...produto } = company.get(produtos, params.id);
    const { promocao_data_inicio: data_inicio, promocao_data_fim: data_fim, promocao_descricao: descricao } = produto;
    // Only the day counts, and the last one still belongs to the promotion: an end on 2024-05-10
    // is over from 2024-05-11 on.
    const isOver = data_fim !== null && data_fim.slice(0, 10) < todaySaoPaulo();
    if (preco_promocional === null || isOver) {
      throw new Refusal(404, 'NAO_ENCONTRADO', 'Este produto não está em promoção.');
    }
    return { promocao: { id, preco_promocional, data_inicio, data_fim, descricao } };
  });

  routes.withBody<PromocaoBody>().post('/produtos/:id/promocao', ({ company, params, body }) => {
    company.update(produtos, params.id, promotionFields(checked(body)));
    tellMenu(channels, company);
    return body;
  });

  routes.withBody<PromocaoBody>().put('/produtos/promocao/:id', ({ company, params, body }) => {
    company.update(produtos, params.id, promotionFields(checked(body)));
    tellMenu(channels, company);
    return body;
  });

  routes.delete('/produtos/promocao/:id', ({ company, params }) => {
    company.update(produtos, params.id, promotionFields());
    tellMenu(channels, company);
  });
};

function checked(promotion: PromocaoBody): PromocaoBody {
  const { preco_promocional, data_inicio, data_fim } = promotion;
  // The negated comparison also refuses a missing price, which `preco_promocional <= 0` would let
  // through.
  if (!(preco_promocional > 0)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o preço promocional.');
  if (data_fim && data_fim < data_inicio) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'A data de término não pode ser anterior à data de início.');
  }
  return promotion;
}

/**
 * All four fields come out each time, so a new promotion without an end or a description clears
 * the earlier one's.
 */
function promotionFields(promotion?: PromocaoBody) {
  return {
    preco_promocional: promotion?.preco_promocional ?? null,
    promocao_data_inicio: promotion?.data_inicio ?? null,
    promocao_data_fim: promotion?.data_fim ?? null,
    promocao_descricao: promotion?.descricao ?? null,
  };
}

interface PromocaoBody {
  /** In reais. */
  preco_promocional: number;
  data_inicio: string;
  data_fim?: string;
  descricao?: string;
}
