/*
 * Fills the demo bar's delivery: settings, online payment methods, menu, coupons and a regular
 * customer with past orders. openDelivery runs the steps, and their order matters, because the
 * regular's orders are made through the same makeOrder as real ones and need settings and menu in
 * place. Products are addressed by name throughout, so the names here have to match those the
 * product demo has created.
 */
import { moveCredit } from '../../customers/customer-credit.ts';
import { type Cliente, clientes } from '../../customers/records/clientes.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { hashPassword } from '../../frame/password.ts';
import type { Records } from '../../frame/records.ts';
import { offer } from '../../products/demo/catalogo.ts';
import { addPicture, illustrate } from '../../products/demo/pictures.ts';
import { addProducts, demoProduto } from '../../products/demo/shelves.ts';
import { combos } from '../../products/records/combos.ts';
import { produtos } from '../../products/records/produtos.ts';
import { formasPagamento, formasPagamentoEmpresa } from '../../settings/records/formas-pagamento.ts';
import { setPassword } from '../customer-accounts.ts';
import { lojaOf } from '../loja.ts';
import { makeOrder } from '../order-making.ts';
import { configuracoesDelivery, deliverySettings } from '../records/configuracoes-delivery.ts';
import { type CupomDelivery, cuponsDelivery } from '../records/cupons-delivery.ts';
import { bringTo, demoOrder } from './demo-order.ts';

/**
 * Used to date the regular's credit and orders back from the moment the demo is made.
 */
const DAY = 24 * 60 * 60 * 1000;

/** The bar sells at http://localhost:3000/sistema/delivery/tamarindo. */
export function openDelivery(business: DemoCompany): void {
  const { company } = business;
  // With a radius set, demandWithinArea takes only addresses in the store's own city, which is the
  // city demoOrder fills in.
  company.update(configuracoesDelivery, deliverySettings(company).id, {
    link_delivery: 'tamarindo',
    taxa_entrega_fixa_centavos: 700,
    raio_entrega_km: 8,
    tempo_preparacao_minutos: 25,
    tempo_entrega_minutos: 40,
    aceitar_agendamento: true,
    url_capa: addPicture(company, 'shelf', '#8a3b1e', 'capa'),
    taxa_cliente_cartao_credito_online_centavos: 149,
  });
  for (const code of ['cartao_credito_online', 'cartao_debito_online']) {
    // The company's row points at the shared payment method by id, so the code is looked up first.
    const forma_pagamento_id = String(formasPagamento.find(({ codigo }) => codigo === code)?.id);
    const fee = { taxa_mensal: null, taxa_mensal_tipo: 'percentual' } as const;
    company.insert(formasPagamentoEmpresa, { forma_pagamento_id, ativo: true, ...fee });
  }
  // Has to come before signUpRegular: demoOrder finds its products on the delivery menu.
  dressMenu(company);
  // The coupon is spread last, so what it states wins over the defaults.
  for (const coupon of coupons) company.insert(cuponsDelivery, { ...withoutLimits, ...coupon });
  signUpRegular(business);
}

/**
 * Gives existing products their descriptions, one promotional price and pictures, opens the combos
 * to delivery and adds a dish with sizes.
 */
function dressMenu(company: Records): void {
  for (const [nome, descricao] of Object.entries(descriptions)) {
    company.update(produtos, demoProduto(company, nome), { descricao });
  }
  // Product prices are in reais here, unlike the centavos of settings and coupons.
  company.update(produtos, demoProduto(company, 'Salada do Quintal'), { preco_promocional: 23.9 });
  // deliveryMenu lists only combos with this flag.
  for (const { id } of company.list(combos)) {
    company.update(combos, id, { delivery: true, descricao: 'Um espeto de carne e um chope de 300 ml.' });
  }

  // Ordered through delivery, where the flag puts it on the menu, but kept off the digital tab.
  const lunch = { tipo_produto: 'comida', gera_preparo: true, delivery: true, visivel_comanda_digital: false } as const;
  addProducts(company, { Pratos: [['Marmita da Casa', 9, 0, 40, lunch]] }, 2100);
  // The sizes are attached by the product's name, so the product has to be added first.
  offer(company, ['Marmita da Casa'], { nome: 'Tamanho', tipo_calculo: 'soma' }, 1, [
    ['Pequena', 2200],
    ['Média', 2800],
    ['Grande', 3400],
  ]);

  // Each picture is drawn from a shape and a colour and belongs to the product of that name.
  illustrate(company, 'Picadinho da Casa', 'bowl', ['#8a3b1e']);
  illustrate(company, 'Moqueca de Banana', 'bowl', ['#d08a1d']);
  illustrate(company, 'Salada do Quintal', 'bowl', ['#3f7d3a']);
  illustrate(company, 'Espeto de Carne', 'skewer', ['#8a3b1e']);
  illustrate(company, 'Espeto de Frango', 'skewer', ['#d9a441']);
  illustrate(company, 'Pizza Meio a Meio', 'pizza', ['#c8502f']);
  illustrate(company, 'Caipirinha de Limão', 'glass', ['#8fb339']);
  illustrate(company, 'Suco de Caju', 'glass', ['#e0a030']);
  illustrate(company, 'Cerveja Pilsen 600 ml', 'bottle', ['#6b4423']);
}

