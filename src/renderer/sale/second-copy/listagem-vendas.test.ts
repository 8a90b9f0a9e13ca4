import { expect, test } from 'vitest';
import { printContextFor } from '../../printing/print-context.ts';
import type { VendaBusca } from '../../sales/venda-record.ts';
import { a4Listing } from './listagem-vendas-a4.ts';
import { listingHeader } from './listagem-vendas-record.ts';
import { thermalListing } from './listagem-vendas-thermal.ts';
import { latestDays, listingOf, noFilter, searchOf } from './second-copy-filter.ts';

const today = '2026-12-21';
const days = latestDays(new Date('2026-12-21T20:00:00-03:00'));

test.each([
  [{}, 'Vendas de hoje (21/12/2026)', { startDate: today, endDate: today }],
  [{ valor: '25,5' }, 'Valor: R$\u00a025,50', { minValue: '25.5', maxValue: '25.5', startDate: '', endDate: '' }],
  [{ numero: '7', data: '2026-03-01' }, 'Nº: 7 · Data: 01/03/2026', { q: '7', startDate: '2026-03-01' }],
])('the filter %o reads "%s"', (typed, description, search) => {
  const filter = { ...noFilter, ...typed };
  expect(searchOf(filter, days)).toMatchObject(search);
  expect(listingOf([], filter, days).filtroDescricao).toBe(description);
});

test('after midnight the evening is still in the list', () => {
  const night = latestDays(new Date('2026-12-21T00:20:00-03:00'));
  expect(searchOf(noFilter, night)).toMatchObject({ startDate: '2026-12-20', endDate: today });
  expect(listingOf([], noFilter, night).filtroDescricao).toBe('Vendas desde ontem (20/12/2026)');
});

test('both documents sum the sales that stand, and print what people typed as text', () => {
  const sales = [
    { numero_venda: 1, dataCriacao: '21/12/2026 14:05:33', cliente: '<img src=x>', valorTotal: 1.1 },
    {
      numero_venda: 2,
      dataCriacao: '2026-12-22T01:30:00Z',
      cliente: null,
      valorTotal: 2.2,
      statusPagamento: 'cancelado',
    },
  ] as VendaBusca[];
  const listing = listingOf(sales, { ...noFilter, numero: '<img src=y>' }, days);
  const header = listingHeader({ rua: '<img src=z>', cidade: 'Itu' }, undefined, new Date());

  for (const page of [a4Listing(listing, header), thermalListing(listing, header, printContextFor({}, undefined))]) {
    expect(page).not.toContain('<img');
    expect(page).toMatch(
      /TOLVARIN<.*src=z&gt;, Itu<.*---.*src=y.*vendas:(<\/b>)? 1<.*14:05<.*2 \(cancelada\).*21\/12\/2026 22:30.*R\$\s2,20.*R\$\s1,10/is,
    );
  }
});
