import { comandas } from '../comandas/records/comandas.ts';
import type { Records } from '../frame/records.ts';
import { linesEverSold, type Venda, vendas } from '../sales/records/vendas.ts';
import { comissoesPagas, faturamentosPagos, type PagoPorVenda, paidSaleId } from './records/comissoes-pagas.ts';

/** What staff were paid for an undone sale counts for the one that bills the same again. */
export function carryCommissions(company: Records, venda: Venda): void {
  const undone = venda.comanda_id ? undoneOfComanda(company, venda.comanda_id) : undoneOfSameWork(company, venda);
  if (undone.length === 0) return;
  const ofUndone = { anyOf: { venda_id: undone, refeita_em: undone } };
  const isFree = (paid: PagoPorVenda) => undone.includes(String(paidSaleId(paid)));
  const refeita_em = venda.id;
  for (const { id } of company.list(comissoesPagas, ofUndone).filter(isFree)) {
    company.update(comissoesPagas, id, { refeita_em });
  }
  for (const { id } of company.list(faturamentosPagos, ofUndone).filter(isFree)) {
    company.update(faturamentosPagos, id, { refeita_em });
  }
}

/** Each keeps a copy of the comanda, which tells the same opening. */
function undoneOfComanda(company: Records, comandaId: string): string[] {
  const { numero, data_abertura } = company.get(comandas, comandaId);
  return company.list(comandas, { where: { numero, data_abertura } }).flatMap(({ venda_id }) => venda_id ?? []);
}

function undoneOfSameWork(company: Records, venda: Venda): string[] {
  const links = billed.filter((link) => venda[link]);
  if (links.length === 0) return [];
  // A contract and a long stay have several sales.
  const sold = new Set(venda.itens.map(({ descricao }) => descricao));
  return company
    .list(vendas, { where: { desfeita_em: { from: '' } } })
    .filter((other) => links.some((link) => other[link] === venda[link]))
    .filter((other) => linesEverSold(other).some(({ descricao }) => sold.has(descricao)))
    .map(({ id }) => id);
}

const billed = ['agendamento_id', 'orcamento_id', 'ordem_servico_id', 'estadia_id', 'contrato_id'] as const;
