/*
 * Serves a customer's store credit and the history of their payments. Loading and paying out share
 * one handler that checks the amount, the register and the customer before `moveCredit` changes
 * the balance and notes the movement. The two history routes only read, newest first, and rename
 * fields for the client. Amounts are stored in centavos and answered in reais as well.
 */
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { countInShift, demandOpenRegister } from '../../sales/cash-register.ts';
import { demandWhatsapp } from '../../settings/whatsapp.ts';
import { moveCredit } from '../customer-credit.ts';
import { customerReader } from '../customer-reader.ts';
import { clientes } from '../records/clientes.ts';
import { movimentosCliente } from '../records/movimentos-cliente.ts';
import { movimentosCredito } from '../records/movimentos-credito.ts';
import { getCustomer } from './clientes.ts';

export const clientesCreditoResource: Resource = ({ routes }) => {
  // The two paths differ only in `tipo`, which picks the wording for the register check and the
  // direction in which `moveCredit` moves the balance.
  for (const [path, tipo] of [
    ['/clientes/:id/credit', 'recarga'],
    ['/clientes/:id/credit/debit', 'retirada'],
  ] as const) {
    routes.withBody<CreditBody>().post(path, (call) => {
      const { caller, company, params, body } = call;
      const { amount, paymentMethod, description, offline_id, criado_em_offline } = body;
      // The type decides the unit: the number 1500 is 1500 centavos, while the text '15.00' is 15
      // reais. The text '15' is reais too, because `Number.isInteger` is false for a text.
      const valor_centavos = Number.isInteger(amount) ? Number(amount) : toCentavos(Number(amount));
      // Written as a negation so that NaN, from a text that is no number, is refused together with
      // zero and negative amounts.
      if (!(valor_centavos > 0)) throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor maior que zero.');
      const purpose = tipo === 'recarga' ? 'adicionar crédito ao cliente' : 'devolver crédito ao cliente';
      demandOpenRegister(call, purpose);
      countInShift(call);
      if (!paymentMethod) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a forma de pagamento.');

      // What was taken without a connection is in the drawer, though somebody may have deleted the customer meanwhile.
      const cliente_id = (criado_em_offline ? company.get(clientes, params.id) : getCustomer(company, params.id)).id;
      const move = { tipo, forma_pagamento: paymentMethod, descricao: description || null, venda_id: null, offline_id };
      // The answer is built from the customer that `moveCredit` returns, so it carries the new
      // balance. A payout beyond the balance is refused there with 409.
      return customerReader(caller)(moveCredit(company, caller, { ...move, cliente_id, valor_centavos }));
    });
  }

  // The receipt and the message only have to be present; the answer holds nothing but the number
  // to send them to.
  routes.withBody<ReceiptBody>().post('/clientes/:id/enviar-whatsapp-credito', ({ company, params, body }) => {
    const { telefone } = getCustomer(company, params.id);
    if (!body.html || !body.mensagem) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o recibo e a mensagem.');
    return { numero: demandWhatsapp(company, telefone) };
  });

  // `valor` changes its unit on the way out: 2550 stored becomes 25.5, with the centavos beside it
  // in `valor_centavos`. The sale's id and the time each go out under two names.
  routes.get('/clientes/:id/abatimentos', ({ company, params }) =>
    company
      .list(movimentosCliente, { where: { cliente_id: params.id, tipo: 'abatimento' }, sort: '-registrado_em' })
      .map(({ id, venda_id, numero_venda, valor, metodo, registrado_em }) => ({
        id,
        venda_id,
        vendaId: venda_id,
        numero_venda,
        descricao: `Pagamento da venda #${numero_venda}`,
        valor: valor / 100,
        valor_centavos: valor,
        metodo,
        pago_em: registrado_em,
        dataMovimentacao: registrado_em,
      })),
  );

  // Amounts carry no sign, so `tipo`, passed on with the rest of the movement, tells whether
  // credit came in or went out.
  routes.get('/clientes/:id/credit/movements', ({ company, params }) =>
    company
      .list(movimentosCredito, { where: { cliente_id: params.id }, sort: '-criado_em' })
      .map(({ cliente_id, forma_pagamento, venda_id, ...movement }) => ({
        ...movement,
        clienteId: cliente_id,
        valor: movement.valor_centavos / 100,
        formaPagamento: forma_pagamento,
        vendaId: venda_id,
        dataMovimentacao: movement.criado_em,
      })),
  );
};

interface ReceiptBody {
  html: string;
  mensagem: string;
}

interface CreditBody {
  /** Reais as text with a point; a whole number means centavos. */
  amount: string | number;
  /**
   * Required in practice: an empty one is refused with 400.
   */
  paymentMethod: string;
  description?: string;
}
