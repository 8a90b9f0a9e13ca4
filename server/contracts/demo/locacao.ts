import { contractAmounts } from '../../../src/renderer/contracts/amount-rules.ts';
import { contractCustomerSnapshot } from '../../../src/renderer/contracts/contrato-record.ts';
import {
  contractTemplateValues,
  fillContractTemplate,
} from '../../../src/renderer/contracts/text/contract-template-rules.ts';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import type { Records } from '../../frame/records.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { demoProduto } from '../../products/demo/shelves.ts';
import { produtos } from '../../products/records/produtos.ts';
import { demoCustomer, moveCash, timeOf } from '../../sales/demo/demo-sale.ts';
import { storeNoticeSettings } from '../../settings/notice-settings.ts';
import { ownCompany } from '../../settings/own-company.ts';
import { paymentFormsOf } from '../../settings/resources/pagamentos.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { hold, moveContract } from '../contract-moves.ts';
import { getContract } from '../contract-reader.ts';
import { createContract } from '../contract-saving.ts';
import { contratos } from '../records/contratos.ts';
import { modelosContrato } from '../records/modelos-contrato.ts';
import { demoModelo, RENTAL_MODEL, SERVICE_MODEL } from './modelos.ts';

interface DemoContract {
  customer: string;
  /** Days from today on which the pieces go and come back. */
  from: number;
  to: number;
  /** In reais, without the extra charges. */
  price: number;
  pieces?: readonly string[];
  extras?: readonly [descricao: string, valor: number][];
  discountPercent?: number;
  depositPercent?: number;
  /** How the rest is paid. */
  method?: string;
  instalments?: number;
  special?: 'atrasado' | 'cancelado' | 'servico';
}

/** Two months of parties: pieces that came back, that are out, and that are promised. */
const written: DemoContract[] = [
  { customer: 'Amanda Torres', from: -38, to: -35, price: 320, pieces: ['Vestido Longo Marsala M'], method: 'pix' },
  {
    customer: 'Caio Fontana',
    ...{ from: -34, to: -31, price: 280, depositPercent: 30 },
    pieces: ['Terno Slim Preto 48', 'Gravata-Borboleta Preta'],
  },
  { customer: 'Eduardo Pires', from: -31, to: -28, price: 260, pieces: ['Terno Azul-Marinho 52'], method: 'pix' },
  {
    customer: 'Débora Salles',
    ...{ from: -27, to: -24, price: 1600, depositPercent: 50, method: 'prazo', instalments: 2 },
    pieces: ['Vestido de Noiva Renda 40'],
    extras: [['Véu e grinalda', 180]],
  },
  { customer: 'João Batista Vidal', from: -24, to: -21, price: 240, pieces: ['Smoking Preto 50'], method: 'pix' },
  {
    customer: 'Íris Camargo',
    from: -20,
    to: -17,
    price: 340,
    pieces: ['Vestido Longo Esmeralda M'],
    depositPercent: 25,
  },
  {
    customer: 'Flávia Ramos',
    from: -17,
    to: -14,
    price: 300,
    pieces: ['Vestido Longo Esmeralda G'],
    special: 'cancelado',
  },
  {
    customer: 'Eduardo Pires',
    ...{ from: -13, to: -10, price: 420, discountPercent: 10 },
    pieces: ['Terno Slim Preto 50', 'Terno Infantil Cinza 8'],
  },
  {
    customer: 'Caio Fontana',
    ...{ from: -9, to: -5, price: 540, depositPercent: 20, method: 'prazo', instalments: 3, special: 'atrasado' },
    pieces: ['Smoking Preto 50', 'Gravata-Borboleta Preta', 'Sapato Social Preto 42'],
  },
  { customer: 'Amanda Torres', from: -7, to: -4, price: 330, pieces: ['Vestido Longo Marsala M'], method: 'pix' },
  {
    customer: 'Débora Salles',
    ...{ from: -6, to: 12, price: 780, depositPercent: 40, special: 'servico' },
    extras: [['Bordado em pedraria', 220]],
  },
  {
    customer: 'João Batista Vidal',
    ...{ from: -2, to: 1, price: 290, depositPercent: 30 },
    pieces: ['Terno Slim Preto 48', 'Colete Prata 48', 'Sapato Social Preto 41'],
  },
  {
    customer: 'Escola Pequeno Jardim Ltda',
    ...{ from: -1, to: 2, price: 900, discountPercent: 15, method: 'prazo', instalments: 2 },
    pieces: ['Terno Infantil Cinza 8', 'Terno Slim Preto 46', 'Terno Slim Preto 50'],
  },
  { customer: 'Íris Camargo', from: -1, to: 3, price: 340, pieces: ['Vestido Longo Esmeralda M'], method: 'pix' },
  { customer: 'Flávia Ramos', from: 1, to: 4, price: 310, pieces: ['Vestido Longo Esmeralda G'], depositPercent: 50 },
  {
    customer: 'Eduardo Pires',
    ...{ from: 2, to: 5, price: 270, depositPercent: 20 },
    pieces: ['Terno Azul-Marinho 52', 'Gravata-Borboleta Preta'],
  },
  {
    customer: 'Amanda Torres',
    ...{ from: 5, to: 8, price: 1350, depositPercent: 33.333, method: 'prazo', instalments: 4 },
    pieces: ['Vestido de Debutante Rosé 38'],
    extras: [['Tiara de cristais', 90]],
  },
  { customer: 'Caio Fontana', from: 7, to: 10, price: 280, pieces: ['Terno Azul-Marinho 48'], method: 'dinheiro' },
  {
    customer: 'João Batista Vidal',
    ...{ from: 9, to: 12, price: 560, discountPercent: 5, depositPercent: 30 },
    pieces: ['Terno Slim Preto 48', 'Terno Slim Preto 50'],
  },
  {
    customer: 'Débora Salles',
    ...{ from: 14, to: 17, price: 1700, depositPercent: 50, method: 'prazo', instalments: 3 },
    pieces: ['Vestido de Noiva Renda 40'],
  },
  { customer: 'Íris Camargo', from: 16, to: 30, price: 460, extras: [['Ajuste de ombros', 60]], special: 'servico' },
  { customer: 'Flávia Ramos', from: 21, to: 24, price: 320, pieces: ['Vestido Longo Marsala M'], depositPercent: 25 },
  { customer: 'Eduardo Pires', from: 28, to: 31, price: 520, pieces: ['Smoking Preto 50', 'Sapato Social Preto 42'] },
];

