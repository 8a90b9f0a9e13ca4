/*
 * Serves a company's discount coupons: listing, creating, changing and deleting. A body for
 * creating or changing passes through one check that cleans it and builds the full record to
 * store, so what the form leaves out gets a default. The number of uses is not a field of the
 * form; it is counted anew for the coupons sent back.
 */
import type { DeliveryCouponPayload } from '../../../src/renderer/delivery/panel/coupons/delivery-coupon-record.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { couponUses } from '../coupons.ts';
import { type CupomDelivery, cuponsDelivery } from '../records/cupons-delivery.ts';

export const deliveryCuponsResource: Resource = ({ routes }) => {
  routes.get('/delivery/cupons', ({ company }) =>
    company.list(cuponsDelivery, { sort: 'nome' }).map((cupom) => withUses(company, cupom)),
  );

  routes.withBody<DeliveryCouponPayload>().post('/delivery/cupons', ({ caller, company, body }) => {
    caller.demandPermission('delivery:listar');
    return withUses(company, company.insert(cuponsDelivery, checkedCoupon(company, body)));
  });

  routes.withBody<DeliveryCouponPayload>().patch('/delivery/cupons/:id', ({ caller, company, params, body }) => {
    caller.demandPermission('delivery:listar');
    const { id } = company.get(cuponsDelivery, params.id);
    return withUses(company, company.update(cuponsDelivery, id, checkedCoupon(company, body, id)));
  });

  routes.delete('/delivery/cupons/:id', ({ caller, company, params }) => {
    caller.demandPermission('delivery:listar');
    company.remove(cuponsDelivery, params.id);
  });
};

function withUses(company: Records, cupom: CupomDelivery) {
  return { ...cupom, total_usos: couponUses(company, cupom) };
}

/**
 * With ownId the coupon is being changed, so finding its own code again is no clash. Without it, a
 * coupon that has the code already is a conflict.
 */
function checkedCoupon(company: Records, form: DeliveryCouponPayload, ownId?: string): DeliveryCouponPayload {
  const nome = String(form.nome ?? '').trim();
  // Codes are compared and stored in capitals without outer spaces, so ' frete7 ' clashes with
  // 'FRETE7'.
  const codigo = String(form.codigo ?? '')
    .trim()
    .toUpperCase();
  if (!nome || !codigo) throw invalid('Informe o nome e o código do cupom.');
  const namesake = company.list(cuponsDelivery).find((known) => known.codigo === codigo);
  if (namesake && namesake.id !== ownId) {
    throw new Refusal(409, 'CUPOM_EXISTENTE', `Já existe um cupom com o código ${codigo}.`);
  }
  const isPercentage = form.tipo_desconto === 'percentual';
  const discount = isPercentage ? form.percentual_desconto : form.valor_desconto_centavos;
  // Written as a negation so that undefined and NaN fail too. A percentage of 100 passes, 100.5
  // does not; a fixed amount has no upper bound here.
  if (!(discount > 0) || (isPercentage && discount > 100)) throw invalid('Informe um desconto válido.');
  const { validade_inicio = null, validade_fim = null } = form;
  if (validade_inicio && validade_fim && validade_fim < validade_inicio) {
    throw invalid('A validade termina antes de começar.');
  }
  // The amount of the kind not chosen is stored as 0, so a coupon switched from fixed to
  // percentage keeps no old value. A limite_uso of 0 is kept as 0, since ?? replaces just null and
  // undefined.
  return {
    nome,
    codigo,
    tipo_desconto: isPercentage ? 'percentual' : 'valor_fixo',
    valor_desconto_centavos: isPercentage ? 0 : form.valor_desconto_centavos,
    percentual_desconto: isPercentage ? form.percentual_desconto : 0,
    valor_minimo_pedido_centavos: form.valor_minimo_pedido_centavos || 0,
    limite_uso: form.limite_uso ?? null,
    validade_inicio,
    validade_fim,
    ativo: Boolean(form.ativo),
  };
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
