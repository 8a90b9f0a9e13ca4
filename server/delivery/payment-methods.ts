import type { Records } from '../frame/records.ts';
import { paymentFormsOf } from '../settings/resources/pagamentos.ts';

/** Makes no sense at a distance; credit has an entry of its own in the storefront. */
const COUNTER_ONLY = ['pre_pago', 'pagamento_misto', 'financiamento'];

export type DeliveryPaymentMethod = ReturnType<typeof deliveryPaymentMethods>[number];

/** Online methods only while the gateway is ready for the company. */
export function deliveryPaymentMethods(company: Records) {
  return paymentFormsOf(company)
    .filter(({ codigo, ativo, usa_gateway, gateway_online_pronto }) => {
      return ativo && !COUNTER_ONLY.includes(codigo) && (!usa_gateway || gateway_online_pronto);
    })
    .map(({ id, nome, codigo, icon_classe, usa_gateway, ativo_online }) => {
      // The descriptions speak to cashiers.
      const method = { id, nome, descricao: '', codigo, icon_classe, usa_gateway, ativo_online };
      return usa_gateway ? { ...method, online_disponivel: true } : method;
    });
}