/** Each contract was written two weeks before its party, delivered on its first day and finished on its last. */
export function fillContratos({ store, companyId }: DemoCompany): void {
  const at = (daysAgo: number, hour: number) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, hour));
  storeNoticeSettings(at(60, 9).company, 'contrato', {
    ativo: true,
    avisar_antes_dias: [1, 3],
    mensagem_personalizada: null,
  });

  const steps = written.flatMap((contract) => stepsOf(contract));
  const days = new Set(steps.map(({ daysAgo }) => daysAgo));
  for (const day of [...days].sort((a, b) => b - a)) {
    moveCash(at(day, 9), 'abertura', 200);
    for (const [index, { take }] of steps.filter(({ daysAgo }) => daysAgo === day).entries()) {
      take(at(day, 10 + index / 4));
    }
    moveCash(at(day, 19), 'fechamento', 200);
  }
}

interface Step {
  daysAgo: number;
  take: (call: LoggedInCall) => void;
}

function stepsOf(contract: DemoContract): Step[] {
  const { from, to, special } = contract;
  let id = '';
  const move = (status: string) => (call: LoggedInCall) => {
    moveContract(call, getContract(call.company, id), { status });
  };
  const writing = (call: LoggedInCall) => {
    id = write(call, contract);
  };
  const steps: Step[] = [{ daysAgo: Math.max(1, 14 - from), take: writing }];
  const isRental = !special || special === 'atrasado';
  if (isRental && from < 0) steps.push({ daysAgo: -from, take: move('entregue') });
  if (!special && to < 0) steps.push({ daysAgo: -to, take: move('finalizado') });
  return steps;
}

