import { expect, test } from 'vitest';
import type { Empresa, TipoCupom } from '../../data/company/empresa-record.ts';
import { actionOfKey } from '../../shell/success-actions.ts';
import { noReceiptCustomer } from '../receipt-customer-record.ts';
import type { FinishedSale } from './finished-sale-record.ts';
import { createFollowUp } from './follow-up.ts';
import { offeredActions } from './offered-actions.tsx';

const venda = { id: 'v1', numero_venda: 7, total_centavos: 1800 };
const onlyServices = { hasGoods: false, hasService: true };

test.each<[string, TipoCupom, string, Partial<FinishedSale>]>([
  ['goods', 'nfce', 'Emitir NFC-e (N)', {}],
  ['goods', 'nfe', 'Emitir NF (N)', {}],
  ['goods', 'nfce_nfe', 'Emitir NFC-e (N)', {}],
  ['goods', 'nfse', 'Imprimir Cupom (Enter)', {}],
  ['goods', 'nao_fiscal', 'Imprimir Cupom (Enter)', {}],
  ['goods and a service', 'nfse', 'Imprimir Cupom (Enter)', { hasService: true }],
  ['services alone', 'nfce', 'Imprimir Cupom (Enter)', onlyServices],
  ['services alone', 'nfse', 'Imprimir Cupom (Enter)', onlyServices],
  ['an item without registration', 'nfce', 'Imprimir Cupom (Enter)', { hasUnregisteredItem: true }],
  ['a sale without a connection', 'nfe', 'Imprimir Cupom (Enter)', { venda: { ...venda, offline: true } }],
])('after %s in a shop with "%s", Enter presses "%s"', (_case, tipo_cupom, expected, more) => {
  const sale = { venda, receiptCustomer: noReceiptCustomer, hasGoods: true, ...more } as FinishedSale;
  const [primary, ...others] = offeredActions(createFollowUp(sale), { tipo_cupom } as Empresa);
  const pressed = actionOfKey('Enter', primary, others);
  expect(`${pressed?.label} (${pressed?.hotkey})`).toBe(expected);
});
