import { randomUUID } from 'node:crypto';
import { contractRestCentavos } from '../../src/renderer/contracts/amount-rules.ts';
import { rentalPaymentCode } from '../../src/renderer/contracts/contrato-record.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { needsCustomer } from '../../src/renderer/data/payment-codes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { demandOpenRegister } from '../sales/cash-register.ts';
import { demandNotesCancelled } from '../sales/fiscal/issued-notes.ts';
import { newItemVenda, type Venda, vendas } from '../sales/records/vendas.ts';
import { recordSale } from '../sales/sale-recording.ts';
import { cancelSale } from '../sales/sale-undoing.ts';
import type { Contrato, PagamentoContrato } from './records/contratos.ts';

type Billed = Pick<Contrato, 'id' | 'numero' | 'cliente_id' | 'valor_total_centavos' | 'valor_caucao_centavos'>;

/** The deposit is paid when the contract is written. */
export function chargeDeposit(
  call: LoggedInCall,
  contrato: Billed,
  { forma_pagamento_caucao_codigo: metodo }: PagamentoContrato,
) {
  const valor_centavos = contrato.valor_caucao_centavos;
  if (valor_centavos === 0) return { caucao_venda_id: null, caucao_numero_venda: null };
  if (!metodo) throw missingMethod('Informe como a caução foi recebida.');
  const venda = sell(call, contrato, `Caução do contrato #${contrato.numero}`, [{ metodo, valor_centavos }]);
  return { caucao_venda_id: venda.id, caucao_numero_venda: venda.numero_venda };
}

/** Delivery bills the rest: in instalments on credit, else it is paid then. */
export function chargeRest(call: LoggedInCall, contrato: Billed, payment: PagamentoContrato) {
  const rest = contractRestCentavos(contrato);
  if (rest === 0) return { venda_id: null, numero_venda: null };
  const metodo = rentalPaymentCode(payment);
  if (!metodo) throw missingMethod('Informe a forma de pagamento da locação antes da entrega.');
  const payments =
    metodo === 'prazo' ? instalments(call.now, rest, payment.parcelas ?? 1) : [{ metodo, valor_centavos: rest }];
  const venda = sell(call, contrato, `Locação do contrato #${contrato.numero}`, payments);
  return { venda_id: venda.id, numero_venda: venda.numero_venda };
}

/** What no standing sale covers of a rental that has been handed over: one of its sales was undone. */
export function unbilledCentavos(contrato: Contrato): number {
  if (contrato.tipo !== 'locacao' || !['entregue', 'finalizado'].includes(contrato.status)) return 0;
  const deposit = contrato.caucao_venda_id ? 0 : contrato.valor_caucao_centavos;
  return deposit + (contrato.venda_id ? 0 : contractRestCentavos(contrato));
}

/** Each part is charged as it was agreed. */
export function chargeUnbilled(call: LoggedInCall, contrato: Contrato, payment: PagamentoContrato) {
  return {
    ...(!contrato.caucao_venda_id && chargeDeposit(call, contrato, payment)),
    ...(!contrato.venda_id && chargeRest(call, contrato, payment)),
  };
}

/** Refuses when a fiscal note says otherwise. A sale that was undone already stays as it is. */
export function cancelContractSale(call: LoggedInCall, venda_id: string | null, reason: string): void {
  const venda = venda_id ? call.company.find(vendas, venda_id) : undefined;
  if (venda?.status !== 'concluida') return;
  demandNotesCancelled(call, venda);
  cancelSale(call, venda, reason);
}

interface Payment {
  metodo: string;
  valor_centavos: number;
  prazo_pagamento?: string;
}

function sell(call: LoggedInCall, { id, cliente_id }: Billed, descricao: string, payments: readonly Payment[]): Venda {
  if (!payments.every(({ metodo }) => needsCustomer(metodo))) demandOpenRegister(call, 'receber do cliente');
  const total_centavos = payments.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  return recordSale(call, {
    contrato_id: id,
    cliente_id,
    total_centavos,
    itens: [
      newItemVenda({
        id: randomUUID(),
        descricao,
        quantidade: 1,
        valor_unitario_centavos: total_centavos,
        total_centavos,
      }),
    ],
    pagamentos: payments.map((payment) => ({ ...payment, troco_centavos: 0 })),
    madeOffline: false,
  });
}

/** 30 days apart, the odd centavos in the last. */
function instalments(now: string, centavos: number, count: number): Payment[] {
  const each = Math.floor(centavos / count);
  const today = todaySaoPaulo(new Date(now));
  return Array.from({ length: count }, (_, index) => ({
    metodo: 'prazo',
    valor_centavos: index < count - 1 ? each : centavos - each * (count - 1),
    prazo_pagamento: addDays(today, 30 * (index + 1)),
  })).filter(({ valor_centavos }) => valor_centavos > 0);
}

function missingMethod(mensagem: string): Refusal {
  return new Refusal(400, 'FORMA_PAGAMENTO_OBRIGATORIA', mensagem);
}