function write(call: LoggedInCall, contract: DemoContract): string {
  const { company } = call;
  const { pieces = [], extras = [], price, discountPercent = 0, depositPercent = 0, instalments = 1 } = contract;
  const modelo = company.get(
    modelosContrato,
    demoModelo(company, contract.special === 'servico' ? SERVICE_MODEL : RENTAL_MODEL),
  );
  const itens = [...pieces.map((nome) => pieceLine(company, nome)), ...extras.map(extraLine)];
  const part = (percentual: number) => ({ tipo: 'percentual', percentual, centavos: 0 }) as const;
  const amounts = contractAmounts({
    baseCentavos: price * 100,
    itens,
    desconto: part(discountPercent),
    caucao: depositPercent > 0 ? part(depositPercent) : null,
  });
  const method = paymentMethod(company, contract.method ?? 'cartao_credito');
  const depositMethod = depositPercent > 0 ? paymentMethod(company, 'pix') : null;
  const cliente = company.get(clientes, demoCustomer(call, contract.customer));
  const body = {
    modelo_id: modelo.id,
    cliente_id: cliente.id,
    tipo: modelo.tipo,
    status: 'aberto',
    data_inicio: dayFromNow(contract.from),
    data_fim: dayFromNow(contract.to),
    data_vencimento: dayFromNow(contract.to),
    valor_subtotal_centavos: amounts.subtotalCentavos,
    valor_desconto_centavos: amounts.descontoCentavos,
    valor_caucao_centavos: amounts.caucaoCentavos,
    valor_total_centavos: amounts.totalCentavos,
    observacoes: contract.special === 'atrasado' ? 'Cliente avisou que devolve depois da viagem.' : null,
    itens,
    configuracoes_json: {
      forma_pagamento: method.nome,
      forma_pagamento_codigo: method.codigo,
      forma_pagamento_id: method.id,
      forma_pagamento_locacao: method.nome,
      forma_pagamento_locacao_codigo: method.codigo,
      forma_pagamento_locacao_id: method.id,
      forma_pagamento_caucao: depositMethod?.nome ?? null,
      forma_pagamento_caucao_codigo: depositMethod?.codigo ?? null,
      forma_pagamento_caucao_id: depositMethod?.id ?? null,
      parcelas: instalments,
      tipo_desconto: 'percentual',
      desconto_percentual: discountPercent,
      desconto_valor_centavos: null,
      tipo_caucao: 'percentual',
      caucao_percentual: depositPercent,
      caucao_valor_centavos: null,
      incluir_termo_responsabilidade: modelo.tipo === 'locacao',
    },
  } as const;
  const values = contractTemplateValues({
    empresa: { ...ownCompany(call), nome_fantasia: null, cnpj: ownCompany(call).cnpj ?? null },
    cliente: contractCustomerSnapshot(cliente),
    contrato: body,
    caucaoPercentual: depositPercent,
  });
  const texto_snapshot = fillContractTemplate(modelo.texto_template, values);
  const { id } = createContract(call, { ...body, texto_snapshot });
  // No screen cancels contracts, but old ones may be so.
  if (contract.special === 'cancelado') hold(company, company.update(contratos, id, { status: 'cancelado' }), null);
  return id;
}

function pieceLine(company: Records, nome: string) {
  const { id, cor, tamanho } = company.get(produtos, demoProduto(company, nome));
  const amounts = { valor_unitario_centavos: 0, valor_total_centavos: 0 };
  return {
    produto_id: id,
    produto_nome: nome,
    descricao: nome,
    quantidade: 1,
    ...amounts,
    cor,
    tamanho,
    observacoes: null,
  };
}

function extraLine([descricao, valor]: readonly [string, number]) {
  const amounts = { valor_unitario_centavos: valor * 100, valor_total_centavos: valor * 100 };
  const blank = { cor: null, tamanho: null, observacoes: null };
  return { produto_id: null, produto_nome: null, descricao, quantidade: 1, ...amounts, ...blank };
}

function paymentMethod(company: Records, code: string) {
  const method = paymentFormsOf(company).find(({ codigo }) => codigo === code);
  if (!method) throw new Error(`The demonstration has no payment method ${code}`);
  return method;
}

function dayFromNow(days: number): string {
  return addDays(todaySaoPaulo(), days);
}
