import { expect, test } from 'vitest';
import { checkCommissionRange } from './commission-range-form.ts';
import { checkStaffFinance, type StaffFinanceForm, shownDefaults, staffFinanceFormOf } from './staff-finance-form.ts';

const davi = { id: '1', nome: 'Davi', email: '', url_imagem_perfil: '' };
const form = staffFinanceFormOf(davi);

test.each<[string, Partial<StaffFinanceForm>, object]>([
  ['emptied commission', { comissao: '' }, {}],
  ['commission of 0', { comissao: '0' }, { comissao: 0 }],
  ['commission with a comma', { comissao: '2,5' }, { comissao: 2.5 }],
  ['empty share of the fee', { repasse_taxa_valor: '' }, { repasse_taxa_valor: 100 }],
  ['share of 0', { repasse_taxa_valor: '0' }, { repasse_taxa_valor: 0 }],
  ['empty amount per sale', { repasse_taxa_tipo: 'fixo', repasse_taxa_valor: '' }, { repasse_taxa_valor: 0 }],
  ['amount per sale', { repasse_taxa_tipo: 'fixo', repasse_taxa_valor: '2,50' }, { repasse_taxa_valor: 2.5 }],
  [
    'commission on services alone',
    { comissiona_produtos: false },
    { comissiona_servicos: true, comissiona_produtos: false },
  ],
])('a finance form with an %s is saved as such', (_, values, expected) => {
  const { body, errors } = checkStaffFinance({ ...form, ...values });
  expect(Object.values(errors).filter(Boolean)).toEqual([]);
  expect(body).toMatchObject(expected);
  expect('comissao' in body).toBe('comissao' in expected);
});

test.each<[string, Partial<StaffFinanceForm>]>([
  ['Comissao deve ser um valor entre 0 e 100.', { comissao: '100,01', modo_comissao: 'faixa' }],
  ['Informe um percentual válido (0-100) sobre o faturamento total.', { modo_comissao: 'faturamento_total' }],
])('refused: %s', (message, values) => {
  expect(Object.values(checkStaffFinance({ ...form, ...values }).errors)).toContain(message);
});

test('of a member, only what the server has as null is stored as it is shown', () => {
  const member = {
    ...davi,
    comissao: null,
    comissao_faturamento_total_percentual: null,
    comissiona_servicos: false,
    comissiona_produtos: null,
    repasse_taxa_valor: 0,
  };
  const { body } = checkStaffFinance(staffFinanceFormOf(member));
  expect(shownDefaults(member, body)).toEqual({ comissiona_produtos: true });
});

test.each([
  ['30.000,00', '0,4', 3_000_000, 0.4],
  ['30.000', '0.4', 3_000_000, 0.4],
  ['1,5', '100', 150, 100],
])('a range up to %s with %s percent', (limite, percentual, valor_limite_centavos, read) => {
  const { body, errors } = checkCommissionRange({ limite, percentual, semLimite: false });
  expect(body).toEqual({ valor_limite_centavos, percentual: read });
  expect(errors).toEqual({ limite: null, percentual: null });
});

test('a range needs a limit, or none, and a percentage up to 100', () => {
  const range = { limite: '0', percentual: '100,01', semLimite: false };
  expect(Object.values(checkCommissionRange(range).errors)).toEqual([
    'Informe um percentual válido (0-100)',
    "Informe um valor de limite válido, ou marque 'Sem limite'",
  ]);
  expect(checkCommissionRange({ ...range, semLimite: true }).errors.limite).toBeNull();
});
