import type { ComandaPagamentosParciaisResumo } from '../../../src/renderer/comandas/comanda-fechamento-record.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { countInShift } from '../../sales/cash-register.ts';
import { newSaleAnswer } from '../../sales/resources/vendas.ts';
import { billOf, itemsOf, noExtras, withExtras } from '../comanda-bill.ts';
import type { ClosingBody, PartialPaymentBody } from '../comanda-bodies.ts';
import { type ClosedComandas, closeComandas } from '../comanda-closing.ts';
import { comandaItemReader, comandaReader } from '../comanda-reader.ts';
import { closeLate } from '../late-closing.ts';
import { tellComanda } from '../live-messages.ts';
import { demandPaidOnline, returnParts, takePart } from '../partial-payments.ts';
import { type Comanda, comandas } from '../records/comandas.ts';
import { getOpenComanda } from './comandas.ts';

/** Comandas are paid at once, several together or bit by bit, and become a sale. */
export const comandasFechamentoResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.withBody<ClosingBody>().post('/comandas/:id/fechar', (call) => {
    const { caller, company, params, body } = call;
    caller.demandPermission('comandas:fechar');
    countInShift(call);
    if (!body.criado_em_offline) {
      return closingAnswer(company, closeComandas(call, [getOpenComanda(company, params.id)], body));
    }

    const { billed, next, ...news } = closeLate(call, params.id, body);
    if (next) tellComanda(channels, company, next);
    const comanda_seguinte = next && {
      numero: next.numero,
      total_centavos: billOf(next, itemsOf(company, next)).total_centavos,
    };
    return { ...closingAnswer(company, billed), ...news, comanda_seguinte };
  });

  routes.withBody<ClosingBody & { comanda_ids: string[] }>().post('/comandas/fechar-lote', (call) => {
    const { caller, company, body } = call;
    caller.demandPermission('comandas:fechar');
    const open = body.comanda_ids.map((id) => getOpenComanda(company, id));
    const { comanda, ...answer } = closingAnswer(company, closeComandas(call, open, body));
    return answer;
  });

  routes.get('/comandas/:id/pagamentos-parciais', ({ company, params }) =>
    partialPayments(company, company.get(comandas, params.id)),
  );

  routes.withBody<PartialPaymentBody>().post('/comandas/:id/pagamentos-parciais', (call) => {
    const { caller, company, params, body } = call;
    caller.demandPermission('comandas:fechar');
    const open = getOpenComanda(company, params.id);
    const itens = itemsOf(company, open);
    const [comanda = open] = withExtras(company, [open], body.adicionais);
    const given = body.pagamentos.map((payment) => takePart(call, payment));
    if (!given.length || given.some(({ valor_centavos }) => !(valor_centavos > 0))) {
      throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor maior que zero.');
    }
    const { saldo_restante_centavos } = billOf(comanda, itens);
    const rest = saldo_restante_centavos - given.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
    if (rest < -1) demandPaidOnline(given);

    const paid = company.update(comandas, comanda.id, {
      ...comanda,
      pagamentos_parciais: [...comanda.pagamentos_parciais, ...given],
    });
    if (rest <= 0) {
      const answer = closingAnswer(company, closeComandas(call, [paid], { pagamentos: [] }));
      return { fechada: true, saldo_restante_centavos: 0, ...answer };
    }
    tellComanda(channels, company, paid);
    return { fechada: false, venda: null, saldo_restante_centavos: rest, comanda: read(company, paid) };
  });

  routes.delete('/comandas/:id/pagamentos-parciais/:pagamentoId', (call) => {
    const { caller, company, params } = call;
    caller.demandPermission('comandas:fechar');
    const comanda = getOpenComanda(company, params.id);
    const payments = returnParts(call, comanda, ({ id }) => id === params.pagamentoId);
    // With the last one goes what the first one has fixed.
    const extras = payments.pagamentos_parciais.length > 0 ? {} : noExtras;
    tellComanda(channels, company, company.update(comandas, comanda.id, { ...payments, ...extras }));
  });

  function closingAnswer(company: Records, { venda, comandas: closed, itens }: ClosedComandas) {
    for (const comanda of closed) tellComanda(channels, company, comanda);
    const readItem = comandaItemReader(company);
    const [first] = closed.map((comanda) => read(company, comanda));
    return {
      comanda: { ...first, itens: itens.map((item) => ({ ...readItem(item), id_venda_item: item.id_venda_item })) },
      venda: newSaleAnswer(company, venda),
      mensagem: closed.length > 1 ? 'Comandas fechadas.' : 'Comanda fechada.',
    };
  }

  function read(company: Records, comanda: Comanda) {
    return comandaReader(everything, company)(comanda);
  }
};

function partialPayments(company: Records, comanda: Comanda): ComandaPagamentosParciaisResumo {
  const bill = billOf(comanda, itemsOf(company, comanda));
  const pagamentos = comanda.pagamentos_parciais.map(({ movimentos, externo_id, ...part }) => part);
  return { pagamentos, adicionais_definidos: comanda.adicionais_definidos, ...bill };
}
