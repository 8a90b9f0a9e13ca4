/*
 * Converts the municipal settings between the stored record and the text fields of the form. The
 * rate is a fraction in the record and a percentage on screen, so it is multiplied by 100 on the
 * way in and divided on the way out.
 */
import { parseCommaDecimalText } from '../../../data/numbers.ts';
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { ConfiguracaoFiscal } from '../configuracao-fiscal-record.ts';

/** What an NFS-e needs, as it is typed. */
export interface MunicipalValues {
  inscricao_municipal: string;
  /** In percent. */
  aliquota_iss: string;
  codigo_tributacao_nacional: string;
  serie_dps: string;
  iss_retido: boolean;
  incentivador_cultural: boolean;
}

/**
 * A record without a rate starts at 0.05, shown as "5.00"; a stored 0 is kept and shows as "0.00".
 */
export function municipalValuesOf(stored: ConfiguracaoFiscal): MunicipalValues {
  return {
    inscricao_municipal: stored.inscricao_municipal ?? '',
    aliquota_iss: ((stored.aliquota_iss ?? 0.05) * 100).toFixed(2),
    codigo_tributacao_nacional: stored.codigo_tributacao_nacional ?? '',
    serie_dps: stored.serie_dps || '1',
    iss_retido: Boolean(stored.iss_retido),
    incentivador_cultural: Boolean(stored.incentivador_cultural),
  };
}

export function checkMunicipal(values: MunicipalValues): CheckedForm<MunicipalValues, ConfiguracaoFiscal> {
  // Rounding to six places removes the noise that binary division can leave, so 2,9 gives exactly
  // 0.029. Text that parses to NaN stays NaN, and fails the test for greater than zero below.
  const aliquota_iss = Number((parseCommaDecimalText(values.aliquota_iss) / 100).toFixed(6));
  return {
    body: { ...values, aliquota_iss, serie_dps: values.serie_dps || '1' },
    errors: {
      inscricao_municipal: values.inscricao_municipal ? null : NO_REGISTRATION,
      aliquota_iss: aliquota_iss > 0 ? null : WRONG_RATE,
      codigo_tributacao_nacional: /^\d{6}$/.test(values.codigo_tributacao_nacional) ? null : WRONG_CODE,
    },
  };
}

const NO_REGISTRATION = 'Preencha a Inscrição Municipal';
const WRONG_RATE = 'Informe a alíquota ISS em % (ex: 5.00)';
const WRONG_CODE = 'O código de tributação nacional tem 6 dígitos (2 item + 2 subitem + 2 desdobro)';

/** The title under which a toast tells one of these errors. */
export function municipalErrorTitle(message: string): string {
  // The message text itself tells the errors apart, so the three constants must differ. A new
  // error needs its own branch, or it gets the title for a wrong code.
  if (message === NO_REGISTRATION) return 'Campo obrigatório';
  return message === WRONG_RATE ? 'Alíquota inválida' : 'Código inválido';
}
