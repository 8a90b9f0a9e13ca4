/*
 * Turns short descriptions of demonstration sales into complete payloads for `sellAtCounter`, so
 * that a script gives little more than names, quantities and payment methods. Prices and ids come
 * from the company's own products and services, which therefore have to be stored first. The call
 * that is passed in carries the company, the user and the moment; `timeOf` gives such moments
 * relative to today.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { roundCentavos, toCentavos } from '../../../src/renderer/data/money.ts';
import type { VendaPayloadItem } from '../../../src/renderer/sale/venda-payload-record.ts';
import type { MovimentoCaixa } from '../../../src/renderer/sales/caixa-record.ts';
import { demoId } from '../../demo/demo-id.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';
import { servicos } from '../../products/records/servicos.ts';
import { movimentosCaixa } from '../records/movimentos-caixa.ts';
import type { Venda } from '../records/vendas.ts';
import { sellAtCounter } from '../sale-recording.ts';

interface DemoSale {
  /** Quantities by the names of products and services. */
  basket: Record<string, number>;
  /** They share the total equally. */
  methods: readonly string[];
  customer?: string;
  /** In reais, in place of what the shop usually asks. */
  prices?: Record<string, number>;
  /** Of the payments on credit, in the order of the methods. */
  dueDays?: readonly string[];
}

export function sellByName(call: LoggedInCall, { basket, methods, customer, prices, dueDays }: DemoSale): Venda {
  // Each entry becomes one line, so an article can't stand twice in a basket. Prices are looked up
  // by the same name as quantities.
  const items = Object.entries(basket).map(([nome, quantidade]) => soldLine(call, nome, quantidade, prices?.[nome]));
  const total = items.reduce((sum, { total_centavos }) => sum + total_centavos, 0);
  // Rounding the running total instead of each share keeps the sum of the payments equal to the
  // total: 1000 centavos over three methods run up to 333, 667 and 1000, which gives payments of
  // 333, 334 and 333.
  const paidUpTo = (count: number) => Math.round((total * count) / methods.length);
  return sellAtCounter(call, {
    total: total / 100,
    usuario_id: call.caller.ownerId,
    empresa_id: call.company.companyId,
    cliente_id: customer ? demoCustomer(call, customer) : null,
    items,
    pagamentos: methods.map((metodo, index) => ({
      metodo,
      valor_centavos: paidUpTo(index + 1) - paidUpTo(index),
      troco_centavos: 0,
      prazo_pagamento: dueDays?.[index],
    })),
    criado_em_offline: call.now,
  });
}

/**
 * Nothing is looked up here: the id is computed from company and name, so a misspelt name isn't
 * noticed at this point.
 */
export function demoCustomer({ company }: LoggedInCall, nome: string): string {
  return demoId('cliente', `${company.companyId} ${nome}`);
}

export function moveCash(
  { caller, company }: LoggedInCall,
  tipo: MovimentoCaixa['tipo'],
  valor: number,
  observacoes: string | null = null,
): void {
  // `valor` is in reais, so callers that add up centavos divide by 100 first. For a `tipo` other
  // than 'abertura' the spread of `false` adds nothing, which leaves `modo_caixa` out.
  company.insert(movimentosCaixa, {
    tipo,
    valor,
    observacoes,
    usuario_id: caller.ownerId,
    responsavel_criacao_id: caller.account.id,
    colaborador_id: null,
    continuar_uso_date: null,
    ...(tipo === 'abertura' && { modo_caixa: 'empresa' }),
  });
}

/**
 * A negative `daysAgo` lies ahead, as due days do, and `hour` may have a fraction: 16.5 is 16:30.
 * Midnight is written with the offset -03:00, so the server's own time zone doesn't matter.
 */
export function timeOf(daysAgo: number, hour: number): Date {
  const day = todaySaoPaulo(new Date(Date.now() - daysAgo * 24 * 60 * 60 * 1000));
  return new Date(Date.parse(`${day}T00:00:00-03:00`) + hour * 60 * 60 * 1000);
}

function soldLine({ company }: LoggedInCall, nome: string, quantidade: number, price?: number): VendaPayloadItem {
  const [produto] = company.list(produtos, { where: { nome } });
  const [servico] = company.list(servicos, { where: { nome } });
  // A given price wins over the stored one, and a product wins over a service of the same name.
  const preco = price ?? (produto ?? servico)?.preco;
  // Compared with `undefined` so that a price of zero still sells.
  if (preco === undefined) throw new Error(`The demonstration doesn't sell ${nome}`);
  const total_centavos = roundCentavos(toCentavos(preco) * quantidade);
  return {
    tipo: produto ? 'produto' : 'servico',
    produto_id: produto?.id ?? null,
    servico_id: servico?.id ?? null,
    codigo_tributacao_nacional: servico?.codigo_tributacao_nacional,
    descricao: nome,
    quantidade,
    valor_unitario: preco,
    total: total_centavos / 100,
    valor_unitario_centavos: toCentavos(preco),
    total_centavos,
    observacao: null,
    componentes: null,
  };
}
