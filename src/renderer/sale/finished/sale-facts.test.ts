import { expect, test } from 'vitest';
import type { Empresa, TipoCupom } from '../../data/company/empresa-record.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import type { VendaGravada } from '../venda-payload-record.ts';
import type { FinishedSale } from './finished-sale-record.ts';
import { saleFacts } from './sale-facts.ts';

const paid = (metodo: string, recebido_centavos?: number, troco_centavos = 0) => ({
  metodo,
  recebido_centavos,
  troco_centavos,
});

test.each<[string, Partial<VendaGravada>, Partial<FinishedSale>, TipoCupom, string[]]>([
  ['a card', { pagamentos: [paid('cartao_credito', 1800)] }, {}, 'nfce', ['Pagamento: cartao credito']],
  [
    'cash after a card',
    { pagamentos: [paid('pix', 500), paid('dinheiro', 500), paid('dinheiro', 1000, 200)] },
    {},
    'nfce',
    ['Pagamento: pagamento misto', 'Valor Recebido: R$ 15,00', 'Troco: R$ 2,00'],
  ],
  [
    'cash under other names',
    { pagamentos: [{ metodo: 'dinheiro', valorRecebido: 20, troco: 2 } as never] },
    {},
    'nfce',
    ['Pagamento: dinheiro', 'Valor Recebido: R$ 20,00', 'Troco: R$ 2,00'],
  ],
  ['installments', { pagamentos: [paid('prazo'), paid('prazo')] }, {}, 'nfce', ['Pagamento: prazo']],
  [
    'a company',
    {},
    { receiptCustomer: { name: 'Escola', document: '90825519000100', address: '' } },
    'nfce',
    ['Cliente: Escola', 'CNPJ: 90.825.519/0001-00'],
  ],
  ['no connection', { offline: true }, {}, 'nfe', ['NF-e indisponível: Venda feita sem conexão']],
  [
    'an item without registration',
    {},
    { hasUnregisteredItem: true },
    'nfce_nfe',
    ['Documento fiscal indisponível: Venda tem item avulso (sem cadastro/NCM)'],
  ],
  ['services alone', {}, { hasGoods: false, hasService: true }, 'nfce', ['NFC-e indisponível: Venda só de serviços']],
  ['a shop that issues no notes', { offline: true }, {}, 'nao_fiscal', []],
])('%s', (_case, venda, more, tipo_cupom, expected) => {
  const sale = {
    venda: { id: 'v1', numero_venda: 7, total_centavos: 1800, ...venda },
    receiptCustomer: noReceiptCustomer,
    ...more,
  } as FinishedSale;
  const facts = saleFacts(sale, { tipo_cupom } as Empresa).map(
    ({ label, value }) => `${label}: ${value.replace(/\s/g, ' ')}`,
  );
  const always = ['Número da Venda: #7', 'Valor Total: R$ 18,00'];
  expect(facts).toEqual(expect.arrayContaining(always));
  expect(facts.filter((fact) => !always.includes(fact))).toEqual(expected);
});
