import { type Cliente, type ClienteRow, normalizeCliente } from '../../customers/cliente-record.ts';
import { formatCentavosText } from '../../data/money.ts';
import { type ItemOrcamento, isClosedQuote, type Orcamento, tipoDoItem } from '../../quotes/orcamento-record.ts';
import type { ItemOrdemServicoSalvo, OrdemServico } from '../../quotes/ordem-servico-record.ts';
import { storedGeneralDiscount } from '../../quotes/pricing/quote-pricing-rules.ts';
import type { CartItem } from '../cart/cart-item-record.ts';
import type { BilledContent, LoadedSale } from '../sale-in-progress.ts';

export const ORDER_IS_CLOSED = 'Esta OS já foi faturada ou cancelada.';

/** At the prices that were quoted, whatever the products cost today. Throws for a quote that can't be billed any more. */
export function saleOfOrcamento(orcamento: Orcamento): LoadedSale {
  if (isClosedQuote(orcamento)) throw new Error('Este orçamento já foi faturado ou encerrado.');
  const lines = (orcamento.itens ?? []).map((item) => ({
    ...lineOf(item, 'orc-item-'),
    codigo_tributacao_nacional: item.codigo_tributacao_nacional ?? null,
  }));
  const { cliente_cpf: cpf, cliente_prazo_vencimento: prazo_vencimento } = orcamento;
  return { ...billing(orcamento, lines, { cpf, prazo_vencimento }), orcamentoId: orcamento.id };
}

/** Throws for a service order that can't be billed any more. */
export function saleOfOrdemServico(ordem: OrdemServico): LoadedSale {
  if (ordem.venda_id || ordem.status === 'cancelada') throw new Error(ORDER_IS_CLOSED);
  const lines = (ordem.itens ?? []).map((item) => lineOf(item, 'os-item-'));
  return { ...billing(ordem, lines, { cpf: ordem.cliente_cpf_cnpj }), os: { id: ordem.id, numero: ordem.numero } };
}

function billing(record: Orcamento | OrdemServico, lines: CartItem[], customer: Partial<ClienteRow>) {
  const billed: BilledContent = {
    items: withUniqueKeys(lines),
    cliente: customerOf(record, customer),
    desconto: discountText(record),
  };
  return { ...billed, billed };
}

function lineOf(item: ItemOrcamento | ItemOrdemServicoSalvo, keyPrefix: string): CartItem {
  const { produto_id = null, servico_id = null } = item;
  const id = produto_id || servico_id || `${keyPrefix}${item.id}`;
  const tipo = tipoDoItem(item);
  const preco = item.preco_unitario_centavos / 100;
  return {
    productId: id,
    produtoId: produto_id,
    servicoId: servico_id,
    tipo,
    product: { id, produto_id, servico_id, tipo, nome: item.descricao, preco, preco_final: preco },
    quantity: Number(item.quantidade),
    unitPrice: preco,
    discount: (item.desconto_centavos ?? 0) / 100,
    total: (item.total_centavos ?? 0) / 100,
  };
}

/** A product may stand twice in a quote, at two prices. */
function withUniqueKeys(lines: CartItem[]): CartItem[] {
  return lines.map((line, index) => {
    const isRepeated = lines.findIndex(({ productId }) => productId === line.productId) < index;
    return isRepeated ? { ...line, productId: `${line.productId}_${index + 1}` } : line;
  });
}

/** Without limit, debt and store credit: the payment reads those afresh. */
function customerOf(billed: Orcamento | OrdemServico, known: Partial<ClienteRow>): Cliente | null {
  const { cliente_id: id, cliente_nome: nome, cliente_telefone: telefone, cliente_email: email } = billed;
  return id ? normalizeCliente({ id, nome, telefone, email, ativo: true, ...known }) : null;
}

function discountText(billed: Orcamento | OrdemServico): string {
  const centavos = Number(storedGeneralDiscount(billed));
  return centavos > 0 ? formatCentavosText(centavos) : '';
}
