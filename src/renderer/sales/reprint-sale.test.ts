import { expect, test } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { comandaOfSale, issuedNfse } from './reprint-sale.ts';
import type { VendaDetalhe } from './venda-record.ts';

const comanda = { comandaTotalCentavos: 11440, comandaItens: [{ descricao: 'Picadinho', total_centavos: 10400 }] };

test.each([
  ['as it was closed', { valorTotal: 114.4, itens: [{ valorTotal: 104 }] }, 11440, { descricao: 'Picadinho' }],
  [
    'after an exchange',
    { valorTotal: 38.4, itens: [{ descricao: 'Costela', quantidade: 0.35, unidade: 'kg', valorTotal: 28 }] },
    3840,
    { descricao: 'Costela', quantidade: 0.35, unidade: 'kg' },
  ],
])("a comanda's receipt, %s", (_, sale, total_centavos, item) => {
  const receipt = comandaOfSale({ ...comanda, ...sale } as VendaDetalhe, undefined, null);
  expect(receipt).toMatchObject({ total_centavos, itens: [item] });
});

test('receipts name an NFS-e while it counts', async () => {
  const sale = { id: '7', temItemServico: true } as VendaDetalhe;
  answerCalls({ nota: { status: 'autorizada', chave_acesso: '3526', numero_nfse: '2' } });
  expect(await issuedNfse(sale)).toEqual({ chave: '3526', numero: '2' });
  answerCalls({ nota: { status: 'cancelada', chave_acesso: '3526', numero_nfse: '2' } });
  expect(await issuedNfse(sale)).toBeUndefined();
});
