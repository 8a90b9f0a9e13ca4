import { isPaymentCorrectable } from '../../../src/renderer/sales/venda-record.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { demandOwnerPassword } from '../../shell/owner-password.ts';
import { openCentavos, type Venda, vendas } from '../records/vendas.ts';
import { paymentDetails } from '../sale-details.ts';
import { paymentMaker, receivableState } from '../sale-payments.ts';
import { cancelSale, refundSale, returnGoods } from '../sale-undoing.ts';

/** What is put right after a sale. */
export const vendasEstornosResource: Resource = ({ routes, store: { everything } }) => {
  routes.post('/vendas/:id/cancelar', (call) => {
    const { caller, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    cancelSale(call, getValidSale(call, params.id), demandReason(body.motivo));
    return {};
  });

  routes.post('/vendas/:id/estorno', (call) => {
    const { caller, params, body } = call;
    caller.demandPermission('vendas:estornar');
    refundSale(call, getValidSale(call, params.id), body.clienteId);
    return { mensagem: 'Venda estornada. O valor virou crédito do cliente.' };
  });

  /** Only while nothing was paid: what is left is owed. */
  routes.post('/vendas/:id/itens/cancelar', (call) => {
    const { caller, company, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    demandReason(body.motivo);
    const venda = getValidSale(call, params.id);
    const cancelled = venda.itens.filter(({ id }) => body.item_ids.includes(id));
    let rest = sumOf(cancelled, ({ total_centavos }) => total_centavos);
    if (rest > sumOf(venda.pagamentos, openCentavos)) {
      throw new Refusal(409, 'VENDA_PAGA', 'Os itens de uma venda paga não podem ser cancelados.');
    }
    const total_centavos = venda.total_centavos - rest;
    const pagamentos = venda.pagamentos.map((pagamento) => {
      const less = Math.min(rest, openCentavos(pagamento));
      rest -= less;
      return { ...pagamento, valor_centavos: pagamento.valor_centavos - less };
    });
    returnGoods(call, venda, cancelled);
    const itens = venda.itens.filter((item) => !cancelled.includes(item));
    company.update(vendas, venda.id, { itens, total_centavos, pagamentos, recebimento: receivableState(pagamentos) });
    return {};
  });

  routes.patch('/vendas/:id/pagamentos/:pagamentoId/forma', (call) => {
    const { caller, company, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    const venda = getValidSale(call, params.id);
    const wrong = venda.pagamentos.find(({ id }) => id === params.pagamentoId);
    if (!wrong || !isPaymentCorrectable(paymentDetails(wrong))) {
      throw new Refusal(409, 'PAGAMENTO_NAO_CORRIGIVEL', 'A forma deste pagamento não pode ser corrigida.');
    }
    const { taxa_centavos } = paymentMaker(call)({ metodo: body.metodo, valor_centavos: wrong.valor_centavos });
    const right = { ...wrong, metodo: body.metodo, taxa_centavos };
    const pagamentos = venda.pagamentos.map((pagamento) => (pagamento === wrong ? right : pagamento));
    company.update(vendas, venda.id, { pagamentos });
  });
};

function getValidSale({ company }: LoggedInCall, id: string): Venda {
  const venda = company.get(vendas, id);
  if (venda.status !== 'concluida')
    throw new Refusal(409, 'VENDA_DESFEITA', 'Esta venda já foi cancelada ou estornada.');
  return venda;
}

function demandReason(motivo: unknown): string {
  const reason = String(motivo ?? '').trim();
  if (reason.length >= 15) return reason;
  throw new Refusal(400, 'DADOS_INVALIDOS', 'O motivo deve ter pelo menos 15 caracteres.');
}

function sumOf<Item>(items: readonly Item[], centavosOf: (item: Item) => number): number {
  return items.reduce((sum, item) => sum + centavosOf(item), 0);
}
