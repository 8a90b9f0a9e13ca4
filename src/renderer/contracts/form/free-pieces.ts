import type { Produto } from '../../products/produto-record.ts';
import { consultarDisponibilidadeProdutos } from '../../products/produtos.ts';
import type { ContratoPayload } from '../contrato-record.ts';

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

/** On saving: throws for the first product of which the contract wants more than is free in its period. */
export async function demandFreePieces(
  { itens, data_inicio, data_fim }: Pick<ContratoPayload, 'itens' | 'data_inicio' | 'data_fim'>,
  contrato_id: string | null,
): Promise<void> {
  const wanted = new Map<string, { nome: string; quantidade: number }>();
  for (const { produto_id, produto_nome, descricao, quantidade } of itens) {
    if (!produto_id) continue;
    const id = String(produto_id);
    const before = wanted.get(id) ?? { nome: produto_nome || descricao || 'Produto', quantidade: 0 };
    wanted.set(id, { ...before, quantidade: before.quantidade + quantidade });
  }
  if (!data_inicio || !data_fim || wanted.size === 0) return;

  const period = { produto_ids: [...wanted.keys()], data_inicio, data_fim, contrato_id };
  const answers = await consultarDisponibilidadeProdutos(period);
  const free = new Map(answers.map(({ produto_id, disponivel }) => [String(produto_id), disponivel ?? 0]));
  for (const [id, { nome, quantidade }] of wanted) {
    const disponivel = free.get(id);
    if (disponivel === undefined || quantidade <= disponivel) continue;
    throw new Error(
      `Produto "${nome}" sem estoque livre no período selecionado. Disponível: ${disponivel}, solicitado: ${quantidade}.`,
    );
  }
}
