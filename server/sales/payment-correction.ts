import { toCentavos } from '../../src/renderer/data/money.ts';
import { isCash } from '../../src/renderer/data/payment-codes.ts';
import { isPaymentCorrectable, NON_CORRECTABLE_PAYMENT_METHODS } from '../../src/renderer/sales/venda-record.ts';
import { movimentosCliente } from '../customers/records/movimentos-cliente.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { cashRegisterUntil } from './cash-register.ts';
import { type MovimentoCaixa, movimentosCaixa } from './records/movimentos-caixa.ts';
import { type PagamentoVenda, type Venda, vendas } from './records/vendas.ts';
import { giveChange } from './sale-amending.ts';
import { paymentDetails } from './sale-details.ts';
import { paymentMaker, withStatus } from './sale-payments.ts';

/** Gives a payment another method and that method's fee, as long as its shift is open. */
export function correctPayment(call: LoggedInCall, venda: Venda, pagamentoId: string, metodo: string): void {
  const wrong = venda.pagamentos.find(({ id }) => id === pagamentoId);
  if (!wrong || !isPaymentCorrectable(paymentDetails(wrong)) || NON_CORRECTABLE_PAYMENT_METHODS.includes(metodo)) {
    throw new Refusal(409, 'PAGAMENTO_NAO_CORRIGIVEL', 'A forma deste pagamento não pode ser corrigida.');
  }
  const register = cashRegisterUntil(call, wrong.criado_em, takenBy(call, venda, wrong));
  if (register.movimentos.some(({ tipo, criado_em }) => tipo === 'fechamento' && criado_em >= wrong.criado_em)) {
    throw new Refusal(409, 'CAIXA_FECHADO', 'O caixa deste pagamento já foi fechado.');
  }

  const noted = isCash(metodo) ? wrong.movimentos : movesOutOfDrawer(call, wrong);
  // What an exchange gave back was cash, however the sale was paid.
  const change = noted?.filter((move) => move.valor_centavos < 0 && !move.virou_credito) ?? [];
  const changeCentavos = change.reduce((sum, move) => sum - move.valor_centavos, 0);
  const valor_centavos = wrong.valor_centavos + changeCentavos;
  const { taxa_centavos } = paymentMaker(call)({ metodo, valor_centavos });
  // Its shift is open, so what was noted of it may change: the fee goes with the first movement.
  const movimentos = noted
    ?.filter((move) => !change.includes(move))
    .map((move, place) => ({ ...move, taxa_centavos: place === 0 ? taxa_centavos : 0 }));
  const received = { valor_centavos, recebido_centavos: valor_centavos, troco_centavos: 0 };
  const changed = { ...wrong, ...received, metodo, taxa_centavos, movimentos };
  const right = withStatus(changed, 'aprovado', call.now, `Forma corrigida de ${wrong.metodo} para ${metodo}.`);
  const pagamentos = venda.pagamentos.map((pagamento) => (pagamento === wrong ? right : pagamento));
  if (changeCentavos > 0) {
    const givenBack = giveChange(call, { pagamentos: [] }, changeCentavos).pagamentos;
    pagamentos.push(...givenBack.map((pagamento) => ({ ...pagamento, movimentos: change })));
  }
  call.company.update(vendas, venda.id, { pagamentos });
  if (wrong.metadados.abatimento) correctDebtReceipt(call, venda, wrong, metodo);
}

/** What came in as an entry was cash: by another method it is this shift's sales that it changes. */
function movesOutOfDrawer({ company }: LoggedInCall, pagamento: PagamentoVenda): PagamentoVenda['movimentos'] {
  const entry = entryOf(company, pagamento);
  if (!entry) return pagamento.movimentos;
  const { valor_centavos, criado_em } = pagamento;
  const left = toCentavos(entry.valor) - valor_centavos;
  if (left > 0) company.update(movimentosCaixa, entry.id, { valor: left / 100 });
  else company.remove(movimentosCaixa, entry.id);
  return [{ criado_em, valor_centavos, taxa_centavos: 0, responsavel_id: entry.responsavel_criacao_id }];
}

/** Of cash that was charged for an earlier shift's sale. */
function entryOf(company: Records, { metodo, movimentos, criado_em }: PagamentoVenda): MovimentoCaixa | undefined {
  if (!isCash(metodo) || movimentos?.length !== 0) return undefined;
  return company.first(movimentosCaixa, { where: { criado_em, tipo: 'entrada' } });
}

/** The member of the staff who took the payment; null for the owner. */
function takenBy(call: LoggedInCall, venda: Venda, pagamento: PagamentoVenda): string | null {
  const [receipt] = pagamento.metadados.abatimento ? debtReceipts(call, venda, pagamento) : [];
  if (receipt) return receipt.colaborador_id;
  const responsavelId =
    pagamento.movimentos?.[0]?.responsavel_id ??
    entryOf(call.company, pagamento)?.responsavel_criacao_id ??
    venda.responsavel_venda_id;
  return responsavelId === call.caller.ownerId ? null : responsavelId;
}

/** What an exchange gave back since has been booked by itself: the receipt goes on telling what was paid. */
function correctDebtReceipt(call: LoggedInCall, venda: Venda, wrong: PagamentoVenda, metodo: string): void {
  for (const receipt of debtReceipts(call, venda, wrong)) {
    const isWhole = receipt.metodo === wrong.metodo;
    const paid = isWhole ? receipt.valor : wrong.recebido_centavos;
    const cashOf = (code: string) => (isCash(code) ? paid : 0);
    const before = receipt.dinheiro_centavos ?? cashOf(receipt.metodo);
    call.company.update(movimentosCliente, receipt.id, {
      metodo: isWhole ? metodo : receipt.metodo,
      dinheiro_centavos: before - cashOf(wrong.metodo) + cashOf(metodo),
    });
  }
}

function debtReceipts({ company }: LoggedInCall, { id: venda_id }: Venda, { criado_em }: PagamentoVenda) {
  return company.list(movimentosCliente, { where: { venda_id, registrado_em: criado_em } });
}
