import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { OrcamentoStatus } from '../../../src/renderer/quotes/orcamento-record.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoId } from '../../demo/demo-id.ts';
import { produtos } from '../../products/records/produtos.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { createQuote } from '../quote-form.ts';
import { orcamentos } from '../records/orcamentos.ts';

interface Quote {
  cliente: string;
  daysAgo: number;
  status?: OrcamentoStatus;
  desconto_geral_centavos?: number;
  itens: [produto: string, quantidade: number][];
}

const quotes: Quote[] = [
  {
    cliente: 'Escola Pequeno Jardim Ltda',
    daysAgo: 25,
    status: 'rejeitado',
    itens: [['Papel Higiênico, 12 rolos', 20]],
  },
  {
    cliente: 'Escola Pequeno Jardim Ltda',
    daysAgo: 6,
    status: 'entregue',
    desconto_geral_centavos: 5000,
    itens: [
      ['Leite Integral 1 L', 60],
      ['Biscoito de Polvilho 200 g', 25],
      ['Suco de Uva Integral 1 L', 12],
    ],
  },
  {
    cliente: 'João Batista Vidal',
    daysAgo: 1,
    itens: [
      ['Cerveja Pilsen Lata 350 ml', 96],
      ['Refrigerante de Guaraná 2 L', 10],
    ],
  },
];

export function fillOrcamentos({ store, companyId }: DemoCompany): void {
  for (const { cliente, daysAgo, status, itens, desconto_geral_centavos = 0 } of quotes) {
    const call = demoCall(store, companyId, gerente, new Date(Date.now() - daysAgo * DAY));
    const quote = createQuote(call, {
      cliente_id: demoId('cliente', `${companyId} ${cliente}`),
      colaborador_ids: [gerente],
      validade: todaySaoPaulo(new Date(Date.now() + (15 - daysAgo) * DAY)),
      desconto_geral_centavos,
      itens: itens.map(([nome, quantidade]) => {
        const { id: produto_id, preco } = call.company.get(produtos, demoId('produto', `${companyId} ${nome}`));
        return { produto_id, descricao: nome, quantidade, preco_unitario_centavos: toCentavos(preco) };
      }),
    });
    if (status) call.company.update(orcamentos, quote.id, { status });
  }
}

const DAY = 24 * 60 * 60 * 1000;
