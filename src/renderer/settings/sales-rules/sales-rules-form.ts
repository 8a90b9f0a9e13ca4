/*
 * Translates the company record into the values of the sales rules form, and those values back
 * into a body to save with an error per typed number. The form type is inferred from what
 * salesRulesFormOf returns, and the company fields to save are picked by its keys. A key added
 * there therefore has to exist on the company too, or the types no longer fit.
 */
import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { FiscalChoice } from './fiscal-choice.ts';

export type SalesRulesForm = ReturnType<typeof salesRulesFormOf>;

/**
 * `fiscal` is left out because it is no field of the company: it is made of `tipo_cupom` and
 * `emite_nfse_venda_mista`.
 */
export type RegrasVendaEmpresa = Pick<Empresa, Exclude<keyof SalesRulesForm, 'fiscal'>>;

/** The fiscal type has a call of its own. */
interface SalesRulesBody extends RegrasVendaEmpresa {
  fiscal: FiscalChoice;
}

/** The late-payment terms are kept as text, so that 0,0 can be typed on the way to 0,033. */
export function salesRulesFormOf(company: Partial<Empresa> = {}) {
  const fiscal: FiscalChoice = {
    tipo: company.tipo_cupom || 'nao_fiscal',
    withNfse: Boolean(company.emite_nfse_venda_mista),
  };
  // Unset switches fall to one of two sides. Boolean() and `=== true` read null or undefined as
  // off, while `!== false` reads them as on, so swapping the test changes what a company without a
  // stored value sees.
  return {
    fiscal,
    exibir_produtos_promocionais_home: Boolean(company.exibir_produtos_promocionais_home),
    solicitar_senha_cancelamento_pdv: Boolean(company.solicitar_senha_cancelamento_pdv),
    permitir_venda_estoque_zerado: company.permitir_venda_estoque_zerado !== false,
    delivery_ocultar_sem_estoque: company.delivery_ocultar_sem_estoque === true,
    componentes_produto_pdv: company.componentes_produto_pdv !== false,
    componentes_produto_comandas: company.componentes_produto_comandas !== false,
    componentes_produto_delivery: company.componentes_produto_delivery !== false,
    mostrar_sku_orcamento: company.mostrar_sku_orcamento !== false,
    juros_dia_percentual: formatTrimmedDecimal(company.juros_dia_percentual ?? 1),
    multa_percentual: formatTrimmedDecimal(company.multa_percentual ?? 10),
    dias_carencia_atraso: formatTrimmedDecimal(company.dias_carencia_atraso ?? 0),
  };
}

/** An empty number is 0. Who has no delivery neither sees nor sends its stock rule. */
export function checkSalesRules(
  { delivery_ocultar_sem_estoque, ...rules }: SalesRulesForm,
  hasDelivery: boolean,
): CheckedForm<SalesRulesForm, SalesRulesBody> {
  // Body and errors are both built whatever was typed, so a number in the body counts only when
  // its error is null. Without delivery the spread of `false` adds no key at all.
  return {
    body: {
      ...rules,
      ...(hasDelivery && { delivery_ocultar_sem_estoque }),
      juros_dia_percentual: parseCommaDecimalText(rules.juros_dia_percentual),
      multa_percentual: parseCommaDecimalText(rules.multa_percentual),
      dias_carencia_atraso: parseCommaDecimalText(rules.dias_carencia_atraso),
    },
    errors: {
      juros_dia_percentual: percentError(rules.juros_dia_percentual),
      dias_carencia_atraso: /^\s*\d*\s*$/.test(rules.dias_carencia_atraso) ? null : 'Informe um número inteiro de dias',
      multa_percentual: percentError(rules.multa_percentual),
    },
  };
}

function percentError(typed: string): string | null {
  // Digits with at most one comma or point pass: "2,5" and an empty text do, "-1", "2%" and
  // "1.000,50" don't.
  return /^\d*[.,]?\d*$/.test(typed.trim()) ? null : 'Informe um número a partir de 0';
}
