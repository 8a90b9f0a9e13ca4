import { expect, test } from 'vitest';
import type { ContaBancariaForm } from '../../../data/company/carteira-record.ts';
import {
  companyPixKeyHint,
  isCompleteAccount,
  PAYOUT_ACCOUNT_DEFAULTS,
  payoutAccountBody,
  payoutAccountFormOf,
} from './payout-account-form.ts';

const company = { nome: 'Três Ipês Ltda', nome_fantasia: 'Três Ipês', cnpj: '90.410.827/0001-66' };
const partner = { mesma_titularidade: false, nome_destinatario: 'Rita', cpf_cnpj_destinatario: '90010090851' };
const transfer = {
  tipo_destino: 'transferencia_bancaria',
  banco_codigo: '12',
  agencia: '1',
  conta_com_digito: '23',
} as const;

test.for<[Partial<ContaBancariaForm>, string, boolean]>([
  [{ ...partner, chave_pix: 'a@b.br' }, 'Três Ipês 90410827000166', true],
  [{ ...transfer, tipo_destino: 'pix', chave_pix: '  ' }, 'Três Ipês 90410827000166', false],
  [transfer, 'Três Ipês 90410827000166', true],
  [{ ...transfer, ...partner }, 'Rita 90010090851', true],
  [{ ...transfer, ...partner, agencia: '' }, 'Rita 90010090851', false],
])('%j is held by %s; complete: %s', ([typed, holder, isComplete]) => {
  const body = payoutAccountBody({ ...PAYOUT_ACCOUNT_DEFAULTS, ...typed }, company, []);
  expect(`${body.nome_destinatario} ${body.cpf_cnpj_destinatario}`).toBe(holder);
  expect(isCompleteAccount(body)).toBe(isComplete);
});

test('an older account gets its check digit back', () => {
  const account = { ...PAYOUT_ACCOUNT_DEFAULTS, id: '1', conta: '12.345', conta_dv: '6' };
  expect(payoutAccountFormOf(account).conta_com_digito).toBe('123456');
});

test.for([
  ['+5519998760141', '19998760141'],
  ['+551932520141', '1932520141'],
  ['(55) 99876-0141', '55998760141'],
])('the phone %s is the Pix key %s', ([telefone, key]) => {
  expect(companyPixKeyHint({ telefone })).toBe(key);
});
