/*
 * Lists what a customer has paid, down payments and later debt payments alike. It reads the
 * customer's sales, joins their payments and latest statuses, and keeps the approved ones that
 * brought in money.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { AbatimentoCliente } from '../../../customers/cliente-record.ts';
import { isDebtPayment, receivedCentavos } from '../../debt-receipt.ts';
import { oldestFirst } from '../../time-order.ts';
import { idText } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { readRowsNaming, readSaleParts } from '../vendas/sales-rows.ts';

/** All that a customer has paid, newest first. */
export const listarAbatimentosClienteOffline: OfflineHandler<OfflineParams, AbatimentoCliente[]> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  const ofCustomer = { column: 'cliente_id', ids: [pathId(path)], columns: ['id', 'numero_venda'] };
  const vendas = await readRowsNaming(bridge, { table: 'vendas', companyId, ...ofCustomer });
  // Items play no part in the result, so their venda_id is the one column asked for.
  const { pagamentosOf, statusOf } = await readSaleParts(bridge, companyId, vendas, { itens: ['venda_id'] });
  const received = vendas.flatMap((venda) =>
    pagamentosOf(venda)
      .filter((pagamento) => receivedCentavos(pagamento) > 0 && statusOf(pagamento)?.status === 'aprovado')
      .map((pagamento) => abatimentoListado(pagamento, venda)),
  );
  // The sort uses the time already filled in by abatimentoListado, so a payment without pago_em
  // takes its place by its creation time.
  return oldestFirst(received, ({ pago_em }) => pago_em).toReversed();
};

/**
 * The sale is passed along because its number is not taken from the payment. The same time and
 * sale id go out under several names, which must stay equal.
 */
function abatimentoListado(pagamento: OfflineRow, venda: OfflineRow): AbatimentoCliente {
  const time = idText(pagamento.pago_em || pagamento.criado_em);
  const valor_centavos = receivedCentavos(pagamento);
  return {
    id: idText(pagamento.id),
    venda_id: idText(venda.id),
    vendaId: idText(venda.id),
    numero_venda: idText(venda.numero_venda),
    valor: valor_centavos / 100,
    valor_centavos,
    metodo: idText(pagamento.metodo),
    pago_na_compra: !isDebtPayment(pagamento),
    pago_em: time,
    dataMovimentacao: time,
    datamovimentacao: time,
  };
}
