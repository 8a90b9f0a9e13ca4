/*
 * Turns the unbilled lines of a stay into one sale. The lines and deposits are read first, the
 * payment is checked against what they leave open, and only then is the sale recorded. Its id is
 * written on the lines and handed to markSpent last, since it doesn't exist before that.
 */
import { randomUUID } from 'node:crypto';
import { soldAmounts } from '../../src/renderer/comandas/goods-taken-rules.ts';
import { groupById } from '../../src/renderer/data/group-by-id.ts';
import { isCash, needsCustomer } from '../../src/renderer/data/payment-codes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { demandOpenRegister } from '../sales/cash-register.ts';
import { newItemVenda, type Venda } from '../sales/records/vendas.ts';
import { recordSale } from '../sales/sale-recording.ts';
import { markSpent } from './deposits.ts';
import { type Estadia, type ItemEstadia, itensEstadia } from './records/estadias.ts';
import { lineCentavos, openLines, stayAccount } from './stay-reader.ts';

/**
 * What is paid now, deposits not counted. The change is worked out in received, whatever
 * troco_centavos says.
 */
export interface StayPayment {
  metodo: string;
  valor_centavos: number;
  recebido_centavos: number;
  troco_centavos?: number;
  cliente_id?: string;
}

/**
 * Makes a sale of all that is still to be paid on the stay's account. Deposits pay their part as store credit of whoever paid
 * them. Where they pay everything, there is no other payment.
 */
export function billStay(call: LoggedInCall, estadia: Estadia, payment: StayPayment | undefined): Venda {
  const { company } = call;
  const lines = openLines(company, estadia);
  const { grossCentavos, deposits, openCentavos } = stayAccount(call, estadia);
  const { cliente_id, cliente_nome } = estadia;
  if (lines.length === 0) throw new Refusal(409, 'ESTADIA_VAZIA', 'A estadia não tem nenhum item lançado.');
  demandPayment(payment, openCentavos, cliente_id);
  // Asked only when money comes in now: a stay that its deposits pay in full can be billed with no
  // open register.
  if (openCentavos > 0) demandOpenRegister(call, 'fechar a estadia');
  // One payment per payer: deposits of 5000 and 3000 by the same customer become a single one of
  // 8000.
  const credit = groupById(deposits, (deposit) => deposit.cliente_id);
  const paidAhead = [...credit].map(([payer, used]) => ({
    metodo: 'pre_pago',
    valor_centavos: used.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0),
    troco_centavos: 0,
    cliente_id: payer,
  }));
  // The total is the gross one, because the deposits stand among the payments. With 30000 of lines
  // and 10000 of deposits, 20000 is received now and both payments together make 30000.
  const venda = recordSale(call, {
    estadia_id: estadia.id,
    cliente_id,
    nome_consumidor: cliente_id ? null : cliente_nome,
    total_centavos: grossCentavos,
    // What is noted on a stay the guest has had: the stock isn't asked for it.
    itens: lines.map(soldItem),
    pagamentos: [...(payment && openCentavos > 0 ? [received(payment)] : []), ...paidAhead],
    madeOffline: false,
  });
  // A line that names a sale is no longer found by openLines, so the next bill of this stay can't
  // charge it again.
  for (const { id } of lines) company.update(itensEstadia, id, { venda_id: venda.id });
  markSpent(company, deposits, venda.id);
  return venda;
}

/**
 * Only cash has change: 20000 handed over for 18550 gives 1450 back. Any other method counts as
 * received to the exact amount.
 */
function received({ metodo, valor_centavos, recebido_centavos }: StayPayment) {
  const isInCash = isCash(metodo);
  return {
    ...{ metodo, valor_centavos },
    recebido_centavos: isInCash ? recebido_centavos : valor_centavos,
    troco_centavos: isInCash ? recebido_centavos - valor_centavos : 0,
  };
}

/**
 * No payment counts as zero, which fits only when nothing is open. The amount must match exactly,
 * so a line added after the guest saw the total stops the sale.
 */
function demandPayment(payment: StayPayment | undefined, openCentavos: number, cliente_id: string | null): void {
  if ((payment?.valor_centavos ?? 0) !== openCentavos) {
    throw new Refusal(409, 'PAGAMENTO_INCORRETO', 'O total da estadia mudou. Confira o valor e tente de novo.');
  }
  if (!payment) return;
  if (isCash(payment.metodo) && payment.recebido_centavos < openCentavos) {
    throw new Refusal(400, 'PAGAMENTO_INCORRETO', 'O valor recebido é menor que o total da estadia.');
  }
  if (!cliente_id && needsCustomer(payment.metodo)) {
    throw new Refusal(400, 'CLIENTE_OBRIGATORIO', 'Informe o cliente da estadia para usar esta forma de pagamento.');
  }
}

/** The room itself, which is no product, is a service: its place is on an NFS-e. */
function soldItem(line: ItemEstadia) {
  // The total is the rounded one of lineCentavos, as in the gross sum, so that items and sale
  // total agree.
  return newItemVenda({
    id: randomUUID(),
    tipo: line.produto_id ? 'produto' : 'servico',
    produto_id: line.produto_id,
    descricao: line.descricao,
    ...soldAmounts({ ...line, total_centavos: lineCentavos(line) }),
  });
}
