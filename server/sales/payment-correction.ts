import { isPaymentCorrectable, NON_CORRECTABLE_PAYMENT_METHODS } from '../../src/renderer/sales/venda-record.ts';
import { movimentosCliente } from '../customers/records/movimentos-cliente.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { cashRegisterOf } from './cash-register.ts';
import { type PagamentoVenda, type Venda, vendas } from './records/vendas.ts';
import { paymentDetails } from './sale-details.ts';
import { paymentMaker, withStatus } from './sale-payments.ts';

/** Gives a payment another method and that method's fee, as long as its shift is open. */
export function correctPayment(call: LoggedInCall, venda: Venda, pagamentoId: string, metodo: string): void {
  const wrong = venda.pagamentos.find(({ id }) => id === pagamentoId);
  if (!wrong || !isPaymentCorrectable(paymentDetails(wrong)) || NON_CORRECTABLE_PAYMENT_METHODS.includes(metodo)) {
    throw new Refusal(409, 'PAGAMENTO_NAO_CORRIGIVEL', 'A forma deste pagamento não pode ser corrigida.');
  }
  const { movimentos } = cashRegisterOf(call);
  if (movimentos.some(({ tipo, criado_em }) => tipo === 'fechamento' && criado_em >= wrong.criado_em)) {
    throw new Refusal(409, 'CAIXA_FECHADO', 'O caixa deste pagamento já foi fechado.');
  }

  const { valor_centavos } = wrong;
  const { taxa_centavos } = paymentMaker(call)({ metodo, valor_centavos });
  const changed = { ...wrong, metodo, taxa_centavos, recebido_centavos: valor_centavos, troco_centavos: 0 };
  const right = withStatus(changed, 'aprovado', call.now, `Forma corrigida de ${wrong.metodo} para ${metodo}.`);
  const pagamentos = venda.pagamentos.map((pagamento) => (pagamento === wrong ? right : pagamento));
  call.company.update(vendas, venda.id, { pagamentos });
  if (wrong.metadados.abatimento) correctDebtReceipt(call, venda, wrong, metodo);
}

function correctDebtReceipt({ company }: LoggedInCall, venda: Venda, wrong: PagamentoVenda, metodo: string): void {
  const where = { venda_id: venda.id, metodo: wrong.metodo, registrado_em: wrong.criado_em };
  for (const { id } of company.list(movimentosCliente, { where })) company.update(movimentosCliente, id, { metodo });
}
