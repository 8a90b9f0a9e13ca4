import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoId } from '../../demo/demo-id.ts';
import { bar } from '../../demo/empresas.ts';
import type { Records } from '../../frame/records.ts';
import type { Store } from '../../frame/store.ts';
import { produtos } from '../../products/records/produtos.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { withExtras } from '../comanda-bill.ts';
import { closeComandas } from '../comanda-closing.ts';
import { openComanda } from '../comanda-opening.ts';
import { orderItem } from '../comanda-order.ts';
import { movePreparation, prepareItems } from '../preparation.ts';
import { type Comanda, comandas } from '../records/comandas.ts';
import { comandaSettings, comandasConfiguracoes } from '../records/comandas-configuracoes.ts';
import { type Mesa, mesas } from '../records/mesas.ts';

/** What a table asked for, and how far the kitchen is with it. */
type Order = [nome: string, quantidade: number, step?: 'preparando' | 'pronto' | 'entregue'];

interface Guests {
  mesa: number | null;
  cliente_nome: string | null;
  minutesAgo: number;
  cartao_codigo?: string;
  orders: Order[];
}

const seated: Guests[] = [
  {
    mesa: 3,
    cliente_nome: 'Marina',
    minutesAgo: 95,
    orders: [
      ['Cerveja Pilsen 600 ml', 3],
      ['Bolinho de Mandioca', 1, 'entregue'],
      ['Picadinho da Casa', 2, 'preparando'],
    ],
  },
  {
    mesa: 5,
    cliente_nome: null,
    minutesAgo: 40,
    orders: [
      ['Chope 300 ml', 4, 'pronto'],
      ['Isca de Peixe', 1],
    ],
  },
  { mesa: 5, cliente_nome: 'Seu Osvaldo', minutesAgo: 35, orders: [['Caipirinha de Limão', 1, 'entregue']] },
  {
    mesa: 9,
    cliente_nome: 'Aniversário da Lu',
    minutesAgo: 20,
    orders: [
      ['Espeto de Carne', 6],
      ['Espeto de Queijo Coalho', 4],
      ['Refrigerante Lata 350 ml', 5],
    ],
  },
  { mesa: null, cliente_nome: 'Balcão', minutesAgo: 10, cartao_codigo: 'TAM-0007', orders: [['Suco de Caju', 1]] },
];

/** One of them has paid her share and left. */
const splittingTheBill: Guests = {
  mesa: 13,
  cliente_nome: 'Turma do Vôlei',
  minutesAgo: 130,
  orders: [
    ['Cerveja Pilsen 600 ml', 6],
    ['Batata Frita com Queijo', 1, 'entregue'],
  ],
};

const unavailable: Record<number, Mesa['status']> = { 14: 'reservada', 15: 'manutencao' };

export function fillMesas({ company }: DemoCompany): void {
  for (let numero = 1; numero <= 15; numero++) {
    const outside = numero > 8;
    company.insert(mesas, {
      id: demoId('mesa', `${numero}`),
      numero: `${numero}`,
      nome: outside ? `Varanda ${numero - 8}` : `Salão ${numero}`,
      capacidade: outside ? 6 : 4,
      status: unavailable[numero] ?? 'livre',
      ativo: true,
      codigo_acesso: `${4100 + numero * 7}`,
    });
  }
}

/** An evening at the bar: tables that are eating, and some that have left. */
export function fillComandas({ store, company }: DemoCompany): void {
  company.update(comandasConfiguracoes, comandaSettings(company).id, {
    habilitar_taxa_servico: true,
    habilitar_couvert: true,
    couvert_valor_centavos: 900,
    pedidos_digital_habilitado: true,
    mostrar_status_pedido_cliente: true,
  });
  for (const { mesa, cliente_nome, minutesAgo } of seated.slice(0, 4)) {
    const gone = { mesa, cliente_nome, minutesAgo: minutesAgo + DAY_IN_MINUTES, orders: [lastNight] };
    const comanda = seat(store, gone);
    const call = callAt(store, gone.minutesAgo - 75);
    const total = Math.round(toCentavos(2 * 52) * 1.1);
    const pagamentos = [{ metodo: 'cartao_credito', valor_centavos: total }];
    const adicionais = {
      aplicar_couvert: false,
      quantidade_pessoas: 1,
      aplicar_taxa_servico: true,
      desconto_centavos: 0,
    };
    closeComandas(call, [comanda], { pagamentos, adicionais });
  }
  for (const guests of seated) seat(store, guests);
  payShare(company, seat(store, splittingTheBill), 'Helena', 5000);
}

const lastNight: Order = ['Picadinho da Casa', 2, 'entregue'];

const DAY_IN_MINUTES = 24 * 60;

function seat(store: Store, { mesa, cliente_nome, minutesAgo, cartao_codigo, orders }: Guests): Comanda {
  const call = callAt(store, minutesAgo);
  const mesa_id = mesa && demoId('mesa', `${mesa}`);
  const comanda = openComanda(call, { mesa_id: mesa_id || null, cliente_nome, cartao_codigo: cartao_codigo ?? null });
  for (const [descricao, quantidade, step] of orders) {
    const produto_id = demoId('produto', `${bar} ${descricao}`);
    const valor_unitario_centavos = toCentavos(call.company.get(produtos, produto_id).preco);
    const line = { produto_id, descricao, quantidade, valor_unitario_centavos, brinde: false };
    const item = orderItem(call, comanda, { ...line, lote_pedido_id: randomUUID() });
    const units = prepareItems(call, comanda, [item]);
    if (step) for (const { id } of units) movePreparation(call, id, step);
  }
  return comanda;
}

function payShare(company: Records, comanda: Comanda, participante: string, valor_centavos: number): void {
  const share = { id: randomUUID(), metodo: 'pix', valor_centavos, recebido_centavos: valor_centavos, participante };
  const [billed] = withExtras(company, [comanda], { aplicar_taxa_servico: true });
  company.update(comandas, comanda.id, { ...billed, pagamentos_parciais: [share] });
}

function callAt(store: Store, minutesAgo: number) {
  return demoCall(store, bar, gerente, new Date(Date.now() - minutesAgo * 60 * 1000));
}
