import type { Produto } from '../../products/produto-record.ts';
import { consultarDisponibilidadeProdutos } from '../../products/produtos.ts';
import { isContractDelivered } from '../amount-rules.ts';
import type { Contrato, ContratoItem, ContratoPayload } from '../contrato-record.ts';
import { dayOf } from './contract-form-values.ts';

type Rental = Pick<ContratoPayload, 'tipo' | 'data_inicio' | 'data_fim'>;

/** On choosing a product: whether one is free in the rental's period or, without one, in the shop. */
export async function hasFreePiece(
  { id, estoque }: Pick<Produto, 'id' | 'estoque'>,
  { tipo, data_inicio, data_fim }: Rental,
  contrato_id: string | null,
): Promise<boolean> {
  const isInStock = estoque > 0;
  if (tipo !== 'locacao' || !data_inicio || !data_fim) return isInStock;
  try {
    const period = { produto_ids: [String(id)], data_inicio, data_fim, contrato_id };
    const [free] = await consultarDisponibilidadeProdutos(period);
    return !free || free.disponivel > 0;
  } catch {
    return isInStock;
  }
}

/**
 * On saving: throws for the first product of which the contract wants more than is free in its period. As many as it had `before`
 * may stay, once they are with the customer or while its days are the same.
 */
export async function demandFreePieces(
  { itens, data_inicio, data_fim }: Pick<ContratoPayload, 'itens' | 'data_inicio' | 'data_fim'>,
  before: Contrato | null,
): Promise<void> {
  const wanted = byProduct(itens);
  if (!data_inicio || !data_fim || wanted.size === 0) return;

  const hasSameDays = before && dayOf(before.data_inicio) === data_inicio && dayOf(before.data_fim) === data_fim;
  const own = byProduct(before && (hasSameDays || isContractDelivered(before)) ? before.itens : []);
  const period = { produto_ids: [...wanted.keys()], data_inicio, data_fim, contrato_id: before?.id ?? null };
  const answers = await consultarDisponibilidadeProdutos(period);
  const free = new Map(answers.map(({ produto_id, disponivel }) => [String(produto_id), disponivel ?? 0]));
  for (const [id, { nome, quantidade }] of wanted) {
    const disponivel = free.get(id);
    if (disponivel === undefined || quantidade <= Math.max(disponivel, own.get(id)?.quantidade ?? 0)) continue;
    throw new Error(
      `Produto "${nome}" sem estoque livre no período selecionado. Disponível: ${disponivel}, solicitado: ${quantidade}.`,
    );
  }
}

function byProduct(itens: readonly ContratoItem[]): Map<string, { nome: string; quantidade: number }> {
  const products = new Map<string, { nome: string; quantidade: number }>();
  for (const { produto_id, produto_nome, descricao, quantidade } of itens) {
    if (!produto_id) continue;
    const id = String(produto_id);
    const before = products.get(id) ?? { nome: produto_nome || descricao || 'Produto', quantidade: 0 };
    products.set(id, { ...before, quantidade: before.quantidade + quantidade });
  }
  return products;
}
