import type { Records } from '../frame/records.ts';
import { vendas } from '../sales/records/vendas.ts';
import { saleRows } from '../sales/sale-rows.ts';

/** The sales that changed since a day, and every credit sale, so that no station asks for a debt that was paid long ago. */
export function saleTables(company: Records, since: string) {
  const older = company.list(vendas, { where: { recebimento: { from: '' }, atualizado_em: { to: since } } });
  const sales = [...older, ...company.list(vendas, { where: { atualizado_em: { from: since } } })].map(saleRows);
  return {
    vendas: sales.map(({ venda }) => venda),
    itens_venda: sales.flatMap(({ itens }) => itens),
    usuario_pagamentos_venda: sales.flatMap(({ pagamentos }) => pagamentos),
    pagamento_status: sales.flatMap(({ statuses }) => statuses),
  };
}
