import { randomUUID } from 'node:crypto';
import { resolveCaixaStatus } from '../../src/renderer/data/caixa/caixa-status.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { cashRegisterOf } from '../sales/cash-register.ts';
import { newItemVenda, type Venda } from '../sales/records/vendas.ts';
import { recordSale } from '../sales/sale-recording.ts';
import { demandStock } from '../stock/stock-check.ts';
import type { Estadia, ItemEstadia } from './records/estadias.ts';
import { lineCentavos, stayAccount, stayLines } from './stay-reader.ts';

export interface StayPayment {
  metodo: string;
  valor_centavos: number;
  recebido_centavos: number;
  troco_centavos?: number;
  cliente_id?: string;
}

/** Makes a sale of all that stands on the stay's account. The deposit pays its part as store credit. */
export function billStay(call: LoggedInCall, estadia: Estadia, payment: StayPayment | undefined): Venda {
  const { company } = call;
  const lines = stayLines(company, estadia);
  const { grossCentavos, depositCentavos, openCentavos } = stayAccount(company, estadia);
  const { cliente_id, cliente_nome } = estadia;
  if (estadia.status !== 'aberta') throw new Refusal(409, 'ESTADIA_ENCERRADA', 'Esta estadia já foi encerrada.');
  if (lines.length === 0) throw new Refusal(409, 'ESTADIA_VAZIA', 'A estadia não tem nenhum item lançado.');
  if (resolveCaixaStatus(cashRegisterOf(call).movimentos).status !== 'aberto') {
    throw new Refusal(409, 'CAIXA_FECHADO', 'Abra o caixa antes de fechar a estadia.');
  }
  demandPayment(payment, openCentavos, cliente_id);
  const itens = lines.map(soldItem);
  demandStock(call, itens);

  const { metodo, recebido_centavos } = payment;
  const inCash = metodo === 'dinheiro';
  const received = {
    metodo,
    valor_centavos: openCentavos,
    recebido_centavos: inCash ? recebido_centavos : openCentavos,
    troco_centavos: inCash ? recebido_centavos - openCentavos : 0,
  };
  const deposit = { metodo: 'pre_pago', valor_centavos: depositCentavos, troco_centavos: 0 };
  return recordSale(call, {
    estadia_id: estadia.id,
    cliente_id,
    nome_consumidor: cliente_id ? null : cliente_nome,
    total_centavos: grossCentavos,
    itens,
    pagamentos: [received, deposit].filter(({ valor_centavos }) => valor_centavos > 0),
    madeOffline: false,
  });
}

function demandPayment(
  payment: StayPayment | undefined,
  openCentavos: number,
  cliente_id: string | null,
): asserts payment is StayPayment {
  if (payment?.valor_centavos !== openCentavos) {
    throw new Refusal(409, 'PAGAMENTO_INCORRETO', 'O total da estadia mudou. Confira o valor e tente de novo.');
  }
  if (payment.metodo === 'dinheiro' && payment.recebido_centavos < openCentavos) {
    throw new Refusal(400, 'PAGAMENTO_INCORRETO', 'O valor recebido é menor que o total da estadia.');
  }
  if (!cliente_id && ['prazo', 'pre_pago'].includes(payment.metodo)) {
    throw new Refusal(400, 'CLIENTE_OBRIGATORIO', 'Informe o cliente da estadia para usar esta forma de pagamento.');
  }
}

function soldItem(line: ItemEstadia) {
  return newItemVenda({
    id: randomUUID(),
    produto_id: line.produto_id,
    descricao: line.descricao,
    quantidade: line.quantidade,
    valor_unitario_centavos: line.valor_unitario_centavos,
    total_centavos: lineCentavos(line),
  });
}
