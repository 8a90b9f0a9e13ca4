import { expect, test } from 'vitest';
import { normalizeProduto, type ProdutoRecebido } from '../../products/produto-record.ts';
import { itemsTotalCentavos, productRow, sentItems } from './item-rows.ts';
import { kindOf, type NotaAvulsaKind } from './nota-avulsa-record.ts';
import { noteCfop } from './note-cfop.ts';
import { blankNote, checkNote, type NoteForm, withKind, withRecipient, withReturnedSale } from './note-form.ts';

const destinatario = {
  nome: 'Ana Prado',
  documento: '529.982.247-25',
  endereco: 'Rua do Sol',
  cidade: 'Campinas',
  uf: 'SP',
  cep: '13010-050',
};
const cheese = { descricao: 'Queijo', ncm: '04061010', quantidade: 0.335, valor_unitario_centavos: 4990, lote: 'A1' };
const sale = {
  chave: '35',
  venda_id: 'v7',
  numero_venda: 7,
  destinatario,
  itens: [{ ...cheese, quantidade_vendida: 1 }],
};
const returned: NoteForm = { ...blankNote('7'), ...withReturnedSale(sale) };
const rowsWith = (typed: object) => returned.rows.map((row) => ({ ...row, ...typed }));

test('a return names its sale and sends no shipping; an outgoing note does the opposite', () => {
  const typed: NoteForm = { ...returned, modFrete: '0', pesoBruto: '1,5', carrierName: 'Expresso Sul' };
  const { body } = checkNote(typed);
  expect(body).toMatchObject({ chave_referenciada: '35', venda_id: 'v7', cfop: null });
  expect(body.destinatario).toMatchObject({ documento: '52998224725', cep: '13010050', ie: '' });
  expect(body.itens).toEqual([cheese]);
  expect(body.transporte).toEqual({ modFrete: '9', volume: null, transportadora: null });

  expect(checkNote({ ...typed, ...withKind('remessa_conserto', typed) }).body).toMatchObject({
    chave_referenciada: null,
    venda_id: null,
    itens: [cheese],
    transporte: {
      modFrete: '1',
      volume: { quantidade: 1, especie: 'Caixa', pesoBruto: 1.5, pesoLiquido: 0 },
      transportadora: { nome: 'Expresso Sul' },
    },
  });
});

test('a CFOP typed for one kind is gone when the kind changes', () => {
  const typed: NoteForm = { ...returned, cfop: '1202' };
  expect(checkNote(typed).body.cfop).toBe('1202');
  expect(checkNote({ ...typed, ...withKind('remessa_conserto', typed) }).body.cfop).toBeNull();
});

test('what was sold limits the quantity of a return alone', () => {
  const typed = { ...returned, rows: rowsWith({ quantity: '5' }) };
  expect(checkNote(typed).errors.rows).toBe('A quantidade de Queijo passa do que foi vendido.');
  expect(checkNote({ ...typed, ...withKind('outra_saida', typed) }).errors.rows).toBeNull();
});

test.each<[Partial<NoteForm>, string | undefined]>([
  [{}, undefined],
  [blankNote(), 'Escolha o que você está fazendo.'],
  [blankNote('7'), 'Busque a venda que está sendo devolvida.'],
  [withRecipient({ ...destinatario, cep: '1301' }), 'Complete os dados de quem vai receber a nota.'],
  [{ rows: rowsWith({ quantity: '0' }) }, 'Adicione pelo menos um produto.'],
  [{ cfop: '59' }, 'O CFOP precisa ter 4 números.'],
])('the first reason that blocks a note, case %#', (changes, reason) => {
  expect(Object.values(checkNote({ ...returned, ...changes }).errors).find(Boolean)).toBe(reason);
});

test('each line is rounded before the total is summed', () => {
  expect(itemsTotalCentavos([...returned.rows, ...returned.rows, ...rowsWith({ quantity: '-1' })])).toBe(2 * 1672);
});

test.each([
  ['its promotion', { preco: 10, preco_final: 8 }, 1, 800],
  ['its price where it has no final one', { preco: 10, preco_final: 0 }, 1, 1000],
  ['the weight of its label', { preco: 40, preco_final: 10, peso_kg_final: 0.25 }, 0.25, 4000],
])('a product enters with %s', (_, prices, quantidade, valor_unitario_centavos) => {
  const product = { ...normalizeProduto({ id: 'p1', nome: 'Queijo', origem: null } as ProdutoRecebido), ...prices };
  expect(sentItems([productRow(product, 0)])).toMatchObject([{ origem: '0', quantidade, valor_unitario_centavos }]);
});

test.each([
  ['', 'sp', 'SP', '5915', null],
  ['', 'MG', 'SP', '6915', null],
  ['', 'MG', null, '5915', null],
  ['59', 'MG', 'SP', '6915', null],
  ['6915', '', 'SP', '6915', null],
  ['6949', 'MG', 'SP', '6949', null],
  ['6915', 'SP', 'SP', '6915', expect.stringContaining('CFOP 6915 é pra outro estado')],
  ['5901', 'MG', 'SP', '5901', expect.stringContaining('CFOP 5901 é dentro do estado')],
])('CFOP "%s" towards "%s" from %s gives %s', (override, uf, companyState, effective, warning) => {
  const repair = kindOf('remessa_conserto') as NotaAvulsaKind;
  expect(noteCfop(repair, override, uf, companyState)).toMatchObject({ effective, warning });
});
