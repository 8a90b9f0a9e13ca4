import { expect, test } from 'vitest';
import { normalizeCliente, toApiCliente } from './cliente-record.ts';

test.each([
  [{ saldo_credito_centavos: 1250 }, { saldo_credito: 12.5, saldo_credito_centavos: 1250 }],
  [{ saldo_credito: '12.50' }, { saldo_credito: 12.5, saldo_credito_centavos: 1250 }],
  [{}, { saldo_credito: 0, saldo_credito_centavos: 0, latitude: null, limite_devedor: 0, excluido: false }],
  [
    { saldo_credito: 3, saldo_credito_centavos: 400 },
    { saldo_credito: 3, saldo_credito_centavos: 400 },
  ],
  [
    { ativo: 1, excluido: 0, cliente_delivery: true } as const,
    { ativo: true, excluido: false, cliente_delivery: true },
  ],
  [
    { name: 'Amanda', email: '' },
    { nome: 'Amanda', email: '', tipo_cliente: 'PF', cpf: null },
  ],
  [
    { limite_devedor: null, latitude: '-22.9' },
    { limite_devedor: 0, latitude: -22.9 },
  ],
])('a customer received as %o reads %o', (row, customer) => {
  expect(normalizeCliente({ id: '1', ...row })).toMatchObject({ id: '1', ...customer });
});

test('empty documents are sent as none, and an address that the form lacks not at all', () => {
  const sent = toApiCliente({ nome: 'Amanda', cpf: '', data_nascimento: '', endereco: '', email: '' });
  expect(sent).toMatchObject({
    tipo_cliente: 'PF',
    cpf: null,
    data_nascimento: '',
    email: '',
    prazo_vencimento: 0,
    permitir_fiado_links_publicos: false,
  });
  expect(JSON.parse(JSON.stringify(sent))).not.toHaveProperty('endereco');
});
