/*
 * Places a pick-up order through the storefront's public routes, with an API caller that the test
 * hands in.
 */
import { demoId } from '../../server/demo/demo-id.ts';
import { bar } from '../../server/demo/empresas.ts';
import type { DeliveryOrderCreated } from '../../src/renderer/delivery/storefront/api/public-order-record.ts';
import type { PublicDeliveryStore } from '../../src/renderer/delivery/storefront/api/public-store-record.ts';
import type { CallApi } from './api.ts';

/** At the bar's storefront: two skewers to be picked up. */
export async function orderSkewers(
  api: CallApi,
  paidWith = 'dinheiro',
  cliente_nome = 'Lia Prado',
  fields: object = {},
): Promise<DeliveryOrderCreated> {
  // The order names its payment method by id, so the store's own list is asked first. A code that
  // isn't in it leaves the id undefined, and JSON drops the field.
  const { formas_pagamento } = await api<PublicDeliveryStore>('GET', '/delivery/publico/tamarindo');
  // The total is 2 × 1400 = 2800 cents. Fields given by the caller come last and win, so other
  // items need their own total.
  return api('POST', '/delivery/pedidos', {
    empresa_slug: 'tamarindo',
    tipo_entrega: 'retirar',
    cliente_nome,
    cliente_telefone: '(19) 99001-0199',
    cliente_cpf: '529.982.247-25',
    forma_pagamento_id: formas_pagamento.find(({ codigo }) => codigo === paidWith)?.id,
    itens: [{ produto_id: demoId('produto', `${bar} Espeto de Carne`), quantidade: 2, preco_unitario_centavos: 1400 }],
    total_centavos: 2800,
    ...fields,
  });
}