/**
 * The keys are looked up as product names, so a renamed product needs its key changed too.
 */
const descriptions = {
  'Picadinho da Casa': 'Carne na ponta da faca, ovo mole, couve e farofa de banana.',
  'Moqueca de Banana': 'Banana-da-terra no leite de coco, com arroz e pirão.',
  'Salada do Quintal': 'Folhas do dia, tomate, manga e castanhas.',
  'Bolinho de Mandioca': 'Seis unidades recheadas com carne-seca.',
  'Pizza Meio a Meio': 'Massa de fermentação lenta, oito fatias e dois sabores.',
  'Caipirinha de Limão': 'Cachaça mineira e limão-taiti, para maiores de 18 anos.',
};

/**
 * What a coupon has unless it says otherwise: no minimum, no limit of uses and no dates. Both
 * kinds of discount start at 0, and discountOf reads only the one that fits tipo_desconto.
 */
const withoutLimits = {
  valor_desconto_centavos: 0,
  percentual_desconto: 0,
  valor_minimo_pedido_centavos: 0,
  limite_uso: null,
  validade_inicio: null,
  validade_fim: null,
  ativo: true,
};

/**
 * The type demands name, code and kind from each coupon and leaves the rest to withoutLimits.
 * TAMARINDO10 takes 500 off a subtotal of 5000 and is refused at 3900, below its minimum of 4000.
 * FRETE7 takes off 700, as much as the fixed delivery fee, but from the items.
 */
const coupons: (Pick<CupomDelivery, 'nome' | 'codigo' | 'tipo_desconto'> & Partial<CupomDelivery>)[] = [
  {
    nome: 'Dez por cento',
    codigo: 'TAMARINDO10',
    tipo_desconto: 'percentual',
    percentual_desconto: 10,
    valor_minimo_pedido_centavos: 4000,
  },
  { nome: 'Entrega por nossa conta', codigo: 'FRETE7', tipo_desconto: 'valor_fixo', valor_desconto_centavos: 700 },
  {
    nome: 'Semana de abertura',
    codigo: 'ABERTURA',
    tipo_desconto: 'valor_fixo',
    valor_desconto_centavos: 1500,
    validade_fim: '2025-03-09T23:59',
  },
];

/** Débora has an account with credit, may buy on account, and has ordered before. */
function signUpRegular({ store, company, companyId }: DemoCompany): void {
  const id = demoId('cliente', `${companyId} Débora Salles`);
  const changes = { cliente_delivery: true, permitir_fiado_links_publicos: true };
  // Read after openDelivery has changed the settings, which makeOrder and demoOrder take from it.
  const loja = lojaOf(store, companyId);
  const debora: Cliente = company.update(clientes, id, changes);
  // setPassword stores what it is given, so the hashing happens here.
  setPassword(company, id, hashPassword('demo1234'));
  // 10,000 centavos, which is R$ 100,00.
  const load = { cliente_id: id, tipo: 'recarga', valor_centavos: 10_000, forma_pagamento: 'pix' } as const;
  const move = { ...load, descricao: 'Crédito para o delivery', venda_id: null };
  // Records the credit as of 20 days ago, before the oldest order of 16 days ago.
  const loaded = company.asOf(new Date(Date.now() - 20 * DAY).toISOString());
  moveCredit(loaded, { ownerId: loja.empresa.usuario_id, author: {} }, move);

  // Oldest first, so the orders are created in the sequence of their dates. A name missing from
  // the menu would leave its line out without an error.
  for (const [daysAgo, basket] of [
    [16, { 'Espeto de Carne': 3, 'Cerveja Pilsen 600 ml': 2 }],
    [9, { 'Pizza Meio a Meio': 1, 'Refrigerante Lata 350 ml': 2 }],
    [3, { 'Picadinho da Casa': 2, 'Suco de Caju': 1 }],
  ] as const) {
    const placed = new Date(Date.now() - daysAgo * DAY);
    // The customer is passed to makeOrder as the signed-in one, which the neighbours of the
    // evening demo are not. Going as far as 'entregue' also records the sale.
    bringTo('entregue', store, makeOrder(loja, demoOrder(loja, basket, debora), debora, placed));
  }
}
