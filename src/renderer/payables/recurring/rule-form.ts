/*
 * Turns a stored rule into what the form edits, and the edited form back into a request body with
 * its errors. Fields shared with a single bill come from the bill form's helpers; the schedule is
 * added on top.
 */
import { todaySaoPaulo } from '../../data/days.ts';
import { toCentavos } from '../../data/money.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { ContaPagarRecorrente, ContaPagarRecorrentePayload, Frequencia } from '../conta-recorrente-record.ts';
import { type BillForm, billBody, billFormOf, requiredErrors, withoutSalaryCategory } from '../entry/bill-form.ts';

export interface RuleForm extends BillForm {
  frequencia: Frequencia;
  /** "1" to "31", or empty. */
  dia: string;
  /**
   * Sent only for a weekly rule: with any other frequency the body carries null, whatever is still
   * chosen here.
   */
  dias_semana: readonly number[];
  primeira_data: string;
  fim_data: string;
}

/** Bills that a rule has made stay as they are when it is changed or deleted. */
export const MADE_BILLS_HINT = 'Confira também, no quadro, as contas já criadas.';

/**
 * Null gives a blank form: monthly, day 1, starting today. Stored dates lose their time, so
 * "2026-03-05T00:00:00" becomes "2026-03-05".
 */
export function ruleFormOf(regra: ContaPagarRecorrente | null): RuleForm {
  return {
    ...billFormOf(regra, toCentavos(regra?.valor) || null),
    frequencia: regra?.frequencia || 'mensal',
    dia: String(regra?.dia || 1),
    dias_semana: regra?.dias_semana ?? [],
    primeira_data: regra?.primeira_data?.slice(0, 10) || todaySaoPaulo(),
    fim_data: regra?.fim_data?.slice(0, 10) ?? '',
  };
}

/** The days of the week keep the order in which they were chosen. */
export function checkRule(form: RuleForm): CheckedForm<RuleForm, ContaPagarRecorrentePayload> {
  const { frequencia, dia, dias_semana, primeira_data, fim_data } = form;
  // Decides both the days sent and whether an empty choice is an error.
  const isWeekly = frequencia === 'semanal';
  return {
    body: {
      ...withoutSalaryCategory(billBody(form)),
      ...{ frequencia, dia, primeira_data },
      dias_semana: isWeekly ? [...dias_semana] : null,
      fim_data: fim_data || null,
      tipo: 'recorrente',
    },
    errors: {
      ...requiredErrors(form),
      dias_semana: isWeekly && dias_semana.length === 0 ? 'Selecione pelo menos um dia da semana' : null,
    },
  };
}
