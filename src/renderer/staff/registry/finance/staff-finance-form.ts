import { parseCentavosText } from '../../../data/money.ts';
import { formatTrimmedDecimal } from '../../../data/numbers.ts';
import { fieldsWhere } from '../../../shell/form/changed-fields.ts';
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { Colaborador, ColaboradorPayload } from '../../colaborador-record.ts';
import { typedPercent } from './typed-percent.ts';

/** Numbers are held as they are typed. */
export interface StaffFinanceForm {
  modo_comissao: NonNullable<Colaborador['modo_comissao']>;
  comissao: string;
  comissao_faturamento_total_percentual: string;
  comissiona_servicos: boolean;
  comissiona_produtos: boolean;
  repasse_taxa_pagamento: boolean;
  repasse_taxa_tipo: NonNullable<Colaborador['repasse_taxa_tipo']>;
  repasse_taxa_valor: string;
  liberar_carteira: boolean;
}

export function staffFinanceFormOf(colaborador: Colaborador): StaffFinanceForm {
  const text = (value: number | null | undefined) => (value == null ? '' : formatTrimmedDecimal(value));
  return {
    modo_comissao: colaborador.modo_comissao ?? 'fixo',
    comissao: text(colaborador.comissao),
    comissao_faturamento_total_percentual: text(colaborador.comissao_faturamento_total_percentual),
    comissiona_servicos: colaborador.comissiona_servicos ?? true,
    comissiona_produtos: colaborador.comissiona_produtos ?? true,
    repasse_taxa_pagamento: colaborador.repasse_taxa_pagamento ?? false,
    repasse_taxa_tipo: colaborador.repasse_taxa_tipo ?? 'percentual',
    repasse_taxa_valor: text(colaborador.repasse_taxa_valor ?? WHOLE_FEE),
    liberar_carteira: colaborador.liberar_carteira ?? true,
  };
}

/**
 * What the server has as null, as the form shows it: a member whose switch for products was never set earns nothing on them. A field
 * that the record lacks may be stored all the same, as in the list that a station keeps.
 */
export function shownDefaults(colaborador: ColaboradorPayload, shown: ColaboradorPayload): ColaboradorPayload {
  return fieldsWhere(shown, (name) => colaborador[name] === null && shown[name] !== null);
}

/** An emptied commission stays out of the body, which leaves the stored one; 0 clears it. */
export function checkStaffFinance(form: StaffFinanceForm): CheckedForm<StaffFinanceForm, ColaboradorPayload> {
  const comissao = typedPercent(form.comissao);
  const onRevenue = form.modo_comissao === 'faturamento_total';
  const ofRevenue = typedPercent(form.comissao_faturamento_total_percentual);
  const feeShare = feeShareOf(form);
  return {
    body: {
      ...(comissao !== null && { comissao }),
      modo_comissao: form.modo_comissao,
      comissao_faturamento_total_percentual: onRevenue ? ofRevenue : null,
      comissiona_servicos: form.comissiona_servicos,
      comissiona_produtos: form.comissiona_produtos,
      repasse_taxa_pagamento: form.repasse_taxa_pagamento,
      repasse_taxa_tipo: form.repasse_taxa_tipo,
      repasse_taxa_valor: feeShare ?? WHOLE_FEE,
      liberar_carteira: form.liberar_carteira,
    },
    errors: {
      comissao: form.comissao && comissao === null ? 'Comissao deve ser um valor entre 0 e 100.' : null,
      comissao_faturamento_total_percentual:
        onRevenue && ofRevenue === null ? 'Informe um percentual válido (0-100) sobre o faturamento total.' : null,
      repasse_taxa_valor:
        passesFeesOn(form) && feeShare === null ? 'O repasse da taxa deve ser um valor entre 0 e 100.' : null,
    },
  };
}

/** Whether the share of the payment fees is in sight. */
function passesFeesOn(form: StaffFinanceForm): boolean {
  return mayPassFeesOn(form) && form.repasse_taxa_pagamento;
}

export function mayPassFeesOn({ modo_comissao, comissiona_servicos, comissiona_produtos }: StaffFinanceForm): boolean {
  return modo_comissao !== 'faturamento_total' && (comissiona_servicos || comissiona_produtos);
}

/** Percent of the fee, for which an empty field means all of it, or reais per sale. */
function feeShareOf({ repasse_taxa_tipo, repasse_taxa_valor }: StaffFinanceForm): number | null {
  if (repasse_taxa_tipo === 'fixo') return (parseCentavosText(repasse_taxa_valor) ?? 0) / 100;
  return repasse_taxa_valor ? typedPercent(repasse_taxa_valor) : WHOLE_FEE;
}

const WHOLE_FEE = 100;
