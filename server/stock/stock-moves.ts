import { toCentavos } from '../../src/renderer/data/money.ts';
import { changedStock } from '../../src/renderer/products/product-status-rules.ts';
import type { AjusteEstoque } from '../../src/renderer/products/produto-record.ts';
import type { Caller } from '../frame/caller.ts';
import type { NewRecord } from '../frame/record-kind.ts';
import type { Records } from '../frame/records.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import { type MovimentoEstoque, movimentosEstoque } from './records/movimentos-estoque.ts';

type StockMove = Pick<MovimentoEstoque, 'produto_id' | 'tipo' | 'quantidade' | 'motivo'> &
  Partial<NewRecord<MovimentoEstoque>>;

/** Brings goods in or takes them out, and notes why. A product that was deleted meanwhile has no stock left to change. */
export function moveStock(company: Records, { ownerId }: Pick<Caller, 'ownerId'>, move: StockMove): void {
  const produto = company.find(produtos, move.produto_id);
  if (!produto) return;
  const change = move.tipo === 'entrada' ? move.quantidade : -move.quantidade;
  company.update(produtos, produto.id, { estoque: roundAmount(produto.estoque + change) });
  noteStockMove(company, { ownerId }, move);
}

/** What a changed stock comes to. A change that has come before brings only what it hasn't brought yet. */
export function adjustedStock(company: Records, produto: Produto, wanted: number, { id, lido }: AjusteEstoque): number {
  const moves = company.list(movimentosEstoque, { where: { produto_id: produto.id, ajuste_id: id } });
  const brought = moves.reduce((sum, { tipo, quantidade }) => sum + (tipo === 'entrada' ? quantidade : -quantidade), 0);
  return changedStock(produto.estoque - brought, lido, wanted);
}

/** For a stock that was set to a new number already. */
export function noteStockMove(company: Records, { ownerId }: Pick<Caller, 'ownerId'>, move: StockMove): void {
  const blank = {
    usuario_id: ownerId,
    data_compra: null,
    custo_unitario_centavos: null,
    valor_unitario_centavos: null,
  };
  const hasAmount = move.custo_unitario_centavos != null || move.valor_unitario_centavos != null;
  company.insert(movimentosEstoque, { ...blank, ...move, ...(!hasAmount && currentAmounts(company, move)) });
}

/** The history takes a movement without any amount for an old one. The cost of an entry would make it a purchase. */
function currentAmounts(company: Records, { produto_id, tipo }: StockMove): Partial<MovimentoEstoque> {
  const produto = company.find(produtos, produto_id);
  const custo_unitario_centavos = tipo === 'entrada' ? null : toCentavos(produto?.custo);
  return { custo_unitario_centavos, valor_unitario_centavos: toCentavos(produto?.preco) };
}

/** Who may not see costs gets none. */
export function movementReader(caller: Caller): (move: MovimentoEstoque) => MovimentoEstoque {
  return caller.may('produtos:ver_custo') ? (move) => move : (move) => ({ ...move, custo_unitario_centavos: null });
}

/** Sums of weights leave a trace in the last digits. */
export function roundAmount(amount: number): number {
  return Math.round(amount * 1e6) / 1e6;
}
