/*
 * Turns the purchases of comprasDoAno into sales with one payment each, and notes a stock move for
 * each article sold. Cash takings are summed per day along the way; once all purchases are
 * through, each day with sales gets an opening and a closing of the register.
 */
import { randomUUID } from 'node:crypto';
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { Records } from '../../frame/records.ts';
import { movimentosCaixa } from '../../sales/records/movimentos-caixa.ts';
import { newItemVenda, newVenda, type PagamentoVenda, vendas } from '../../sales/records/vendas.ts';
import { receivableState } from '../../sales/sale-payments.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { noteStockMove } from '../../stock/stock-moves.ts';
import { type Compra, comprasDoAno } from './compras.ts';

/** A year of sales, with the register opened each morning and closed each evening. */
export function fillVendas(company: Records): void {
  let numero_venda = 0;
  const cashByDay = new Map<string, number>();
  for (const compra of comprasDoAno(company)) {
    const { criado_em, cliente } = compra;
    const itens = compra.itens.map(soldItem);
    const total_centavos = itens.reduce((total, item) => total + item.total_centavos, 0);
    const pagamentos = [paymentOf(compra, total_centavos)];
    numero_venda += 1;
    const seller = { usuario_id: demoOwner, responsavel_venda_id: gerente };
    const recebimento = receivableState(pagamentos);
    const sale = { numero_venda, ...seller, cliente_id: cliente?.id ?? null, total_centavos, itens, pagamentos };
    // A paid credit sale last changed on the day of payment; an open one has pago_em null and
    // keeps its time of purchase.
    const atualizado_em = pagamentos[0]?.pago_em ?? criado_em;
    // Both times stand after the fields of newVenda, so that these past ones win.
    company.insert(vendas, { ...newVenda({ ...sale, recebimento }), criado_em, atualizado_em });

    const motivo = `Venda ID: ${numero_venda}`;
    for (const { produto, quantidade } of compra.itens) {
      const move = { produto_id: produto.id, tipo: 'saida', quantidade, motivo, criado_em } as const;
      const amounts = {
        custo_unitario_centavos: toCentavos(produto.custo),
        valor_unitario_centavos: toCentavos(produto.preco),
      };
      noteStockMove(company, { ownerId: demoOwner }, { ...move, ...amounts });
    }
    // The UTC date is also the date in Brazil here: purchases fall between 07:00 and 20:20 at
    // -03:00, which is 10:00 to 23:20 UTC.
    const day = criado_em.slice(0, 10);
    const cash = compra.metodo === 'dinheiro' ? total_centavos : 0;
    // Other methods add 0, so that a day without cash still gets its register entries.
    cashByDay.set(day, (cashByDay.get(day) ?? 0) + cash);
  }
  for (const [day, cash] of cashByDay) keepRegister(company, day, cash);
}

function soldItem({ produto, quantidade }: Compra['itens'][number]) {
  // Converted before multiplying, so the total is a multiple of the unit price: 589 * 3 = 1767.
  const valor_unitario_centavos = toCentavos(produto.preco);
  return newItemVenda({
    id: randomUUID(),
    produto_id: produto.id,
    descricao: produto.nome,
    quantidade,
    valor_unitario_centavos,
    total_centavos: valor_unitario_centavos * quantidade,
    custo_centavos: toCentavos(produto.custo) * quantidade,
  });
}

/** Who buys on credit pays at the end of the term; a few still owe from earlier months. */
function paymentOf({ criado_em, cliente, metodo }: Compra, valor_centavos: number): PagamentoVenda {
  const onCredit = metodo === 'prazo';
  const due = new Date(Date.parse(criado_em) + (cliente?.prazo_vencimento ?? 30) * DAY);
  // The total decides instead of chance: on credit, 1475 is a multiple of 25 and stays unpaid,
  // 1476 gets paid once due.
  const forgets = valor_centavos % 25 === 0;
  // Measured against the real clock: with a term of 30 days, a purchase of 40 days ago was paid 10
  // days ago and one of 20 days ago is still open.
  const isPaid = !onCredit || (due < new Date() && !forgets);
  const pago_em = onCredit ? due.toISOString() : criado_em;
  const paid = { id: randomUUID(), status: 'aprovado', observacoes: null, criado_em: pago_em } as const;
  const open = { id: randomUUID(), status: 'pendente', observacoes: null, criado_em } as const;
  // The statuses keep the order of events: pendente, then aprovado for credit that was paid;
  // pendente alone while it is open; aprovado alone for other methods. Interest, fine and grace
  // days equal those in lojaGrandeBusiness.
  return {
    id: randomUUID(),
    metodo,
    valor_centavos,
    recebido_centavos: isPaid ? valor_centavos : 0,
    troco_centavos: 0,
    parcelas: 1,
    taxa_centavos: 0,
    provedor: null,
    externo_id: null,
    pago_em: isPaid ? pago_em : null,
    prazo_pagamento: onCredit ? todaySaoPaulo(due) : null,
    juros_dia_percentual: onCredit ? 0.033 : 0,
    multa_percentual: onCredit ? 2 : 0,
    dias_carencia: onCredit ? 3 : 0,
    juros_centavos: 0,
    multa_centavos: 0,
    metadados: {},
    criado_em,
    statuses: [...(onCredit ? [open] : []), ...(isPaid ? [paid] : [])],
  };
}

function keepRegister(company: Records, day: string, cashCentavos: number): void {
  const change = 200;
  const shared = { usuario_id: demoOwner, responsavel_criacao_id: gerente, colaborador_id: null, observacoes: null };
  // 06:50 and 20:40 enclose the day's purchases, which end by 20:20.
  const at = (time: string) => new Date(`${day}T${time}-03:00`).toISOString();
  const opening = { tipo: 'abertura', modo_caixa: 'empresa', valor: change, criado_em: at('06:50:00') } as const;
  company.insert(movimentosCaixa, { ...shared, ...opening });
  // In reais, while the takings come in centavos: 35,000 of them close the day at 200 + 350 = 550.
  const valor = change + cashCentavos / 100;
  company.insert(movimentosCaixa, { ...shared, tipo: 'fechamento', valor, criado_em: at('20:40:00') });
}

const DAY = 24 * 60 * 60 * 1000;
