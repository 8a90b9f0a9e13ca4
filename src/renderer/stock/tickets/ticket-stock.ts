import { buscarEmpresaAtual } from '../../data/company/empresa.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { buscarProdutoPorId } from '../../products/produtos.ts';
import type { TicketLine } from './ticket-sale.ts';

/** Refuses more tickets than there is stock, as the server would refuse their sale: by then a PIX has been paid. */
export async function demandTicketStock(lines: readonly TicketLine[]): Promise<void> {
  if ((await buscarEmpresaAtual()).permitir_venda_estoque_zerado !== false) return;
  await Promise.all(lines.map(demandStock));
}

async function demandStock({ produto, quantidade }: TicketLine): Promise<void> {
  const { nome, estoque } = await buscarProdutoPorId(produto.id);
  if (estoque >= quantidade) return;
  throw new Error(`Produto "${nome}" está sem estoque suficiente (disponível: ${formatNumberBR(estoque)}).`);
}
