import { isOnlinePayment } from '../../../src/renderer/data/payment-codes.ts';
import { RETURN_NOTE_NEEDED } from '../../../src/renderer/sales/cancelling-deadline-rules.ts';
import { reopenComandas, reopenedNotice } from '../../comandas/reopen-comandas.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { demandWithoutNotes, hasLateNfe } from '../fiscal/issued-notes.ts';
import { correctPayment } from '../payment-correction.ts';
import type { TipoNota } from '../records/notas-fiscais.ts';
import { isService, type Venda, vendas } from '../records/vendas.ts';
import { cancelItems, exchangeItem } from '../sale-amending.ts';
import { cancelSale, refundSale } from '../sale-undoing.ts';
import type { TrocaBody } from '../venda-bodies.ts';

/** What is put right after a sale. */
export const vendasEstornosResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.withBody<ReasonedBody>().post('/vendas/:id/cancelar', (call) => {
    const { caller, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    const venda = getValidSale(call, params.id);
    const keepsNfe = hasLateNfe(call, venda);
    // A note may have been issued at another station meanwhile, and nobody could cancel it without its sale.
    const wayOut = 'Cancele de novo: a nota é cancelada com a venda.';
    demandWithoutNotes(call.company, venda, keepsNfe ? ['nfce', 'nfse'] : ['nfce', 'nfe', 'nfse'], wayOut);
    cancelSale(call, venda, demandReason(body.motivo));
    const wasPaidOnline = venda.pagamentos.some(({ provedor, metodo }) => provedor || isOnlinePayment(metodo));
    const left = [
      keepsNfe && RETURN_NOTE_NEEDED,
      wasPaidOnline && 'O pagamento online não é devolvido sozinho: devolva o valor ao cliente.',
      reopenedNotice(reopenComandas(channels, call, venda)),
    ];
    const aviso = left.filter(Boolean).join(' ');
    return aviso ? { aviso } : {};
  });

  routes.withBody<{ clienteId: string }>().post('/vendas/:id/estorno', (call) => {
    const { caller, params, body } = call;
    caller.demandPermission('vendas:estornar');
    refundSale(call, getValidSale(call, params.id), body.clienteId);
    return { mensagem: 'Venda estornada. O valor virou crédito do cliente.' };
  });

  routes.withBody<ReasonedBody & { item_ids: string[] }>().post('/vendas/:id/itens/cancelar', (call) => {
    const { caller, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    demandReason(body.motivo);
    const venda = getSaleWithout(['nfce'], call, params.id);
    const ids = new Set(body.item_ids);
    if (venda.itens.some((item) => ids.has(item.id) && isService(item))) {
      demandWithoutNotes(call.company, venda, ['nfse'], 'Cancele a venda inteira: a nota é cancelada com ela.');
    }
    cancelItems(call, venda, [...ids]);
    return {};
  });

  routes.withBody<ReasonedBody & TrocaBody>().post('/vendas/:id/itens/:itemId/trocar', (call) => {
    const { caller, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    demandReason(body.motivo);
    return exchangeItem(call, getSaleWithout(['nfce'], call, params.id), params.itemId, body);
  });

  routes.withBody<OwnerConsent & { metodo: string }>().patch('/vendas/:id/pagamentos/:pagamentoId/forma', (call) => {
    const { caller, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    correctPayment(call, getSaleWithout(['nfce', 'nfe'], call, params.id), params.pagamentoId, body.metodo);
  });
};

function getValidSale({ company }: LoggedInCall, id: string): Venda {
  const venda = company.get(vendas, id);
  if (venda.status !== 'concluida')
    throw new Refusal(409, 'VENDA_DESFEITA', 'Esta venda já foi cancelada ou estornada.');
  return venda;
}

function getSaleWithout(kinds: readonly TipoNota[], call: LoggedInCall, id: string): Venda {
  const venda = getValidSale(call, id);
  demandWithoutNotes(call.company, venda, kinds);
  return venda;
}

function demandReason(motivo: unknown): string {
  const reason = String(motivo ?? '').trim();
  if (reason.length >= 15) return reason;
  throw new Refusal(400, 'DADOS_INVALIDOS', 'O motivo deve ter pelo menos 15 caracteres.');
}

interface ReasonedBody extends OwnerConsent {
  motivo: string;
}
