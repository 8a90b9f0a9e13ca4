import { expect, test } from 'vitest';
import { formatServiceDuration, serviceGroups } from './service-groups.ts';

test('services stand in groups only where the company wants them', () => {
  const servicos = [
    { id: '1', nome: 'Corte', categoria: 'Cabelo' },
    { id: '2', nome: 'Massagem', categoria: null },
    { id: '3', nome: 'Tintura', categoria: 'Cabelo' },
  ];
  const grouped = (agrupar_por_categoria: boolean) =>
    serviceGroups({
      empresa: { nome: '' },
      configuracoes: { mostrar_preco: true, agrupar_por_categoria },
      servicos,
    }).map((group) => [group.nome, group.servicos.map(({ id }) => id).join()]);
  expect(grouped(true)).toEqual([
    ['Cabelo', '1,3'],
    ['Sem Categoria', '2'],
  ]);
  expect(grouped(false)).toEqual([['Todos os Serviços', '1,2,3']]);
});

test.each([
  [0, ''],
  [null, ''],
  [45, '45 min'],
  [120, '2h'],
  [90, '1h 30min'],
])('%s minutes read "%s"', (minutes, text) => {
  expect(formatServiceDuration(minutes)).toBe(text);
});
