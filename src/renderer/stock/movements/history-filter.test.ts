import { expect, test } from 'vitest';
import { filterMovimentosEstoque, type HistoryFilter, noHistoryFilter } from './history-filter.ts';
import { classifyMovimentoOrigem, type MovimentoEstoque } from './movimentos-estoque-record.ts';

const movement = (given: Partial<MovimentoEstoque>) => ({
  tipo: 'saida',
  quantidade: 1,
  motivo: null,
  criado_em: '',
  ...given,
});

test.for<[Partial<MovimentoEstoque>, string]>([
  [{ tipo: 'alocacao_contrato', motivo: 'Venda #3' }, 'contratos'],
  [{ motivo: 'Cancelamento da Venda #3' }, 'cancelamentos'],
  [{ motivo: 'os 15 CANCELADA' }, 'cancelamentos'],
  [{ motivo: 'Compra NF 12 · Moinho' }, 'compras'],
  [{ tipo: 'entrada', motivo: 'Venda #3', data_compra: '2026-03-01' }, 'compras'],
  [{ motivo: 'Venda ID:   77' }, 'vendas'],
  [{ motivo: 'OS 15 aberta' }, 'vendas'],
  [{ motivo: 'OS aberta' }, 'ajustes'],
  [{ tipo: 'entrada', motivo: null }, 'ajustes'],
])('%o comes from %s', ([given, origin]) => {
  expect(classifyMovimentoOrigem(movement(given))).toBe(origin);
});

const history = [
  movement({ id: 'tonight', criado_em: '2026-03-11T02:30:00Z', motivo: 'Venda ID: 77' }),
  movement({ id: 'six days ago', criado_em: '2026-03-04T03:00:00Z', motivo: 'Açúcar molhado' }),
  movement({ id: 'february', criado_em: '2026-03-01T02:59:00Z' }),
  movement({ id: 'undated' }),
];

test.for<[Partial<HistoryFilter>, string[]]>([
  [{ periodo: 'hoje' }, ['tonight']],
  [{ periodo: '7' }, ['tonight', 'six days ago']],
  [{ periodo: 'mes' }, ['tonight', 'six days ago']],
  [{ periodo: 'personalizado', ate: '2026-03-03' }, ['february']],
  [{ periodo: 'personalizado' }, ['tonight', 'six days ago', 'february', 'undated']],
  [{ busca: ' acucar' }, ['six days ago']],
  [{ busca: 'venda #77', origem: 'vendas' }, ['tonight']],
])('on 10 March in São Paulo, %o leaves %j', ([filter, ids]) => {
  const left = filterMovimentosEstoque(history, { ...noHistoryFilter, ...filter }, '2026-03-10');
  expect(left.map(({ id }) => id)).toEqual(ids);
});
