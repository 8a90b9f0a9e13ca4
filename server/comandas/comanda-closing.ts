import { randomUUID } from 'node:crypto';
import { saleCustomerId } from '../../src/renderer/comandas/comanda-fechamento-record.ts';
import { soldAmounts } from '../../src/renderer/comandas/goods-taken-rules.ts';
import { needsCustomer } from '../../src/renderer/data/payment-codes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { newItemVenda, type Venda } from '../sales/records/vendas.ts';
import { paymentMaker } from '../sales/sale-payments.ts';
import { recordSale } from '../sales/sale-recording.ts';
import { billOf, itemsOf, withExtras } from './comanda-bill.ts';
import type { ClosingBody } from './comanda-bodies.ts';
import { refreshOccupancy } from './comanda-opening.ts';
import { changeOf, demandPaidOnline, paymentOfPart, returnExcess } from './partial-payments.ts';
import { type Comanda, comandas } from './records/comandas.ts';
import type { ItemComanda } from './records/itens-comanda.ts';

export interface ClosedComandas {
  venda: Venda;
  comandas: Comanda[];
  /** With the ids that they have in the sale. */
  itens: (ItemComanda & { id_venda_item: string | null })[];
}

/** Makes one sale of comandas; partial payments that were taken before are part of it. */
export function closeComandas(call: LoggedInCall, open: readonly Comanda[], closing: ClosingBody): ClosedComandas {
  const { company, now } = call;
  const { pagamentos = [], adicionais, offline_id = null } = closing;
  const madeOffline = Boolean(closing.criado_em_offline);
  const [first] = open;
  const itens = open.flatMap((comanda) => itemsOf(company, comanda)).map(withSaleId);
  const billed = withExtras(company, open, adicionais);
  const bills = billed.map((comanda) => billOf(comanda, itemsOf(company, comanda)));
  const owesCover = bills.some(({ couvert_total_centavos }) => couvert_total_centavos > 0);
  if (!first || (!owesCover && !itens.some(({ id_venda_item }) => id_venda_item))) {
    throw new Refusal(409, 'COMANDA_VAZIA', 'Comanda não possui itens.');
  }

  const parts = billed.flatMap(({ pagamentos_parciais }) => pagamentos_parciais);
  const covered = [...parts, ...pagamentos].reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const billedCentavos = bills.reduce((sum, bill) => sum + bill.total_centavos, 0);
  // Whoever names no extras for several comandas has them in the payments.
  const total_centavos = open.length > 1 && !adicionais ? Math.max(billedCentavos, covered) : billedCentavos;
  if (covered + 1 < total_centavos && !madeOffline) {
    throw new Refusal(409, 'PAGAMENTO_INSUFICIENTE', 'Os pagamentos não cobrem o total da comanda.');
  }
  const excess = madeOffline ? 0 : covered - total_centavos;
  if (excess > 1) demandPaidOnline(pagamentos);
  const paidBefore = parts.map((part) => paymentOfPart(call, part));
  const asked = madeOffline ? withoutPaidShare(pagamentos, covered - total_centavos) : pagamentos;
  const given = asked.map((payment) => ({ troco_centavos: changeOf(payment), ...payment }));
  // Others ordered while the comanda was closed without the server: somebody still has to pay that.
  if (total_centavos - covered > 1) {
    given.push({ metodo: 'prazo', valor_centavos: total_centavos - covered, troco_centavos: 0 });
  }
  const paid =
    excess > 1
      ? {
          paidBefore: returnExcess(call, first, [...paidBefore, ...given.map(paymentMaker(call))], excess),
          pagamentos: [],
        }
      : { paidBefore, pagamentos: given };

  const venda = recordSale(call, {
    offline_id,
    comanda_id: first.id,
    cliente_id: saleCustomerId(pagamentos) ?? first.cliente_id,
    nome_consumidor: first.cliente_nome,
    cpf_consumidor: first.cliente_cpf,
    total_centavos,
    desconto_geral_centavos: bills.reduce((sum, bill) => sum + bill.desconto_centavos, 0),
    itens: itens.flatMap(soldItem),
    ...paid,
    madeOffline,
  });
  const closed = billed.map(({ id, ...comanda }) =>
    company.update(comandas, id, { ...comanda, status: 'fechada', data_fechamento: now, venda_id: venda.id }),
  );
  refreshOccupancy(company, ...closed.map(({ mesa_id }) => mesa_id));
  return { venda, comandas: closed, itens };
}

/** What others had taken by then isn't owed as well, nor taken from a customer's credit. */
function withoutPaidShare(pagamentos: ClosingBody['pagamentos'], excess: number): ClosingBody['pagamentos'] {
  let left = Math.max(0, excess);
  return pagamentos.flatMap((payment) => {
    const paid = needsCustomer(payment.metodo) ? Math.min(left, payment.valor_centavos) : 0;
    if (paid === 0) return payment;
    left -= paid;
    const valor_centavos = payment.valor_centavos - paid;
    return valor_centavos > 0 ? { ...payment, valor_centavos, recebido_centavos: valor_centavos } : [];
  });
}

function withSaleId(item: ItemComanda) {
  return { ...item, id_venda_item: item.status === 'cancelado' ? null : randomUUID() };
}

function soldItem({ id_venda_item: id, ...item }: ClosedComandas['itens'][number]) {
  if (!id) return [];
  const { produto_id, descricao, brinde, observacoes } = item;
  return newItemVenda({ id, produto_id, descricao, ...soldAmounts(item), brinde, observacao: observacoes });
}
