import { expect, test, vi } from 'vitest';
import { editableLine, type LinhaItemOrcamento } from '../pricing/quote-pricing-rules.ts';
import { buildQuoteItems, changedCosts } from './quote-costs.ts';
import { editedFields, emptyQuote, newFields, type QuoteDraft, renewed, withCustomer } from './quote-draft.ts';

const cliente = { id: 'c1', nome: 'Caio', cpfCnpj: '', telefone: '', email: '' };
const bare: QuoteDraft = { ...emptyQuote(), cliente, validade: '2027-01-31' };
const photos = Array.from({ length: 11 }, (_, index) => `foto-${index}.jpg`);

test('a new quote leaves out what is empty', () => {
  expect(newFields(editedFields(bare, 'oficina_mecanica'))).toEqual({
    cliente_id: 'c1',
    colaborador_ids: [],
    validade: '2027-01-31',
  });
});

test('an edited quote says what was emptied', () => {
  expect(editedFields(bare, 'oficina_mecanica')).toMatchObject({
    observacoes: null,
    forma_pagamento_id: null,
    parcelas: 1,
    valor_entrada_centavos: 0,
    veiculo_placa: null,
    veiculo_km: null,
    evidencias_fotos: null,
  });
});

test('a quote holds for 30 days by the clock of the shop, also late in the evening', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T23:30') });
  const { validade } = emptyQuote();
  vi.useRealTimers();
  expect(validade).toBe('2026-04-09');
});

test('a copy of an expired quote holds as long as a new one', () => {
  const validityOfCopy = (validade: string) => renewed({ ...bare, validade }).validade;
  expect(validityOfCopy('2020-01-31')).toBe(emptyQuote().validade);
  expect(validityOfCopy('2099-01-31')).toBe('2099-01-31');
});

test('a copy for another customer leaves the vehicle and the device behind', () => {
  const aparelho = { modelo: 'Aurora 8', senha: '9731', checklist: [] };
  const copy = renewed({ ...bare, veiculo_placa: 'BRA2E19', aparelho });
  const { veiculo_placa, aparelho: left } = { ...copy, ...withCustomer({ ...cliente, id: 'c2' }, copy) };
  expect([veiculo_placa, left.modelo, left.senha]).toEqual(['', '', '']);
  expect(withCustomer(cliente, copy)).toEqual({ cliente });
});

test('vehicles have photos, devices a checklist, and other trades neither', () => {
  const draft = { ...bare, evidencias: photos, veiculo_km: '0', parcelas: '3' };
  expect(newFields(editedFields(draft, 'servicos_automotivos'))).toMatchObject({
    evidencias_fotos: photos.slice(0, 10),
    veiculo_km: 0,
    parcelas: 3,
  });
  expect(editedFields(draft, 'assistencia_tecnica')).toHaveProperty('aparelho_checklist', []);
  expect(Object.keys(editedFields(draft, 'varejo')).filter((name) => /evidencias|aparelho/.test(name))).toEqual([]);
});

test('a quote keeps the cost that was chosen for each product', () => {
  const lines = [
    costing(1000, 1200),
    costing(1000.4, 1000.2),
    costing(null, 900),
    { ...costing(5, 6), tipo: 'servico' as const },
  ];
  const [changed] = lines;
  expect(changedCosts(lines)).toEqual([
    { id: changed?.id, descricao: 'Correia', custoAntigoCentavos: 1000, custoNovoCentavos: 1200 },
  ]);
  const costs = (choice: 'antigo' | 'novo') =>
    buildQuoteItems(lines, { [changed?.id ?? '']: choice }).map((item) => item.custo_unitario_centavos);
  expect(costs('novo')).toEqual([1200, 1000, undefined, 5]);
  expect(costs('antigo')).toEqual([1000, 1000, undefined, 5]);
});

function costing(custo: number | null, atual: number): LinhaItemOrcamento {
  const item = { descricao: 'Correia', quantidade: 1, preco_unitario_centavos: 5000, desconto_centavos: 0 };
  return editableLine({
    ...item,
    produto_id: 'p1',
    custo_unitario_centavos: custo,
    custo_unitario_atual_centavos: atual,
  });
}
