/*
 * Gathers in one answer what the storefront shows of a shop: its address and pictures, delivery
 * settings, menu, ways to pay and opening hours. The payment methods are read once and then
 * divided, so that each of them is offered either on the site or on delivery, never in both lists.
 */
import { diasDaSemana, horariosFuncionamento } from '../settings/records/horarios-funcionamento.ts';
import { deliveryMenu } from './delivery-menu.ts';
import { isTakingOrders, type Loja } from './loja.ts';
import { deliveryPaymentMethods } from './payment-methods.ts';

/** The store with its menu, as anyone reads it. */
export function publicStore(loja: Loja) {
  const { empresa, company, settings } = loja;
  const methods = deliveryPaymentMethods(company);
  // Methods whose gateway is not ready were already dropped by deliveryPaymentMethods, so one
  // entry here is enough to switch online payment on.
  const online = methods.filter(({ usa_gateway }) => usa_gateway);
  const onAccount = methods.filter(({ codigo }) => codigo === 'prazo');
  // Keyed by weekday, so that the answer follows the order of diasDaSemana and not that of the
  // stored rows.
  const hours = new Map(company.list(horariosFuncionamento).map((row) => [row.dia_semana, row]));
  return {
    empresa: {
      nome: empresa.nome_fantasia || empresa.nome,
      url_logo: empresa.url_logo || null,
      url_capa: settings.url_capa,
      endereco: empresa.endereco,
      bairro: empresa.bairro,
      cep: empresa.cep,
      cidade: empresa.cidade,
      estado: empresa.estado,
    },
    configuracoes: {
      aberto: isTakingOrders(loja),
      tempo_preparacao_minutos: settings.tempo_preparacao_minutos,
      tempo_entrega_minutos: settings.tempo_entrega_minutos,
      taxa_entrega_fixa_centavos: settings.taxa_entrega_fixa_centavos,
      aceitar_agendamento: settings.aceitar_agendamento,
      liberar_pagamento_online: online.length > 0,
      cartao_online_ativo: online.some(({ codigo }) => codigo.startsWith('cartao_')),
      taxa_cliente_pix_online_centavos: settings.taxa_cliente_pix_online_centavos,
      taxa_cliente_cartao_credito_online_centavos: settings.taxa_cliente_cartao_credito_online_centavos,
      taxa_cliente_cartao_debito_online_centavos: settings.taxa_cliente_cartao_debito_online_centavos,
    },
    ...deliveryMenu(loja),
    formas_pagamento: methods,
    // Buying on account is agreed on the site too: the storefront knows for whom.
    formas_pagamento_app: [...online, ...onAccount],
    formas_pagamento_entrega: methods.filter((method) => !online.includes(method) && !onAccount.includes(method)),
    horarios_funcionamento: diasDaSemana.flatMap((dia) => {
      // A day without a row is left out, which is not the same as a day marked as closed.
      const row = hours.get(dia);
      return row ? [{ dia_semana: dia, abertura: row.abertura, fechamento: row.fechamento, fechado: row.fechado }] : [];
    }),
  };
}
