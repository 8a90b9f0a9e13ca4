/*
 * Fills a demo company with categories, suppliers, bills and two recurring rules. The table at the
 * end gives due dates as distances from today, so the mix of overdue, near and later bills is the
 * same whenever the demo is filled. Each row passes through newBill, which sets the status by
 * date, and its special fields are laid over the result.
 */
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { fornecedores } from '../../products/records/cadastros.ts';
import { categorias } from '../../products/records/categorias.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { newBill } from '../bill-status.ts';
import { type ContaPagar, contasPagar } from '../records/contas-pagar.ts';
import { contasRecorrentes } from '../records/contas-recorrentes.ts';

/** Bills around today in every state, and two that come again by themselves. */
export function fillContas({ company, companyId }: DemoCompany): void {
  const today = todaySaoPaulo();
  const contact = { email: '', telefone: '', cnpj: '', vendedor: '', endereco: '', observacoes: '' };
  // The id follows from company and name, so a row can point to its category or supplier by name.
  // Categories and suppliers share this one space: no two may have the same name, and a row must
  // spell it exactly as in the lists below.
  const idOf = (name: string) => demoId('conta', `${companyId} ${name}`);
  for (const descricao of ['Aluguel', 'Energia e água', 'Manutenção', 'Impostos', 'Serviços']) {
    company.insert(categorias, {
      id: idOf(descricao),
      descricao,
      tipo: 'contas_pagar',
      url_imagem: null,
      ordem_delivery: null,
    });
  }
  for (const nome of ['Imobiliária Boa Vista', 'Companhia de Energia do Vale', 'Refrigeração Polar']) {
    company.insert(fornecedores, { ...contact, id: idOf(nome), nome });
  }

  for (const [descricao, valor, days, category, supplier, special] of bills) {
    const vencimento = addDays(today, days);
    // Two or three days ahead gives vencendo, five gives pendente, and a day in the past gives
    // vencida.
    const bill = newBill(
      {
        descricao,
        valor,
        vencimento,
        tipo: 'manual',
        tipo_conta: 'operacional',
        categoria_id: category ? idOf(category) : null,
        fornecedor_id: supplier ? idOf(supplier) : null,
        colaborador_id: null,
        observacoes: null,
      },
      today,
    );
    // The special fields come last so that they win: a paid row replaces the status found by date,
    // and fees replace the zeros of newBill.
    company.insert(contasPagar, { ...bill, ...special });
  }

  const rule = {
    tipo_conta: 'operacional',
    colaborador_id: null,
    observacoes: null,
    fim_data: null,
    dias_semana: null,
  };
  // gerada_ate lies one day before primeira_data, so today itself isn't marked as generated yet.
  company.insert(contasRecorrentes, {
    ...rule,
    descricao: 'Aluguel da loja',
    valor: 4200,
    categoria_id: idOf('Aluguel'),
    fornecedor_id: idOf('Imobiliária Boa Vista'),
    frequencia: 'mensal',
    dia: 31,
    primeira_data: today,
    gerada_ate: addDays(today, -1),
  });
  // dias_semana has to follow the spread of rule, which would otherwise set it back to null.
  company.insert(contasRecorrentes, {
    ...rule,
    descricao: 'Faxina semanal',
    valor: 180,
    categoria_id: idOf('Serviços'),
    fornecedor_id: null,
    frequencia: 'semanal',
    dia: 1,
    dias_semana: [6],
    primeira_data: today,
    gerada_ate: addDays(today, -1),
  });
}

/**
 * The optional places are filled by position: a row with special fields but no category or
 * supplier needs undefined in both.
 */
type Row = [
  descricao: string,
  valor: number,
  /** From today to the due date. */
  days: number,
  category?: string,
  supplier?: string,
  special?: Partial<ContaPagar>,
];

/**
 * Counted back from the moment this module loads. The status_em of newBill stays today, which does
 * no harm: ageBills passes over paid bills.
 */
const paid = (daysAgo: number): Partial<ContaPagar> => ({
  status: 'pago',
  data_pagamento: new Date(Date.now() - daysAgo * 24 * 60 * 60 * 1000).toISOString(),
});

/**
 * Amounts are in reais, not centavos; paidBills converts them. Of the paid rows it leaves out the
 * one of compra_mercadoria, and only the salary keeps its colaborador_id there.
 */
const bills: Row[] = [
  ['Conta de energia', 1284.37, 2, 'Energia e água', 'Companhia de Energia do Vale'],
  ['Conta de água', 312.9, 3, 'Energia e água'],
  ['Conserto da câmara fria', 890, -4, 'Manutenção', 'Refrigeração Polar', { juros: 8.9, multa: 17.8, desconto: 10 }],
  ['Internet e telefone', 249.9, -1, 'Serviços'],
  ['Simples Nacional', 3120.55, 8, 'Impostos'],
  ['Sacolas e bobinas', 416.2, 12, undefined, undefined, { tipo_conta: 'compra_mercadoria' }],
  ['Contador', 780, 5, 'Serviços'],
  ['Seguro da loja', 365, 15, 'Serviços'],
  ['Hortifruti da semana', 1540.8, -2, undefined, undefined, { ...paid(2), tipo_conta: 'compra_mercadoria' }],
  ['Dedetização', 320, -6, 'Manutenção', undefined, paid(5)],
  [
    'Salário da gerente',
    3200,
    -1,
    undefined,
    undefined,
    { ...paid(1), tipo_conta: 'salario_colaborador', colaborador_id: gerente },
  ],
  ['Gás de cozinha', 135, -9, 'Serviços', undefined, { ...paid(9), outros_encargos: 5 }],
];
