import { expect, test } from 'vitest';
import { type Contrato, normalizeContrato } from '../contrato-record.ts';
import { type ContractSources, contractBody, contractProblem, isContractComplete } from './contract-body.ts';
import {
  type ContractFormValues,
  contractFormOf,
  emptyLine,
  productLine,
  withNewItems,
} from './contract-form-values.ts';
import { paymentLists } from './payment-lists.ts';

const methods = paymentLists([
  { id: 'm5', codigo: 'prazo', nome: 'A prazo', ordens: 5 },
  { id: 'm1', codigo: 'dinheiro', nome: 'Dinheiro', ordens: 1 },
  { id: 'm2', codigo: 'pix', nome: 'Pix', ordens: 2 },
  { id: 'm3', codigo: 'cartao_credito', nome: 'Cartão de crédito', ordens: 3 },
  { id: 'm7', codigo: 'pagamento_misto', nome: 'Pagamento misto', ordens: 7 },
  { id: 'm8', codigo: 'pix_online', nome: 'Pix online', ordens: 0 },
]);

const modelo = {
  id: 'modelo-1',
  nome: 'Locação',
  tipo: 'locacao',
  descricao: null,
  texto_template: 'Nº {{numero_contrato}}: {{valor_locacao}}, caução {{caucao}} ({{caucao_percentual}})',
  ativo: true,
  criado_em: '',
  atualizado_em: '',
};
const cliente = { id: 'cliente-1', nome: 'Amanda' } as ContractSources['cliente'];
const fresh: ContractSources = { contrato: null, cliente, empresa: null, modelo, methods };

const suit = productLine({ id: 'terno', nome: 'Terno', cor: 'Preto', tamanho: '48' }, 1);
const fee = {
  ...emptyLine(),
  descricao: 'Ajuste',
  quantidade: 2,
  valor_unitario_centavos: 1500,
  valor_total_centavos: 3000,
};
const filled: ContractFormValues = {
  ...contractFormOf(null),
  baseCentavos: 10_000,
  itens: [suit, fee],
  recebimento: 'depois',
  metodoLocacao: 'm5',
  parcelas: 3,
};
const percent = (percentual: string) => ({ tipo: 'percentual', percentual, centavos: 0 }) as const;
const reais = (centavos: number) => ({ tipo: 'reais', percentual: '0', centavos }) as const;

/** As the server answers it: with its number. */
function stored(values: ContractFormValues, sources = fresh): Contrato {
  const { itens, ...body } = contractBody(values, sources);
  return normalizeContrato({
    ...body,
    id: 'contrato-1',
    numero_contrato: '12',
    cliente,
    itens,
  });
}

test('a new contract’s amounts, terms and text', () => {
  const values = { ...filled, desconto: percent('10'), recebeCaucao: true, caucao: percent('33,33') };
  expect(contractBody(values, fresh)).toMatchObject({
    tipo: 'locacao',
    status: 'aberto',
    valor_subtotal_centavos: 13_000,
    valor_desconto_centavos: 1300,
    valor_total_centavos: 11_700,
    valor_caucao_centavos: 3900,
    texto_snapshot: 'Nº : R$\u00a0117,00, caução R$\u00a039,00 (33.33%)',
    configuracoes_json: {
      forma_pagamento_locacao_codigo: 'prazo',
      forma_pagamento_caucao_codigo: 'dinheiro',
      parcelas: 3,
      desconto_percentual: 10,
      desconto_valor_centavos: null,
    },
  });
  expect(contractBody(values, fresh)).not.toHaveProperty('numero_contrato');
});

test('a contract that is opened and saved untouched says what it said', () => {
  const cases: Partial<ContractFormValues>[] = [
    {},
    { recebimento: 'agora', metodoLocacao: 'm2', parcelas: 1 },
    { metodoLocacao: 'm3', parcelas: 4 },
    { metodoLocacao: 'm2', parcelas: 1, recebeCaucao: true, caucao: reais(3900), metodoCaucao: 'm2' },
    { recebeCaucao: true, caucao: percent('33,333'), desconto: percent('7,125') },
    { recebeCaucao: false, caucao: percent('0'), desconto: reais(500) },
    { desconto: percent('150') },
    { data_inicio: '2026-12-30', data_fim: '2027-01-02', observacoes: 'Ajustar a barra', incluirTermo: true },
  ];
  for (const changes of cases) {
    const contrato = stored({ ...filled, ...changes });
    const again = { ...fresh, contrato };
    const body = contractBody(contractFormOf(contrato), again);
    const { id, cliente: _, texto_snapshot, ...same } = contrato;
    expect(body, JSON.stringify(changes)).toEqual(expect.objectContaining({ ...pickKeys(same, body) }));
    expect(body.texto_snapshot).toBe(texto_snapshot?.replace('Nº ', 'Nº 12'));
  }
});

