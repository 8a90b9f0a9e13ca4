/*
 * Checks the pure logic behind the sales rules without rendering anything: the moves between
 * fiscal choices, the defaults of unset company fields, and the parsing and refusal of typed
 * percentages.
 */
import { expect, test } from 'vitest';
import type { TipoCupom } from '../../data/company/empresa-record.ts';
import { afterCardClick, type FiscalCard } from './fiscal-choice.ts';
import { checkSalesRules, salesRulesFormOf } from './sales-rules-form.ts';

// Each row holds the type and the NFS-e flag before the click, the clicked card, then the type and
// flag after it. For example, with `nfce` and NFS-e on, a click on `nfce` turns off the last
// product document, so NFS-e becomes the type and its flag goes off.
test.each<[TipoCupom, boolean, FiscalCard, TipoCupom, boolean]>([
  ['nfse', false, 'nfse', 'nao_fiscal', false],
  ['nao_fiscal', true, 'nfse', 'nfse', false],
  ['nfce', false, 'nfse', 'nfce', true],
  ['nfce_nfe', true, 'nao_fiscal', 'nao_fiscal', false],
  ['nfce', true, 'nfe', 'nfce_nfe', true],
  ['nfce_nfe', false, 'nfce', 'nfe', false],
  ['nfce', true, 'nfce', 'nfse', false],
  ['nfe', false, 'nfe', 'nao_fiscal', false],
  ['nfse', false, 'nfe', 'nfe', true],
  ['sat', false, 'nfce', 'nfce', false],
])('%s (with NFS-e: %s) and a click on %s give %s (%s)', (tipo, withNfse, card, newTipo, newWithNfse) => {
  expect(afterCardClick({ tipo, withNfse }, card)).toEqual({ tipo: newTipo, withNfse: newWithNfse });
});

test('what is unset is saved as it shows, without delivery for who has none', () => {
  // The null fine has to become 10, just like a missing one, and `sat` must survive although no
  // card stands for it.
  const form = salesRulesFormOf({ tipo_cupom: 'sat', multa_percentual: null, delivery_ocultar_sem_estoque: true });
  expect(checkSalesRules(form, false).body).toEqual({
    fiscal: { tipo: 'sat', withNfse: false },
    exibir_produtos_promocionais_home: false,
    solicitar_senha_cancelamento_pdv: false,
    permitir_venda_estoque_zerado: true,
    componentes_produto_pdv: true,
    componentes_produto_comandas: true,
    componentes_produto_delivery: true,
    mostrar_sku_orcamento: true,
    juros_dia_percentual: 1,
    multa_percentual: 10,
    dias_carencia_atraso: 0,
  });
  // The same form with delivery keeps the stock rule that was left out above.
  expect(checkSalesRules(form, true).body.delivery_ocultar_sem_estoque).toBe(true);
});

test.each([
  ['0.033', 0.033],
  ['2,5', 2.5],
  ['', 0],
  ['-1', 'refused'],
  ['2%', 'refused'],
])('an interest of "%s" is %s', (juros_dia_percentual, expected) => {
  // The error is looked at before the body, because the body carries a parsed number even for
  // refused text.
  const { body, errors } = checkSalesRules({ ...salesRulesFormOf(), juros_dia_percentual }, false);
  expect(errors.juros_dia_percentual ? 'refused' : body.juros_dia_percentual).toBe(expected);
});
