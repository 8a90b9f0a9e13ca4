import { FileText } from 'lucide-react';
import { onlyDigits } from '../../../data/digits.ts';
import { keepDecimal } from '../../../data/numbers.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { MaskedTextField } from '../../../shell/ui/fields/masked-text-field.tsx';
import { MoneyTextField } from '../../../shell/ui/fields/money-text-field.tsx';
import { Select } from '../../../shell/ui/fields/select.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { hasWithheldIcms } from '../product-check.ts';
import type { ProductForm } from '../use-product-form.ts';
import {
  CSOSN_OPTIONS,
  ICMS_CST_OPTIONS,
  IPI_CST_OPTIONS,
  ORIGIN_OPTIONS,
  PIS_COFINS_CST_OPTIONS,
} from './fiscal-codes.ts';

export function ProductFiscalStep({ form }: { form: ProductForm }) {
  return (
    <div className="grid gap-x-5 gap-y-4 md:grid-cols-2">
      <h3 className="col-span-full flex items-center gap-2 text-base font-semibold">
        <FileText className="size-5 text-ink-muted" />
        Dados Fiscais
      </h3>
      <Field label="CFOP">
        <MaskedTextField placeholder="Ex: 5102" mask={digitsUpTo(4)} {...form.field('cfop')} />
      </Field>
      <Field label="NCM" error={form.errors.ncm}>
        <MaskedTextField placeholder="Ex: 21069090" mask={digitsUpTo(8)} {...form.field('ncm')} />
      </Field>
      <Field label="Origem" className={form.access.isSimplifiedRegime ? undefined : 'col-span-full'}>
        <Select options={ORIGIN_OPTIONS} {...form.field('origem')} />
      </Field>
      {form.access.isSimplifiedRegime ? <CsosnFields form={form} /> : <CstFields form={form} />}
      <div className="col-span-full grid gap-x-5 gap-y-4 md:grid-cols-3">
        <Field label="CST PIS">
          <Select placeholder="Selecione" options={PIS_COFINS_CST_OPTIONS} {...form.field('cst_pis')} />
        </Field>
        <Field label="CST COFINS">
          <Select placeholder="Selecione" options={PIS_COFINS_CST_OPTIONS} {...form.field('cst_cofins')} />
        </Field>
        <Field label="CST IPI">
          <Select placeholder="Selecione" options={IPI_CST_OPTIONS} {...form.field('cst_ipi')} />
        </Field>
      </div>
    </div>
  );
}

const digitsUpTo = (count: number) => (typed: string) => onlyDigits(typed).slice(0, count);

function CsosnFields({ form }: { form: ProductForm }) {
  return (
    <>
      <Field label="CSOSN">
        <Select options={CSOSN_OPTIONS} {...form.field('csosn')} />
      </Field>
      {hasWithheldIcms(form.values) && (
        <div className="col-span-full grid gap-x-5 gap-y-4 rounded-card bg-canvas p-4 md:grid-cols-2">
          <p className="col-span-full text-ink-muted">
            Preencha com os valores da nota fiscal de compra (ou o que o contador passar) quando esse produto teve
            ICMS-ST retido na entrada. Se não teve, pode deixar em branco — fica 0,00 na nota.
          </p>
          {withheldFields.map(([name, label]) => (
            <Field key={name} label={label}>
              {name === 'icms_st_aliquota' ? (
                <TextField inputMode="decimal" placeholder="0,00%" {...form.text(name, keepDecimal)} />
              ) : (
                <MoneyTextField {...form.field(name)} />
              )}
            </Field>
          ))}
        </div>
      )}
    </>
  );
}

const withheldFields = [
  ['icms_st_base_retida', 'Base do ICMS-ST retido (vBCSTRet)'],
  ['icms_st_aliquota', 'Alíquota do ICMS-ST (pST)'],
  ['icms_substituto', 'ICMS próprio do substituto'],
  ['icms_st_retido', 'Valor do ICMS-ST retido'],
] as const;

function CstFields({ form }: { form: ProductForm }) {
  return (
    <>
      <Field label="CST (Contribuinte)">
        <Select placeholder="Selecione o CST" options={ICMS_CST_OPTIONS} {...form.field('cst')} />
      </Field>
      <Field label="CST Não Contribuinte (NFC-e/PDV)">
        <Select placeholder="Selecione o CST" options={ICMS_CST_OPTIONS} {...form.field('cst_nao_contrib')} />
      </Field>
    </>
  );
}
