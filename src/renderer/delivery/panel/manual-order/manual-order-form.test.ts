import { expect, test } from 'vitest';
import { normalizeCliente } from '../../../customers/cliente-record.ts';
import type {
  PublicDeliveryStore,
  StorefrontCombo,
  StorefrontOptionGroup,
  StorefrontProduct,
} from '../../storefront/api/public-store-record.ts';
import type { ChosenOptions } from '../../storefront/product/chosen-options.ts';
import {
  emptyManualOrder,
  type ManualOrderForm,
  manualOrderPayload,
  registeredAddress,
  validateManualStep,
  withRegisteredCustomer,
} from './manual-order-form.ts';
import { configuredLine, plainLine, toggleManualOption } from './manual-order-lines.ts';

const option = (id: string, preco_adicional_centavos = 0) => ({ id, nome: id, ordem: 0, preco_adicional_centavos });

function group(maximo_escolhas: number, ...componentes: StorefrontOptionGroup['componentes']): StorefrontOptionGroup {
  const rules = { minimo_escolhas: 1, maximo_escolhas, obrigatorio: true, tipo_calculo: 'media' as const };
  return { id: 'vinculo', grupo_id: 'grupo', nome: 'Sabores', ordem: 0, ...rules, componentes };
}

const pizza = {
  id: 'pizza',
  nome: 'Pizza',
  preco_centavos: 4000,
  promocao: true,
  preco_promocional: 0,
  promocao_data_inicio: null,
  promocao_data_fim: null,
  desconto_percentual: null,
} as StorefrontProduct;

const store = {
  empresa: { endereco: 'Rua A, 10', bairro: 'Centro' },
  configuracoes: { taxa_entrega_fixa_centavos: 700 },
} as PublicDeliveryStore;

const order = (changes: Partial<ManualOrderForm>) =>
  JSON.parse(JSON.stringify(manualOrderPayload({ ...emptyManualOrder, ...changes }, 'tamarindo', store)));

test('an option is chosen once; one choice replaces the other, and a full group takes no more', () => {
  const [a, b, c] = [option('a', 100), option('b', 251), option('c')];
  const choose = (most: number, ...clicks: (typeof a)[]) => {
    const choices = group(most, a, b, c);
    const chosen = clicks.reduce<ChosenOptions>((before, one) => toggleManualOption(before, choices, one), []);
    return chosen.map(({ componente_id }) => componente_id).join();
  };
  expect([choose(1, a, b), choose(1, a, b, b), choose(2, a, b, c), choose(2, a, b, a)]).toEqual(['b', '', 'a,b', 'b']);
});

test('lines cost what the storefront charges: no price of nothing, and the options as their group reckons', () => {
  const sabores = group(2, option('a', 100), option('b', 251));
  const halves = sabores.componentes.reduce<ChosenOptions>((all, one) => toggleManualOption(all, sabores, one), []);
  const line = configuredLine(
    { ...pizza, grupos_componentes: [sabores] },
    { quantidade: 2, observacoes: '', componentes: halves },
  );
  expect([plainLine(pizza).preco_unitario_centavos, line.preco_unitario_centavos]).toEqual([4000, 4176]);

  const combo = { id: 'combo', nome: 'Combo', preco_centavos: 2500, tipo: 'combo' } as StorefrontCombo;
  const { itens, subtotal_centavos, total_centavos } = order({ linhas: [line, plainLine(combo)] });
  expect([subtotal_centavos, total_centavos]).toEqual([10_852, 11_552]);
  expect(itens).toEqual([
    {
      produto_id: 'pizza',
      quantidade: 2,
      preco_unitario_centavos: 4176,
      observacoes: '',
      componentes: [
        { grupo_produto_id: 'vinculo', componente_id: 'a' },
        { grupo_produto_id: 'vinculo', componente_id: 'b' },
      ],
    },
    { produto_id: 'combo', produto_combo_id: 'combo', quantidade: 1, preco_unitario_centavos: 2500, componentes: [] },
  ]);
});

const home = registeredAddress({
  id: 'e1',
  endereco: 'Rua B',
  numero: '5',
  complemento: null,
  ponto_referencia: null,
  bairro: 'Centro',
  cidade: 'Campinas',
  estado: 'SP',
  cep: '13010050',
  principal: true,
});

test('a pickup goes to the store, costs no delivery, and names no registered address', () => {
  const picked = order({ ...home, tipoEntrega: 'retirar' });
  expect(picked).toMatchObject({
    cliente_endereco: 'Rua A, 10, Centro',
    endereco_numero: '',
    taxa_entrega_centavos: 0,
  });
  expect(picked).not.toHaveProperty('endereco_id');
  expect(picked).not.toHaveProperty('previsao_entrega');
  expect(order({ ...home, cupom: ' frete7 ' })).toMatchObject({ endereco_id: 'e1', cupom: 'FRETE7' });
});

test('no order goes to the door of the customer chosen before', () => {
  const lia = normalizeCliente({ id: 'lia', nome: 'Lia', telefone: '+5519990010101', cnpj: '112223330001-81' });
  const typed = { ...emptyManualOrder, endereco: 'Rua C', numero: '7' };
  expect(withRegisteredCustomer({ ...emptyManualOrder, ...home, enderecoId: '' }, lia)).toMatchObject({
    nome: 'Lia',
    telefone: '(19) 99001-0101',
    documento: '112223330001-81',
    endereco: '',
  });
  expect(withRegisteredCustomer(typed, lia)).toMatchObject({ endereco: 'Rua C', numero: '7' });
});

test.each<[number, Partial<ManualOrderForm>, string]>([
  [1, { nome: 'Lia', telefone: '19 9900-101' }, 'Informe o nome e um telefone valido.'],
  [1, { nome: 'Lia', telefone: '19 9900-1010' }, ''],
  [2, { endereco: 'Rua B', numero: ' ' }, 'Informe o endereco e o numero da entrega.'],
  [2, { tipoEntrega: 'retirar' }, ''],
  [3, {}, 'Escolha a forma de pagamento.'],
])('step %i with %j asks "%s"', (step, changes, message) => {
  expect(validateManualStep(step, { ...emptyManualOrder, ...changes })).toBe(message);
});