test('after the delivery another price leaves the deposit as it was paid', () => {
  const values = { ...filled, recebeCaucao: true, caucao: percent('30') };
  const depositAt = (status: string) => {
    const contrato = { ...stored(values), status };
    return contractBody({ ...contractFormOf(contrato), baseCentavos: 7000 }, fresh).valor_caucao_centavos;
  };
  expect([depositAt('aberto'), depositAt('entregue')]).toEqual([3000, 3900]);
});

function pickKeys(from: object, like: object) {
  return Object.fromEntries(Object.entries(from).filter(([name]) => name in like));
}

test('two people’s lines of one product stand apart, and only a stored one names its id', () => {
  const line = (id: string) => ({ ...suit, id, key: id });
  const read = { ...filled, itens: [line('read')] };
  const typed = { ...filled, itens: [line('read'), suit] };
  const { itens = [] } = withNewItems({ itens: [line('read'), line('theirs')] }, typed, read);
  expect(contractBody({ ...filled, itens }, fresh).itens.map(({ id }) => id)).toEqual(['read', undefined, 'theirs']);
});

test('a stored contract keeps what the company has no more', () => {
  const contrato = stored({ ...filled, recebeCaucao: true, caucao: reais(1000), metodoCaucao: 'm2' });
  const withoutPix = paymentLists([{ id: 'm1', codigo: 'dinheiro', nome: 'Dinheiro' }], contrato);
  const body = contractBody(contractFormOf(contrato), { ...fresh, contrato, modelo: null, methods: withoutPix });
  expect(body).toMatchObject({
    modelo_id: 'modelo-1',
    texto_snapshot: contrato.texto_snapshot,
    configuracoes_json: contrato.configuracoes_json,
  });
  // Old contracts name the method where its id belongs.
  contrato.configuracoes_json = { forma_pagamento_id: 'Pix', chave_de_outro_sistema: 1 } as object;
  expect(contractBody(contractFormOf(contrato), { ...fresh, contrato }).configuracoes_json).toMatchObject({
    forma_pagamento_id: 'm2',
    chave_de_outro_sistema: 1,
  });
});

test('what keeps a contract from being saved', () => {
  const incomplete: [Partial<ContractFormValues>, Partial<ContractSources>][] = [
    [{ metodoLocacao: '' }, {}],
    [{ itens: [] }, {}],
    [{}, { cliente: null }],
    [{}, { modelo: null }],
    [{}, { methods: paymentLists([]) }],
  ];
  expect(isContractComplete(filled, fresh)).toBe(true);
  for (const [changes, sources] of incomplete) {
    expect(isContractComplete({ ...filled, ...changes }, { ...fresh, ...sources })).toBe(false);
  }
  expect(isContractComplete({ ...filled, itens: [] }, { ...fresh, modelo: { ...modelo, tipo: 'servico' } })).toBe(true);

  const problems: [Partial<ContractFormValues>, string | undefined][] = [
    [{}, undefined],
    [{ itens: [{ ...fee, descricao: ' ' }] }, 'Adicional incompleto'],
    [{ itens: [{ ...fee, valor_unitario_centavos: 0 }] }, 'Adicional incompleto'],
    [{ itens: [] }, 'Adicione ao menos um item'],
    [{ data_inicio: '2027-03-20', data_fim: '2027-03-18' }, undefined],
    [{ desconto: reais(13_001) }, 'Desconto inválido'],
    [{ desconto: percent('150') }, undefined],
    [{ recebeCaucao: true, caucao: percent('120') }, 'Caução inválida'],
    [{ recebeCaucao: null, caucao: percent('120') }, undefined],
  ];
  for (const [changes, title] of problems) {
    expect(contractProblem({ ...filled, ...changes }, 'locacao')?.[0]).toBe(title);
  }
});
