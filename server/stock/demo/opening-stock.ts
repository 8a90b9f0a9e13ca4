import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { produtos } from '../../products/records/produtos.ts';
import { timeOf } from '../../sales/demo/demo-sale.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { movimentosEstoque } from '../records/movimentos-estoque.ts';
import { noteStockMove, roundAmount } from '../stock-moves.ts';

/** What lay on the shelves before anything was sold or bought: with it a product's history adds up to its stock. */
export function fillEstoqueInicial({ company }: DemoCompany): void {
  const changes = new Map<string, number>();
  for (const { produto_id, tipo, quantidade } of company.list(movimentosEstoque)) {
    if (tipo.endsWith('_contrato')) continue;
    changes.set(produto_id, (changes.get(produto_id) ?? 0) + (tipo === 'entrada' ? quantidade : -quantidade));
  }
  const before = company.asOf(timeOf(60, 7).toISOString());
  for (const { id, custo, estoque } of company.list(produtos)) {
    const quantidade = roundAmount(estoque - (changes.get(id) ?? 0));
    if (quantidade <= 0) continue;
    const opening = { tipo: 'entrada', motivo: 'Estoque inicial', custo_unitario_centavos: toCentavos(custo) } as const;
    noteStockMove(before, { ownerId: demoOwner }, { produto_id: id, quantidade, ...opening });
  }
}
