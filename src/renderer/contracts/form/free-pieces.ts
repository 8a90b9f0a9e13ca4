import type { Produto } from '../../products/produto-record.ts';
import { consultarDisponibilidadeProdutos } from '../../products/produtos.ts';
import type { ContratoItem, ContratoPayload } from '../contrato-record.ts';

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
 * On saving: throws for the first product of which the contract wants more than is free in its period. As many as the customer
 * was `given` already may stay.
 */
export async function demandFreePieces(
  { itens, data_inicio, data_fim }: Pick<ContratoPayload, 'itens' | 'data_inicio' | 'data_fim'>,
  contrato_id: string | null,
  given: readonly ContratoItem[],
): Promise<void> {
  const wanted = byProduct(itens);
  const before = byProduct(given);
  if (!data_inicio || !data_fim || wanted.size === 0) return;

  const period = { produto_ids: [...wanted.keys()], data_inicio, data_fim, contrato_id };
  const answers = await consultarDisponibilidadeProdutos(period);
  const free = new Map(answers.map(({ produto_id, disponivel }) => [String(produto_id), disponivel ?? 0]));
  for (const [id, { nome, quantidade }] of wanted) {
    const disponivel = free.get(id);
    if (disponivel === undefined || quantidade <= Math.max(disponivel, before.get(id)?.quantidade ?? 0)) continue;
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
