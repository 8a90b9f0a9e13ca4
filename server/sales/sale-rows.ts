import type { Venda } from './records/vendas.ts';

/**
 * A sale as the local tables of the stations keep it, without what its goods cost.
 * Thousands are read at once, and a single spread at the end is the fastest.
 */
export function saleRows({ itens, pagamentos, vendido_antes, ...venda }: Venda) {
  const { id: venda_id, usuario_id, empresa_id, criado_em, atualizado_em } = venda;
  return {
    venda,
    itens: itens.map((item) => ({
      venda_id,
      empresa_id,
      criado_em,
      atualizado_em,
      ...item,
      custo_centavos: undefined,
    })),
    pagamentos: pagamentos.map(({ statuses, ...pagamento }) => ({
      venda_id,
      empresa_id,
      usuario_id,
      moeda: 'BRL',
      atualizado_em: statuses.at(-1)?.criado_em ?? pagamento.criado_em,
      ...pagamento,
    })),
    statuses: pagamentos.flatMap(({ id: pagamento_id, statuses }) =>
      statuses.map((status) => ({ pagamento_id, empresa_id, ...status })),
    ),
  };
}
