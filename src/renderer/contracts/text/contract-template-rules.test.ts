import { expect, test } from 'vitest';
import type { ContratoItem } from '../contrato-record.ts';
import { contractTemplateValues, fillContractTemplate } from './contract-template-rules.ts';

const piece: ContratoItem = {
  produto_id: '7',
  produto_nome: 'Terno',
  descricao: 'Terno',
  quantidade: 2,
  valor_unitario_centavos: 0,
  valor_total_centavos: 0,
  cor: 'azul',
  tamanho: '42',
  observacoes: null,
};
const extra = { ...piece, produto_id: null, descricao: 'Barra', cor: null, tamanho: null, observacoes: 'até sexta' };

const values = contractTemplateValues({
  empresa: { id: '1', nome: 'Cambraia Ltda', nome_fantasia: null, cnpj: null, telefone: null },
  cliente: null,
  contrato: {
    modelo_id: '1',
    cliente_id: null,
    tipo: 'locacao',
    status: 'aberto',
    data_inicio: '2026-06-08',
    data_fim: null,
    data_vencimento: null,
    valor_subtotal_centavos: 123_456,
    valor_desconto_centavos: 0,
    valor_caucao_centavos: 1000,
    valor_total_centavos: 123_456,
    observacoes: null,
    itens: [piece, { ...extra, valor_unitario_centavos: 1500, valor_total_centavos: 3000 }],
    configuracoes_json: {},
  },
  caucaoPercentual: 12.5,
});

test.each([
  ['{{valor_locacao}} e {{valor_locacao}}', 'R$ 1.234,56 e R$ 1.234,56'],
  ['{{ cliente_nome }} {{cliente}} {{cliente_email}}.', '{{ cliente_nome }} {{cliente}} .'],
  [
    '{{empresa_nome_exibicao}}, {{data_evento}}{{data_devolucao}}, nº {{numero_contrato}}',
    'Cambraia Ltda, 08/06/2026, nº ',
  ],
  ['{{caucao}} ({{caucao_percentual}})', 'R$ 10,00 (12.5%)'],
  [
    '{{itens_contrato}}',
    '2x Terno - Cor azul - Tam. 42\n2x Barra - Valor unitário: R$ 15,00 - Total: R$ 30,00 - até sexta',
  ],
])('%s', (template, text) => {
  expect(fillContractTemplate(template, values).replaceAll('\u00a0', ' ')).toBe(text);
});

test('a value goes in as it is, whatever signs it holds', () => {
  expect(fillContractTemplate('[{{cliente_nome}}]', { cliente_nome: "$& $' $1" })).toBe("[$& $' $1]");
});
