import { toCentavos } from '../../data/money.ts';
import type { Produto } from '../../products/produto-record.ts';
import type { PagamentoVenda, VendaPayloadItem } from '../../sale/venda-payload-record.ts';

type TicketProduct = Pick<Produto, 'id' | 'nome' | 'preco' | 'preco_final'> & Partial<Pick<Produto, 'tem_componentes'>>;

/** So many tickets of one product. */
export interface TicketLine {
  produto: TicketProduct;
  quantidade: number;
}

/** In reais: today's price, where the server has named one. */
export function eventTicketUnitPrice({ preco_final, preco }: TicketProduct): number {
  return preco_final || preco;
}

export function ticketTotals(lines: readonly TicketLine[]) {
  return {
    count: lines.reduce((sum, { quantidade }) => sum + quantidade, 0),
    totalCentavos: lines.reduce((sum, line) => sum + ticketItem(line).total_centavos, 0),
  };
}

export function ticketItem({ produto, quantidade }: TicketLine): VendaPayloadItem {
  const unitCentavos = toCentavos(eventTicketUnitPrice(produto));
  return {
    produto_id: String(produto.id),
    tipo: 'produto',
    descricao: produto.nome,
    quantidade,
    valor_unitario: unitCentavos / 100,
    total: (unitCentavos * quantidade) / 100,
    valor_unitario_centavos: unitCentavos,
    total_centavos: unitCentavos * quantidade,
    observacao: null,
    componentes: null,
  };
}

/** What was handed over is the payment with its change, unless the payment itself tells. */
export function ticketPayment(payment: PagamentoVenda): PagamentoVenda {
  const { valor_centavos, troco_centavos = 0, recebido_centavos = valor_centavos + troco_centavos } = payment;
  return { ...payment, recebido_centavos, troco_centavos };
}
