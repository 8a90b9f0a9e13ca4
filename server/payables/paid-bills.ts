import { toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { dayInBrazil, daysInBrazil } from '../frame/sao-paulo-time.ts';
import { categorias } from '../products/records/categorias.ts';
import { contasPagar } from './records/contas-pagar.ts';

/** What was paid from the first to the last of these days, in centavos. Goods for sale cost the business when they are sold. */
export function paidBills(company: Records, { first, last }: { first: string; last: string }) {
  const paid = company.list(contasPagar, {
    where: { status: 'pago', data_pagamento: daysInBrazil(first, last) },
    sort: 'data_pagamento',
  });
  const names = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  const expenses = paid.filter(({ tipo_conta }) => tipo_conta !== 'compra_mercadoria');
  return expenses.map((conta) => ({
    id: conta.id,
    /** Whose salary it paid. */
    colaborador_id: conta.tipo_conta === 'salario_colaborador' ? conta.colaborador_id : null,
    criado_em: conta.criado_em,
    dia: dayInBrazil(String(conta.data_pagamento)),
    descricao: conta.descricao,
    categoria_nome: names.get(conta.categoria_id ?? '') ?? null,
    valor_centavos: toCentavos(conta.valor),
    juros_centavos: toCentavos(conta.juros),
    multa_centavos: toCentavos(conta.multa),
    desconto_centavos: toCentavos(conta.desconto),
    outros_encargos_centavos: toCentavos(conta.outros_encargos),
  }));
}
